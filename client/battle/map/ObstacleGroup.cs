namespace Vorrelund;

/// <summary>Obstacles that break together, and what shows them.</summary>
public class ObstacleGroup(Battle battle, ObstacleGroupMarker marker) : Destroyable(marker)
{
    public Battle GetBattle() => battle;
    public uint GetID() => marker.id;

    public void Load() => CollideLayer.Move(marker.Node, CollideLayer.CL_OBSTACLE);

    public override void HitByBullet(Unit attacker, Vector3 point) => Debris.HitByBullet(marker.Node, attacker, point);
    public override void HitByExplosion(Vector3 point, float range) => Debris.HitByExplosion(marker.Node, point, range);

    protected override void HandleDeath()
    {
        Debris.Fall(marker.Node, marker.visual);
        battle.SpawnEffect(EffectNames.ObstacleDestroyed, marker.Node.Position, Quaternion.Identity);
    }
}
