namespace Vorrelund.Server;

internal enum DamageCause { Melee, Bullet, Rocket, Grenade, Fire, Ram, Wreck, Jump, Poison, Claw }

/// <summary>Damage on its way to a target, before the target's armour and perks.</summary>
internal sealed record Damage(DamageCause Cause, ServerUnit? Attacker, float Amount)
{
    /// <summary>The bullet, grenade, vehicle or creature.</summary>
    public uint Source { get; init; }

    /// <summary>Null for bare hands.</summary>
    public ItemSkinnable? Weapon { get; init; }

    /// <summary>Where a bullet hits, or the middle of a blast; and how far that reaches.</summary>
    public Vector3 Point { get; init; }
    public float Range { get; init; }

    public bool IsCritical { get; init; }

    /// <summary>The share of armour that does not count.</summary>
    public float Penetration { get; init; }

    /// <summary>How a vehicle throws its victim, in units a second, and for how long.</summary>
    public Vector2 Push { get; init; }
    public float PushTime { get; init; }

    public ServerPacket WritePush(ServerPacket packet) => packet.Vector(Push.At(0)).F32(PushTime);

    /// <summary>
    /// A hit message up to its target: melee hits and bullets name the attacker and two numbers that no client reads, the others their source.
    /// </summary>
    public ServerPacket Begin(NetMessage message)
        => Cause is DamageCause.Melee or DamageCause.Bullet ? new ServerPacket(message).U32(Attacker!.UnitId).U32(0).U32(0)
            : new ServerPacket(message).U32(Source);

    /// <summary>Where the victim was hit, as seen from himself, and whether it was critical.</summary>
    public ServerPacket WriteWound(ServerPacket packet, ServerWalkingEntity victim)
        => packet.Vector(Vector3.Transform(Point - victim.Position, Quaternion.FromAngles(0, -victim.Yaw, 0)))
            .U32((uint)(IsCritical ? DamageFlags.DF_CRITICAL : DamageFlags.DF_NONE));

    /// <summary>The kind and the skin of the weapon, for the feed.</summary>
    public ServerPacket WriteWeapon(ServerPacket packet)
        => packet.U32(Weapon?.GetKind() ?? Defines.MELEE_PUNCH_KIND).U32(Weapon?.GetSkinData()?.mKind ?? Defines.INVALID_KIND);
}

/// <summary>Anything that can take damage. It reports each hit to the clients.</summary>
internal interface ITarget
{
    Vector2 Ground { get; }
    void TakeDamage(Damage damage);

    /// <summary>The distance to a large target is measured to its outline.</summary>
    float DistanceFrom(Vector2 point) => Ground.To(point);
}
