using Vorrelund.Engine;
using Vorrelund.Navigation;
using Vorrelund.Server;
using Vorrelund.Tests;

namespace Vorrelund.Bench;

/// Ways across the survival map, beside the same search in its plainest form.
public class NavigationBench : Benchmark
{
    public override void Run()
    {
        using var game = Game.Start(new Tables());
        var data = MapDataManager.Instance.GetData(1)!;
        BattleMap? map = null;
        Print("reading the map", Median(() => map = new BattleMap(data), runs: 5, warmUp: 1));

        var random = new Random(5);
        Vector2 Anywhere() => map!.FindPlace(data.mCenter, data.mSize.X / 2, random)!.Value;
        (Vector2 From, Vector2 To)[] ways = [.. Enumerable.Range(0, 200).Select(_ => (Anywhere(), Anywhere()))];
        var graph = map!.Navigation.LocateGraph(ways[0].From)!;
        Console.WriteLine($"  {graph.mNodes.Count} triangles, {ways.Average(way => (way.To - way.From).Length()):0} units from start to end");

        List<Vector2> path = [];
        Print("a way", Median(() => Array.ForEach(ways, way => graph.CalcPath(way.From, way.To, 1.8f, path)), runs: 11, warmUp: 3) / ways.Length, 0.3);
        Print("the plain search", Median(() => Array.ForEach(ways, way => PlainSearch.FindPath(graph, way.From, way.To, 1.8f)), runs: 1, warmUp: 0) / ways.Length);

        int same = ways.Count(way => graph.CalcPath(way.From, way.To, 1.8f, path) && path.SequenceEqual(PlainSearch.FindPath(graph, way.From, way.To, 1.8f)!));
        Console.WriteLine($"  {same} of {ways.Length} ways have the same corners");
    }
}
