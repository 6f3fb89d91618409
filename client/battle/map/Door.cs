namespace Vorrelund;

/// A door leaf. What blocks the way is the obstacle on the same node; it breaks with the leaf, not with the house.
public class Door : Destroyable
{
    public Door(Battle battle, DoorMarker marker) : base(marker)
    {
        if (marker.Node.Find<ObstacleMarker>() is { } obstacle) battle.GetObstacle(obstacle.id)?.SetDestroyable(this);
    }
}
