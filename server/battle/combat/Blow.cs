namespace Vorrelund.Server;

internal enum Cause { Melee, Bullet, Rocket, Grenade, Fire, Ram, Wreck, Jump, Poison, Claw }

/// Damage on its way to a target, before the target's armour and perks.
internal sealed record Blow(Cause Cause, Fighter? Attacker, float Damage)
{
    /// The bullet, grenade, vehicle or creature.
    public uint Source { get; init; }

    /// Null for bare hands.
    public ItemSkinnable? Weapon { get; init; }

    /// Where a bullet hits, or the middle of a blast; and how far that reaches.
    public Vector3 Point { get; init; }
    public float Range { get; init; }

    public bool IsCritical { get; init; }

    /// The share of armour that does not count.
    public float Penetration { get; init; }

    /// How a vehicle throws its victim, in units a second, and for how long.
    public Vector2 Push { get; init; }
    public float PushTime { get; init; }

    public Frame WritePush(Frame frame) => frame.Vector(Push.At(0)).F32(PushTime);

    /// A hit message up to its target: blows and bullets name the attacker and two numbers that no game reads, the others their source.
    public Frame Begin(NetMessage message)
        => Cause is Cause.Melee or Cause.Bullet ? new Frame(message).U32(Attacker!.Unit).U32(0).U32(0) : new Frame(message).U32(Source);

    /// Where the victim was hit, as seen from himself, and whether it was critical.
    public Frame WriteWound(Frame frame, Actor victim)
        => frame.Vector(Vector3.Transform(Point - victim.Position, Quaternion.FromAngles(0, -victim.Yaw, 0)))
            .U32((uint)(IsCritical ? DamageFlags.DF_CRITICAL : DamageFlags.DF_NONE));

    /// The kind and the skin of the weapon, for the feed.
    public Frame WriteWeapon(Frame frame)
        => frame.U32(Weapon?.GetKind() ?? Defines.MELEE_PUNCH_KIND).U32(Weapon?.GetSkinData()?.mKind ?? Defines.INVALID_KIND);
}

/// Anything that can take damage. It reports each hit to the clients.
internal interface ITarget
{
    Vector2 Ground { get; }
    void Suffer(Blow blow);

    /// The distance to a large target is measured to its outline.
    float DistanceFrom(Vector2 point) => Ground.To(point);
}
