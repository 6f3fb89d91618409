namespace Vorrelund.Server;

/// <summary>A crate, a piece of fence or a door leaf: a part of the map that can be broken.</summary>
internal sealed class ServerObstacle(ServerBattle battle, ObstacleInfo info, Collider collider, Breakable group, ServerDoorway? doorway) : ITarget
{
    public uint Id => info.Id;
    public float Health => group.Health;
    public bool IsWhole => group.Health > 0;
    public ServerDoorway? Doorway => doorway;

    public Vector2 Ground => collider.Node.Position.Ground;

    public void Swing(bool open)
    {
        var placement = open ? info.Open : info.Solid.Placement;
        (collider.Node.Position, collider.Node.Rotation) = (placement.Position, placement.Rotation);
    }

    public void TakeDamage(Damage damage)
    {
        if (!IsWhole || battle.Mode.IsHarmless) return;
        var packet = damage.Cause switch
        {
            DamageCause.Bullet => damage.Begin(NetMessage.MSG_BULLET_HIT_OBSTACLE).U32(Id).Vector(damage.Point),
            DamageCause.Rocket => damage.Begin(NetMessage.MSG_BULLET_EXPLOSION_HIT_OBSTACLE).U32(Id).Vector(damage.Point).F32(damage.Range),
            DamageCause.Grenade => damage.Begin(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_OBSTACLE).U32(Id).Vector(damage.Point).F32(damage.Range),
            DamageCause.Ram => damage.Begin(NetMessage.MSG_VEHICLE_HIT_OBSTACLE).U32(Id).Vector(damage.Point),
            DamageCause.Wreck => damage.Begin(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_OBSTACLE).U32(Id).Vector(damage.Point).F32(damage.Range),
            _ => null,
        };
        if (packet == null) return;
        battle.Broadcast(packet.F32(damage.Amount));
        group.TakeDamage(damage.Amount);
    }
}

/// <summary>Obstacles that share their health.</summary>
internal sealed class Breakable(float health)
{
    public float Health { get; private set; } = health;
    public List<Collider> Colliders { get; } = [];

    public void TakeDamage(float damage)
    {
        Health = Math.Max(0, Health - damage);
        if (Health > 0) return;
        foreach (var collider in Colliders) collider.Enabled = false;
    }
}
