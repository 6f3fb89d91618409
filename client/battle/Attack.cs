namespace Vorrelund;

/// <summary>The attacker and the weapon of a hit. It is empty if the bullet or grenade is not known here: the damage counts all the same.</summary>
public readonly record struct Attack(Unit? Attacker, SkinApplicableType WeaponType, uint WeaponKind, SkinData? Skin)
{
    /// <summary>True if the weapon is a vehicle that explodes, not one that runs somebody over.</summary>
    public bool IsWreck { get; init; }

    public static Attack Of(Bullet? bullet)
        => bullet == null ? default : new(bullet.GetShooter(), SkinApplicableType.SAT_GUN, bullet.GetData().mKind, bullet.GetSkin());

    public static Attack Of(Throwable? grenade)
        => grenade == null ? default : new(grenade.GetThrower(), SkinApplicableType.SAT_THROWABLE, grenade.GetData().mKind, grenade.GetSkin());

    public static Attack Of(Vehicle? vehicle, Unit? attacker)
        => vehicle == null ? default : new(attacker, SkinApplicableType.SAT_VEHICLE, vehicle.GetData().mKind, vehicle.GetSkinData());
}
