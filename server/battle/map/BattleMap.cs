using Vorrelund.Navigation;

namespace Vorrelund.Server;

/// <summary>The static data of a map. All battles on it share this; each has its own Field.</summary>
internal sealed class BattleMap
{
    private const int Tries = 100;

    public BattleMap(MapData data)
    {
        Data = data;
        Scene = new MapScene(data.mSceneName);
        Starts = SpawnDataManager.Instance.GetData(data.mSceneName) ?? [];
        foreach (var info in Scene.Navigation.mGraphs)
        {
            var graph = new Graph(info.mID);
            graph.Setup(info);
            Navigation.AddGraph(graph);
        }
    }

    public MapData Data { get; }
    public MapScene Scene { get; }
    public GraphManager Navigation { get; } = new();
    public List<UnitNodeInfoData> Starts { get; }

    /// <summary>A circle around the whole map.</summary>
    public Circle Whole => new(Data.mCenter, Data.mSize.Length() / 2);

    public Vector3 OnGround(Vector2 point) => point.At(Data.mHeight);

    public bool IsWalkable(Vector2 point) => Navigation.mGraphs.Values.Any(graph => graph.Contains(point));

    /// <summary>A random place where one can walk, not farther from the middle than the distance. Null if there is none.</summary>
    public Vector2? FindPosition(Vector2 middle, float distance, Random random)
    {
        for (int i = 0; i < Tries; i++)
        {
            var point = middle + Flat.Direction(random.Between(0, 360)) * distance * MathF.Sqrt(random.NextSingle());
            if (IsWalkable(point)) return point;
        }
        return null;
    }

    /// <summary>False if there is no way; the path then stays as it was.</summary>
    public bool FindPath(Vector2 from, Vector2 to, float space, List<Vector2> path)
        => Navigation.LocateGraph(from)?.CalcPath(from, to, space, path) ?? false;
}
