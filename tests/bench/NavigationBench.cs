/*
 * Times the reading of a map, then finds 200 random ways on its navigation graph with CalcPath and
 * with PlainSearch, and counts how often both give the same corners.
 */
using Vorrelund.Server;
using Vorrelund.Tests;

namespace Vorrelund.Bench;

/// <summary>Ways across the survival map, beside the same search in its plainest form.</summary>
public class NavigationBench : Benchmark
{
    public override void Run()
    {
        using var game = Game.Start(new Tables());
        var data = MapDataManager.Instance.GetData(1)!;
        // Assigned within the timed work; afterwards it holds the map of the last run, which the
        // searches use.
        BattleMap? map = null;
        Print("reading the map", Median(() => map = new BattleMap(data), runs: 5, warmUp: 1));

        var graph = map!.Navigation.GetGraph(1)!;
        (Vector2 From, Vector2 To)[] ways = [.. Enumerable.Range(0, 200).Select(_ => (graph.RandomPosition(), graph.RandomPosition()))];
        Console.WriteLine($"  {graph.mNodes.Count} triangles, {ways.Average(way => (way.To - way.From).Length()):0} units from start to end");

        const float space = 1.8f;
        List<Vector2> path = [];
        // One run searches all 200 ways, so the median is divided by their number to give the time
        // of one.
        Print("a way", Median(() => Array.ForEach(ways, Find), runs: 11, warmUp: 3) / ways.Length, 0.3);
        Print("the plain search", Median(() => Array.ForEach(ways, way => FindPlainly(way)), runs: 3, warmUp: 1) / ways.Length);
        Console.WriteLine($"  {ways.Count(IsSame)} of {ways.Length} ways have the same corners");

        void Find((Vector2 From, Vector2 To) way) => graph.CalcPath(way.From, way.To, space, path);
        List<Vector2>? FindPlainly((Vector2 From, Vector2 To) way) => PlainSearch.FindPath(graph, way.From, way.To, space);

        bool IsSame((Vector2 From, Vector2 To) way)
        {
            // Find must come first, as it fills the shared path. The comparison is exact: a corner
            // that differs in the last digit makes the way count as different.
            Find(way);
            return path.SequenceEqual(FindPlainly(way)!);
        }
    }
}
