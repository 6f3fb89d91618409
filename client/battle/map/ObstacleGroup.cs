namespace Vorrelund;

/// Obstacles that break together, and what shows them.
public class ObstacleGroup(Battle battle, ObstacleGroupMarker marker) : Destroyable(marker)
{
    public Battle GetBattle() => battle;
    public uint GetID() => marker.id;

    public void Load() => CollideLayer.Move(marker.Node, CollideLayer.CL_OBSTACLE);

    public override void HitByBullet(Unit attacker, Vector3 point) => Debris.HitByBullet(marker.Node, attacker, point);
    public override void HitByExplosion(Vector3 point, float range) => Debris.HitByExplosion(marker.Node, point, range);

    protected override void HandleDeath()
    {
        var node = marker.Node;
        if (marker.visual is { } visual && visual != node) visual.AttachInPlace(node);
        Debris.Fall(node);
        battle.SpawnEffect("VL_Effect_Obstacle_Destroyed", node.Position, Quaternion.Identity);
        Battle.PlaySound("VL_Sound_Obstacle_Destroyed", node.Position);
    }
}
