namespace Vorrelund;

/// <summary>How much the player picks up without being asked.</summary>
public static class AutoLootRules
{
    /// <summary>Limits of ammunition, in stacks.</summary>
    public const uint NormalAmmoLimitRatio = 5, PistolAmmoLimitRatio = 3;
    public const uint SmallBandageLimit = 4, BigBandageLimit = 4;

    private const uint PistolAmmo = 1, SmallBandage = 1, BigBandage = 2;

    public static uint GetLimit(ItemAmmunition ammo)
        => ammo.GetStackable() * (ammo.GetKind() == PistolAmmo ? PistolAmmoLimitRatio : NormalAmmoLimitRatio);

    public static uint GetLimit(ItemConsumable consumable) => consumable.GetKind() switch
    {
        SmallBandage => SmallBandageLimit,
        BigBandage => BigBandageLimit,
        _ => uint.MaxValue,
    };
}
