namespace Vorrelund;

/// <summary>A bonus for wearing mCount skins of a set.</summary>
public class SkinSetEffectData(Row row)
{
    public readonly ushort mCount = row.U16();
    public readonly string mDescription = row.Text();

    /// <summary>1 helps when reviving others, 2 when being revived, 3 with healing.</summary>
    public readonly ushort mType = row.U16();
    public readonly float[] mData = row.Many(Defines.SKIN_SET_EFFECT_DATA_SIZE, row => row.Float());
}

public class SkinSetData(uint kind)
{
    public readonly uint mKind = kind;
    public readonly List<SkinData> mSkins = [];
    public readonly List<SkinSetEffectData> mEffects = [];
}

/// <summary>Each line is an effect and names its set. The skins have to be loaded before.</summary>
public class SkinSetDataManager() : DataTable<SkinSetDataManager, uint, SkinSetData>("", row => new(row.U32()), set => set.mKind)
{
    public void AddEffectData(uint kind, SkinSetEffectData data)
    {
        if (GetData(kind) == null) AddData(new SkinSetData(kind));
        GetData(kind)!.mEffects.Add(data);
    }

    protected override void Parse(IEnumerable<Row> rows)
    {
        foreach (var row in rows) AddEffectData(row.U32(), new SkinSetEffectData(row));
        CollectSkins();
    }

    private void CollectSkins()
    {
        foreach (var skin in SkinDataManager.Instance.GetDataList().Values) GetData(skin.mSet)?.mSkins.Add(skin);
    }
}
