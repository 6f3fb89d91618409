namespace Vorrelund;

/// A door leaf. What blocks the way is its obstacle.
public class Door : Destroyable
{
    private readonly DoorMarker mMarker;
    private readonly Obstacle? mObstacle;

    public Door(Battle battle, DoorMarker marker) : base(marker)
    {
        mMarker = marker;
        mObstacle = marker.Node.Find<ObstacleMarker>() is { } obstacle ? battle.GetObstacle(obstacle.id) : null;
        mObstacle?.SetDestroyable(this);
    }

    public DoorMarker GetMarker() => mMarker;
    public Obstacle? GetObstacle() => mObstacle;
}
