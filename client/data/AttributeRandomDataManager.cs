namespace Vorrelund;

public class AttributeChanceData(Row row)
{
    public readonly float mChance = row.Float();
    public readonly float mMin = row.Float();
    public readonly float mMax = row.Float();

    /// <summary>Values are multiples of this.</summary>
    public readonly float mUnit = row.Float();
}

/// <summary>The chances of one attribute for the skins of a group. The server rolls; the client shows what values are possible.</summary>
public class AttributeRandomData(Row row)
{
    public readonly ushort mGroup = row.U16();
    public readonly ushort mAttributeType = row.U16();
    public readonly AttributeChanceData[] mChances = row.Many(row.U16(), row => new AttributeChanceData(row));
}

public class AttributeRandomDataManager()
    : DataTable<AttributeRandomDataManager, (ushort Group, ushort Type), AttributeRandomData>(
        "", row => new(row), data => (data.mGroup, data.mAttributeType))
{
    private readonly Dictionary<ushort, float> mDataMin = [], mDataMax = [];

    public AttributeRandomData? GetData(ushort group, ushort type) => GetData((group, type));

    /// <summary>The attribute's lowest value in all groups; 0 if no group has it.</summary>
    public float GetDataMin(ushort type) => mDataMin.GetValueOrDefault(type);
    public float GetDataMax(ushort type) => mDataMax.GetValueOrDefault(type);

    public void GetMinMax(ushort group, ushort type, out float min, out float max)
    {
        (min, max) = (0, 0);
        if (GetData(group, type) is not { } data) return;
        (min, max) = (float.MaxValue, float.MinValue);
        foreach (var chance in data.mChances)
        {
            min = Math.Min(min, chance.mMin);
            max = Math.Max(max, chance.mMax);
        }
    }

    protected override void AddData(AttributeRandomData data)
    {
        base.AddData(data);
        foreach (var chance in data.mChances)
        {
            mDataMin[data.mAttributeType] = Math.Min(chance.mMin, mDataMin.GetValueOrDefault(data.mAttributeType, float.MaxValue));
            mDataMax[data.mAttributeType] = Math.Max(chance.mMax, mDataMax.GetValueOrDefault(data.mAttributeType, float.MinValue));
        }
    }

    protected override string Duplicate((ushort Group, ushort Type) known)
        => $"A attribute random data with the same group {known.Group} type {known.Type} already exists, will overwrite it with the new value.";

    protected override void Clear()
    {
        base.Clear();
        mDataMin.Clear();
        mDataMax.Clear();
    }
}
