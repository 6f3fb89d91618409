namespace Vorrelund;

public static partial class Utility
{
    /// <summary>The place of a premium chest in the player's counters; the number of counters if the chest has none.</summary>
    public static ushort GetPremiumChestPurchaseIndex(uint kind) => kind switch
    {
        20001 => 0,
        40001 => 1,
        40002 => 2,
        _ => Defines.CHEST_PREMIUM_PURCHASE_COUNT,
    };

    public static ushort GetPremiumChestOpenIndex(uint kind) => kind == 20001 ? (ushort)0 : Defines.CHEST_PREMIUM_OPEN_COUNT;
}
