namespace Vorrelund;

public enum SkinApplicableType { SAT_MELEE, SAT_GUN, SAT_EQUIPMENT, SAT_THROWABLE, SAT_CONSUMABLE, SAT_VEHICLE, SAT_COUNT }

/// <summary>The hair and clothes that a worn skin hides.</summary>
[Flags]
public enum SkinHideFlags { SHF_NONE = 0, SHF_HAIRSTYLE = 1, SHF_HAT = 2, SHF_COAT = 4, SHF_PANTS = 8, SHF_SHOE = 16, SHF_GLOVE = 32 }

/// <summary>Another look for an item or a vehicle.</summary>
public class SkinData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = ChanneledText.Filter(row.Text());
    public readonly ushort mQuality = row.U16();
    public readonly ushort mApplicableType = row.U16();
    public readonly uint mApplicableKind = row.U32();
    public readonly ushort mAttributeRandomGroup = row.U16();

    /// <summary>A set that does not exist means none.</summary>
    public readonly uint mSet = row.U32();
    public readonly ushort mCostType = row.U16();

    /// <summary>The price; below 1 the skin is not for sale.</summary>
    public readonly long mCost = row.Int64();

    /// <summary>Models by the wearer's BodyType.</summary>
    public readonly string[] mModel = row.Many((uint)BodyType.BT_COUNT, row => row.Name());
    public readonly bool mIgnoreAttachPoint = row.Flag();
    public readonly uint mHideFlags = row.U32();
    public readonly string mIcon = row.Name();
    public readonly string mExhibitIcon = row.Name();
}

public class SkinDataManager() : DataTable<SkinDataManager, uint, SkinData>("A skin data with the same kind ", row => new(row), skin => skin.mKind)
{
    /// <summary>The default if there is no skin, or one that the table does not know.</summary>
    public SkinData? GetDataOrDefault(SkinStats? skin, uint defaultKind) => (skin == null ? null : GetData(skin.mKind)) ?? GetData(defaultKind);

    /// <summary>All looks of an item.</summary>
    public List<SkinData> GetDataList(SkinApplicableType type, uint kind)
        => [.. GetDataList().Values.Where(skin => skin.mApplicableType == (int)type && skin.mApplicableKind == kind)];

    protected override void Parse(IEnumerable<Row> rows)
    {
        base.Parse(rows);
        foreach (var skin in GetDataList().Values)
            if (skin.mCost >= 1 && (CurrencyType)skin.mCostType is not (CurrencyType.CRT_NORMAL_5 or CurrencyType.CRT_GOLD) and var currency)
                Log.Warning($"Skin could be purchased by an unexpected currency: {skin.mKind}, {currency}.");
    }
}
