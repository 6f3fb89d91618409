using Vorrelund.Navigation;

namespace Vorrelund.Server;

/// A map as those see it who walk over it.
internal sealed class BattleMap
{
    private const int Tries = 100;
    private const float CellSize = 8;

    private readonly MapScene mScene;
    private readonly ILookup<(int, int), Circle> mTrunks;

    public BattleMap(MapData data)
    {
        Data = data;
        mScene = new MapScene(data.mSceneName);
        mTrunks = mScene.Trunks.ToLookup(trunk => GetCell(trunk.Center));
        foreach (var info in mScene.Navigation.mGraphs)
        {
            var graph = new Graph(info.mID);
            graph.Setup(info);
            Navigation.AddGraph(graph);
        }
    }

    public MapData Data { get; }
    public GraphManager Navigation { get; } = new();
    public List<UnitNodeInfoData> Starts => SpawnDataManager.Instance.GetData(Data.mSceneName) ?? [];

    private static (int X, int Y) GetCell(Vector2 point) => ((int)MathF.Floor(point.X / CellSize), (int)MathF.Floor(point.Y / CellSize));

    // ---------- places

    public Vector3 OnGround(Vector2 point) => MathHelper.Vector2To3(point, Data.mHeight);

    public bool IsWalkable(Vector2 point) => Navigation.mGraphs.Values.Any(graph => graph.Contains(point));

    /// Where one can stand, not farther from the middle. Null if there is no such place.
    public Vector2? FindPlace(Vector2 middle, float distance, Random random)
    {
        for (int i = 0; i < Tries; i++)
        {
            var point = middle + Direction(random.NextSingle() * 360) * distance * MathF.Sqrt(random.NextSingle());
            if (IsWalkable(point)) return point;
        }
        return null;
    }

    /// Somewhere to look for things, mostly in a house.
    public Vector2? FindTarget(Circle near, Circle inside, Random random)
    {
        var targets = mScene.LootPlaces.FindAll(place => near.Contains(place) && inside.Contains(place));
        return targets.Count == 0 ? null : targets[random.Next(targets.Count)];
    }

    public static Vector2 Direction(float yaw) => new(MathF.Sin(yaw * MathF.PI / 180), MathF.Cos(yaw * MathF.PI / 180));

    /// False if there is no way.
    public bool FindPath(Vector2 from, Vector2 to, float space, List<Vector2> path)
        => Navigation.LocateGraph(from)?.CalcPath(from, to, space, path) ?? false;

    /// The mesh leads through trees and rocks. Who walks into one slides along it.
    public Vector2 PassTrunks(Vector2 point, float radius)
    {
        var (column, row) = GetCell(point);
        for (int x = column - 1; x <= column + 1; x++)
        {
            for (int y = row - 1; y <= row + 1; y++)
            {
                foreach (var trunk in mTrunks[(x, y)])
                {
                    float room = trunk.Radius + radius;
                    if ((point - trunk.Center).Length() < room) point = trunk.Center + (point - trunk.Center).Normalized * room;
                }
            }
        }
        return point;
    }
}
