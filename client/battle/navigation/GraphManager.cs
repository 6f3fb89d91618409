namespace Vorrelund.Navigation;

/// <summary>All meshes of a map.</summary>
public class GraphManager
{
    public readonly OrderedDictionary<int, Graph> mGraphs = [];

    public void AddGraph(Graph graph) => mGraphs[graph.mID] = graph;
    public Graph? GetGraph(int id) => mGraphs.GetValueOrDefault(id);

    /// <summary>The mesh that holds the point, else the nearest.</summary>
    public Graph? LocateGraph(Vector2 point)
        => mGraphs.Values.FirstOrDefault(graph => graph.Contains(point))
            ?? mGraphs.Values.MinBy(graph => (MathHelper.Vector3To2(graph.mBound.Center) - point).LengthSquared());
}
