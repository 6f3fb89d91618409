namespace Vorrelund;

/// <summary>A door leaf. What blocks the way is the obstacle on the same node; it breaks with the leaf, not with the house.</summary>
public class Door : Destroyable
{
    private readonly DoorMarker mMarker;
    private readonly Obstacle mObstacle;

    public Door(Doorway doorway, DoorMarker marker) : base(marker)
    {
        mMarker = marker;
        mObstacle = doorway.GetBattle().GetObstacle(marker.Node.Get<ObstacleMarker>().id)
            ?? throw new InvalidDataException($"the door {marker.id} is no obstacle");
        mObstacle.SetDestroyable(this);
    }

    public DoorMarker GetMarker() => mMarker;
    public Obstacle GetObstacle() => mObstacle;

    public void Open() => Pose(mMarker.openPosition, mMarker.openRotation, mMarker.visualOpenPosition, mMarker.visualOpenRotation);
    public void Close() => Pose(mMarker.closePosition, mMarker.closeRotation, mMarker.visualClosePosition, mMarker.visualCloseRotation);

    /// <summary>Moves the leaf and what shows it. A broken leaf stays where it fell.</summary>
    private void Pose(Vector3 position, Vector3 angles, Vector3 visualPosition, Vector3 visualAngles)
    {
        if (!IsAlive()) return;
        mObstacle.SetPosition(position);
        mObstacle.SetRotation(Quaternion.FromAngles(angles.X, angles.Y, angles.Z));
        mMarker.visual?.Position = visualPosition;
        mMarker.visual?.Rotation = Quaternion.FromAngles(visualAngles.X, visualAngles.Y, visualAngles.Z);
    }

    public override void HitByBullet(Unit attacker, Vector3 point) => mObstacle.HitByBullet(attacker, point);
    public override void HitByExplosion(Vector3 point, float range) => mObstacle.HitByExplosion(point, range);
    protected override void HandleDeath() => mObstacle.SetDeath();
}
