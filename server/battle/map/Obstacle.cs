namespace Vorrelund.Server;

/// A crate, a piece of fence or a door leaf: a part of the map that can be broken.
internal sealed class Obstacle(Battle battle, ObstacleInfo info, Collider collider, Breakable group, Doorway? doorway) : ITarget
{
    public uint Id => info.Id;
    public float Health => group.Health;
    public bool IsWhole => group.Health > 0;
    public Doorway? Doorway => doorway;

    public Vector2 Ground => collider.Node.Position.Ground;

    public void Swing(bool open)
    {
        var pose = open ? info.Open : info.Solid.Pose;
        (collider.Node.Position, collider.Node.Rotation) = (pose.Position, pose.Rotation);
    }

    public void Suffer(Blow blow)
    {
        if (!IsWhole || battle.Mode.IsHarmless) return;
        var news = blow.Cause switch
        {
            Cause.Bullet => blow.Begin(NetMessage.MSG_BULLET_HIT_OBSTACLE).U32(Id).Vector(blow.Point),
            Cause.Rocket => blow.Begin(NetMessage.MSG_BULLET_EXPLOSION_HIT_OBSTACLE).U32(Id).Vector(blow.Point).F32(blow.Range),
            Cause.Grenade => blow.Begin(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_OBSTACLE).U32(Id).Vector(blow.Point).F32(blow.Range),
            Cause.Ram => blow.Begin(NetMessage.MSG_VEHICLE_HIT_OBSTACLE).U32(Id).Vector(blow.Point),
            Cause.Wreck => blow.Begin(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_OBSTACLE).U32(Id).Vector(blow.Point).F32(blow.Range),
            _ => null,
        };
        if (news == null) return;
        battle.Tell(news.F32(blow.Damage));
        group.TakeDamage(blow.Damage);
    }
}

/// Obstacles that share their health.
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
