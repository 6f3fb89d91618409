namespace Vorrelund;

/// <summary>A place where units can start.</summary>
public class UnitNodeInfoData(Row row)
{
    public readonly Vector3 mPosition = row.NextLine().Vector3();
    public readonly Vector2 mSize = row.NextLine().Vector2();
    public readonly float mWeight = row.NextWholeLine().Float();
}

/// <summary>The starting places of each map, by the name of its scene.</summary>
public class SpawnDataManager() : DataTable("UnitNodes")
{
    public static SpawnDataManager Instance => Game.Current.Single<SpawnDataManager>();

    private readonly OrderedDictionary<string, List<UnitNodeInfoData>> mDataList = [];

    /// <summary>Null for a scene that is not listed.</summary>
    public List<UnitNodeInfoData>? GetData(string sceneName) => mDataList.GetValueOrDefault(sceneName);
    public IReadOnlyDictionary<string, List<UnitNodeInfoData>> GetDataList() => mDataList;

    /// <summary>Every line counts, empty ones too.</summary>
    protected override string[] Split(string line) => [line];

    protected override void Parse(IEnumerable<Row> rows)
    {
        foreach (var row in rows) AddData(row.Name(), [.. row.Many(row.NextWholeLine().U32(), row => new UnitNodeInfoData(row))]);
    }

    protected override void Clear() => mDataList.Clear();

    private void AddData(string scene, List<UnitNodeInfoData> nodes)
    {
        if (mDataList.GetValueOrDefault(scene) is { } old)
        {
            Log.Warning($"An UnitNode data with the same scene {scene} is already exist. will overwrite it with the new value.");
            old.Clear();
        }
        mDataList[scene] = nodes;
    }
}
