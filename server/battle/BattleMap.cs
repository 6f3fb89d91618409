using System.IO.Compression;
using System.Xml;
using Vorrelund.Navigation;

namespace Vorrelund.Server;

/// What the servers know of a map: where one can start and walk.
internal sealed class BattleMap
{
    private const int Tries = 100;

    private readonly List<Vector2> mPlaces = [];

    public BattleMap(MapData data)
    {
        Data = data;
        foreach (var info in NavigationInfo.Parse(ReadNavigation(data.mSceneName)).mGraphs)
        {
            var graph = new Graph(info.mID);
            graph.Setup(info);
            Navigation.AddGraph(graph);
            mPlaces.AddRange(graph.mNodes.Values.Select(node => node.mCenter));
        }
    }

    public MapData Data { get; }
    public GraphManager Navigation { get; } = new();
    public List<UnitNodeInfoData> Starts => SpawnDataManager.Instance.GetData(Data.mSceneName) ?? [];

    private static string ReadNavigation(string scene)
    {
        using var bundle = ZipFile.OpenRead(Path.Combine(AppContext.BaseDirectory, "Data", scene.ToLowerInvariant()));
        using var text = bundle.GetEntry(scene + ".xml")!.Open();
        using var reader = XmlReader.Create(text);
        while (reader.ReadToFollowing("component"))
            if (reader.GetAttribute("class") == nameof(NavigationInfoKeeper)) return reader.GetAttribute(nameof(NavigationInfoKeeper.mGraphText))!;
        throw new InvalidDataException($"{scene} does not tell where one can walk");
    }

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

    /// Somewhere to go to. The mesh has the most triangles in and around houses, and so these are where most ways lead.
    public Vector2? FindTarget(Circle near, Circle inside, Random random)
    {
        var targets = mPlaces.FindAll(place => near.Contains(place) && inside.Contains(place));
        return targets.Count == 0 ? null : targets[random.Next(targets.Count)];
    }

    public static Vector2 Direction(float yaw) => new(MathF.Sin(yaw * MathF.PI / 180), MathF.Cos(yaw * MathF.PI / 180));

    /// False if there is no way.
    public bool FindPath(Vector2 from, Vector2 to, float space, List<Vector2> path)
        => Navigation.LocateGraph(from)?.CalcPath(from, to, space, path) ?? false;
}
