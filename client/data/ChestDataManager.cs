namespace Vorrelund;

public enum ChestType { CT_NORMAL = 0, CT_PREMIUM = 101 }

public class ChestLootData(Row row)
{
    public readonly bool mGuarantee = row.Flag();
    public readonly float mChance = row.Float();
    public readonly Reward mReward = new(row);
}

/// <summary>A chest of the store. Below its line stand the number of its loots and the loots, one a line.</summary>
public class ChestData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();
    public readonly string mDescription = row.Text();
    public readonly string mTip = row.Text();
    public readonly ushort mType = row.U16();
    public readonly ushort mQuality = row.U16();
    public readonly bool mPurchasable = row.Flag();

    /// <summary>
    /// Premium: the first is the price in gold. Normal: the first, in silver, is multiplied by the second
    /// for each purchase of the day, at most as often as the third says.
    /// </summary>
    public readonly float[] mPrice = row.Many(Defines.CHEST_PRICE_FIELDS, row => row.Float());
    public readonly long mRebate = row.Int64();
    public readonly string mModel = row.Name();
    public readonly string mIcon = row.Name();
    public readonly ChestLootData[] mLoots = row.Many(row.NextWholeLine().U16(), row => new ChestLootData(row.NextLine()));

    /// <summary>The price for a player who has bought this many normal chests today.</summary>
    public (CurrencyType Currency, long Amount) GetPrice(int today) => (ChestType)mType switch
    {
        ChestType.CT_PREMIUM => (CurrencyType.CRT_GOLD, (long)mPrice[0]),
        ChestType.CT_NORMAL => (CurrencyType.CRT_SILVER, (long)(mPrice[0] * Math.Pow(mPrice[1], Math.Min(today, mPrice[2])))),
        _ => (CurrencyType.CRT_SILVER, 0),
    };
}

/// <summary>The tables of what chests can hold have to be loaded before.</summary>
public class ChestDataManager()
    : DataTable<ChestDataManager, uint, ChestData>("A chest data with the same kind ", row => new(row), chest => chest.mKind)
{
    private const float ChanceTolerance = 0.00001f;

    protected override void Parse(IEnumerable<Row> rows)
    {
        base.Parse(rows);
        SelfTest();
    }

    /// <summary>Logs chances and contents that cannot be right. The chests stay as they are.</summary>
    public void SelfTest()
    {
        foreach (var chest in GetDataList().Values)
        {
            float total = 0;
            foreach (var loot in chest.mLoots) total += loot.mChance;
            if (!(Math.Abs(total - 1) <= ChanceTolerance))
                Log.Warning($"Chest data loots total chance is not equal to one: {chest.mKind}, {total.ToText()}.");
        }
        foreach (var chest in GetDataList().Values)
            foreach (var loot in chest.mLoots)
                Check(chest, loot);
        foreach (var chest in GetDataList().Values.Where(chest => chest.mType == (int)ChestType.CT_PREMIUM))
        {
            ushort purchase = Utility.GetPremiumChestPurchaseIndex(chest.mKind);
            if (purchase >= Defines.CHEST_PREMIUM_PURCHASE_COUNT) Log.Warning($"Premium chest with invalid purchase index: {purchase}.");

            // Openings are counted only for chests with guaranteed contents.
            ushort open = Utility.GetPremiumChestOpenIndex(chest.mKind);
            if (open >= Defines.CHEST_PREMIUM_OPEN_COUNT && chest.mLoots.Any(loot => loot.mGuarantee))
                Log.Warning($"Premium chest with invalid open index: {open}.");
        }
    }

    private void Check(ChestData chest, ChestLootData loot)
    {
        uint kind = loot.mReward.mData[0];
        if (loot.mReward.mType == (int)RewardType.RT_NONE && !MathHelper.Approximately(loot.mChance, 0))
            Log.Warning($"Chest data with invalid loot type: {chest.mKind}, {loot.mReward.mType}.");

        var (what, known) = (RewardType)loot.mReward.mType switch
        {
            RewardType.RT_SKIN => ("skin", SkinDataManager.Instance.GetData(kind) != null),
            RewardType.RT_CHARACTER => ("character", UnitDataManager.Instance.GetData(kind) != null),
            RewardType.RT_CHEST => ("chest", GetData(kind) != null),
            RewardType.RT_BADGE => ("badge", BadgeDataManager.Instance.GetData(kind) != null),
            RewardType.RT_CHIP => ("chip", ChipDataManager.Instance.GetData(kind) != null),
            _ => ("", true),
        };
        if (!known) Log.Warning($"Chest data with invalid {what} loot: {chest.mKind}, {kind}.");
    }
}
