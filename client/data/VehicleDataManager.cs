namespace Vorrelund;

public enum VehicleType { VT_CAR, VT_TRUCK, VT_VAN }

public class VehicleData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();
    public readonly ushort mSubType = row.U16();
    public readonly float mMaxDurability = row.Float();
    public readonly float mMaxAutoForwardSpeed = row.Float();
    public readonly float mMaxForwardSpeed = row.Float();
    public readonly float mMaxBackSpeed = row.Float();
    public readonly float mEngineForwardPower = row.Float();
    public readonly float mEngineBackPower = row.Float();
    public readonly float mBaseDamping = row.Float();
    public readonly float mTurnDamping = row.Float();
    public readonly float mMaxTurnSpeed = row.Float();
    public readonly float mEngineTurnPower = row.Float();
    public readonly float mExplodeRange = row.Float();
    public readonly float mExplodeDamage = row.Float();
    public readonly float mDensity = row.Float();
    public readonly string mCollisionFilename = row.Name();
    public readonly ushort mFrontWheels = row.U16();
    public readonly ushort mWheels = row.U16();
    public readonly uint mDefaultSkin = row.U32();
    public readonly string mSkinApplicableIcon = row.Name();
}

/// <summary>The vehicles, and the shape of each, which has a text of its own.</summary>
public class VehicleDataManager()
    : DataTable<VehicleDataManager, uint, VehicleData>("A vehicle data with the same kind ", row => new(row), vehicle => vehicle.mKind)
{
    private readonly Dictionary<uint, CollisionText> mCollisionTexts = [];
    private readonly Dictionary<uint, VehicleCollisionData> mCollisionDataList = [];

    public VehicleCollisionData? GetCollisionData(uint kind) => mCollisionDataList.GetValueOrDefault(kind);
    public IReadOnlyDictionary<uint, VehicleCollisionData> GetCollisionDataList() => mCollisionDataList;

    /// <summary>True once every vehicle has its shape.</summary>
    public bool IsCollisionDataLoaded() => GetDataList().Count > 0 && GetDataList().Keys.All(mCollisionDataList.ContainsKey);

    /// <summary>Loads the shapes that are still missing. A broken text leaves only its own vehicle without a shape.</summary>
    public bool LoadCollisionData()
    {
        foreach (var (kind, vehicle) in GetDataList())
        {
            if (!mCollisionTexts.TryGetValue(kind, out var text))
            {
                text = new CollisionText(vehicle.mCollisionFilename, data => AddCollisionData(kind, data));
                mCollisionTexts[kind] = text;
            }
            text.LoadFrom(AssetBundleNames.Database);
        }
        return GetDataList().Keys.All(mCollisionDataList.ContainsKey);
    }

    public bool LoadCollisionData(uint kind, string stream)
        => new CollisionText($"shape of vehicle {kind}", data => AddCollisionData(kind, data)).Load(stream);

    protected virtual void AddCollisionData(uint kind, VehicleCollisionData data)
    {
        if (mCollisionDataList.ContainsKey(kind))
            Log.Warning($"A vehicle collision data with the same kind {kind} already exists, will overwrite it with the new value.");
        mCollisionDataList[kind] = data;
    }

    private class CollisionText(string asset, Action<VehicleCollisionData> add) : DataTable(asset)
    {
        protected override void Parse(IEnumerable<Row> rows)
            => add(new VehicleCollisionData(rows.FirstOrDefault() ?? throw new FormatException($"{Asset} is empty")));

        protected override string[] Split(string line) => [line];
        protected override void Clear() { }
    }
}
