namespace Vorrelund;

public enum WarehouseItemType { WIT_NONE, WIT_MONEY_TIME, WIT_MONEY_COUNT, WIT_EXP_TIME, WIT_EXP_COUNT, WIT_GUN_SKIN, WIT_CHARACTER_SKIN, WIT_COUNT }
public enum WarehouseItemPage { WIP_NONE, WIP_GUN_SKIN, WIP_CHAREACTER, WIP_OTHER, WIP_COUNT }

/// <summary>Boosts and borrowed looks that the player keeps until they are used up.</summary>
public class WarehouseItemData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly ushort mType = row.U16();
    public readonly ushort mPage = row.U16();
    public readonly string mName = row.Text();
    public readonly string mDescription = row.Text();

    /// <summary>Hours until the item expires; 0 if it does not.</summary>
    public readonly ulong mTime = row.U64();

    /// <summary>How often it can be used; 0 if that is not counted.</summary>
    public readonly uint mCount = row.U32();
    public readonly uint mStat1 = row.U32();
    public readonly uint mStat1Value = row.U32();
    public readonly uint mStat2 = row.U32();
    public readonly uint mStat2Value = row.U32();
    public readonly uint mStat3 = row.U32();
    public readonly uint mStat3Value = row.U32();

    /// <summary>The large icon has the same name with "_Big" behind it.</summary>
    public readonly string mIcon = row.Name();
    public readonly uint mQuality = row.U32();
    public readonly uint mLinkGunSkin = row.U32();
    public readonly uint mLinkAvatarSkin = row.U32();
    public readonly uint mPriceMoney = row.U32();
    public readonly uint mPriceGold = row.U32();
    public readonly uint mStacking = row.U32();
}

public class WarehouseItemDataManager()
    : DataTable<WarehouseItemDataManager, uint, WarehouseItemData>("A warehouse item data with the same kind ", row => new(row), item => item.mKind);
