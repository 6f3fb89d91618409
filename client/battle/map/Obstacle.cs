namespace Vorrelund;

/// <summary>Blocks the way, bullets and sight: a wall, a crate, a trunk, a door leaf.</summary>
public class Obstacle(Battle battle, ObstacleMarker marker)
{
    private readonly ObstacleVisual mVisual = new(marker.Node);
    private Destroyable? mDestroyable;

    public Battle GetBattle() => battle;
    public uint GetID() => marker.id;
    public ObstacleVisual GetVisual() => mVisual;

    /// <summary>The group or the door that breaks when this is hit; null for what stands for ever.</summary>
    public Destroyable? GetDestroyable() => mDestroyable;
    public void SetDestroyable(Destroyable destroyable) => mDestroyable = destroyable;

    public bool StopsBullets() => mDestroyable == null || mDestroyable.IsAlive() && !mDestroyable.HasFlag(ObstacleFlags.OF_BULLET_THROUGH);

    public void Load() => CollideLayer.Move(marker.Node, CollideLayer.CL_OBSTACLE);

    /// <summary>Flings what a vehicle has broken ahead of it. Nothing moves as long as the obstacle stands.</summary>
    public void HitByVehicle(Vehicle vehicle)
        => Debris.Fling(marker.Node, Vector3.Transform(Vector3.UnitZ, vehicle.GetRotation()) * vehicle.GetSpeed());

    // ---------- as a door leaf

    public void SetPosition(Vector3 position) => marker.Node.Position = position;
    public void SetRotation(Quaternion rotation) => marker.Node.Rotation = rotation;
    public void HitByBullet(Unit attacker, Vector3 point) => Debris.HitByBullet(marker.Node, attacker, point);
    public void HitByExplosion(Vector3 point, float range) => Debris.HitByExplosion(marker.Node, point, range);

    /// <summary>Lets the leaf fall, together with what shows it.</summary>
    public void SetDeath() => Debris.Fall(marker.Node, (mDestroyable as Door)?.GetMarker().visual);
}
