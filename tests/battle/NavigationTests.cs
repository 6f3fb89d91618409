using Vorrelund.Navigation;

namespace Vorrelund.Tests;

public sealed class NavigationTests
{
    private const int Size = 24;

    /// <summary>Squares of two triangles, without those where something stands. On an even field many ways are equally long.</summary>
    private static Graph Field(int seed, float unevenness)
    {
        var random = new Random(seed);
        var waypoints = new List<Vector2>();
        var indices = new List<int>();
        for (int y = 0; y <= Size; y++)
            for (int x = 0; x <= Size; x++)
                waypoints.Add(10 * (new Vector2(x, y) + unevenness * new Vector2(random.NextSingle(), random.NextSingle())));
        for (int y = 0; y < Size; y++)
        {
            for (int x = 0; x < Size; x++)
            {
                if (random.Next(4) == 0) continue;
                int a = y * (Size + 1) + x, b = a + 1, c = b + Size + 1, d = a + Size + 1;
                indices.AddRange(random.Next(2) == 0 ? [a, b, c, a, d, c] : [b, c, d, b, d, a]);
            }
        }
        var graph = new Graph(1);
        graph.Setup([.. waypoints], [.. indices]);
        return graph;
    }

    /// <summary>The server names corners by their numbers, so each of them counts.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.4f)]
    public void TheQuickSearchFindsTheCornersOfThePlainOne(float unevenness)
    {
        var random = new Random(7);
        int bent = 0, blocked = 0;
        for (int seed = 0; seed < 4; seed++)
        {
            var graph = Field(seed, unevenness);
            for (int i = 0; i < 150; i++)
            {
                Vector2 from = Point(), to = Point();
                List<Vector2> path = [Vector2.One];
                var expected = PlainSearch.FindPath(graph, from, to, 1.8f);
                Assert.Equal(expected != null, graph.CalcPath(from, to, 1.8f, path));
                Assert.Equal(expected ?? [Vector2.One], path);
                if (path.Count > 2) bent++;
                if (expected == null) blocked++;
            }
        }
        Assert.True(bent > 200 && blocked > 0);

        // Also beside the field and where something stands.
        Vector2 Point() => new(random.NextSingle() * 260 - 10, random.NextSingle() * 260 - 10);
    }

    /// <summary>Three squares of 10 around the corner (10, 10), and one way that leads only there.</summary>
    [Fact]
    public void APathBendsAtACornerAndKeepsClearOfIt()
    {
        var info = NavigationInfo.Parse("""
            {"mGraphs":[{"mID":5,"mVertx":[0,10,10,0,20,20,20,10],"mVerty":[0,0,10,10,0,10,20,20],
            "mIndices":[0,3,2, 0,1,2, 1,2,5, 1,5,4, 2,5,6, 2,7,6],"mNodes":[{"mID":0,"mNodes":[1]},{"mID":1,"mNodes":[0,2]},
            {"mID":2,"mNodes":[3,4]},{"mID":3,"mNodes":[2]},{"mID":4,"mNodes":[2,5]},{"mID":5,"mNodes":[4]}]}]}
            """);
        var graph = new Graph(info.mGraphs[0].mID);
        graph.Setup(info.mGraphs[0]);
        var map = new GraphManager();
        map.AddGraph(graph);
        Assert.Equal(graph, map.LocateGraph(new(5, 5)));
        Assert.Equal(graph, map.LocateGraph(new(500, 5)));
        Assert.All(graph.mNodes.Values, node => Assert.True(MathHelper.TriArea2(node.GetVertex(0), node.GetVertex(1), node.GetVertex(2)) > 0));

        List<Vector2> path = [];
        Assert.True(graph.CalcPath(new(2, 5), new(18, 5), 1, path));
        Assert.Equal([new(2, 5), new(18, 5)], path);
        Assert.True(graph.CalcPath(new(2, 5), new(11, 18), 1, path));
        Assert.Equal(3, path.Count);
        Assert.True((path[1] - new Vector2(10.843f, 9.462f)).Length() < 0.01f);
        Assert.True(graph.CalcPath(new(1, 8), new(2, 14), 1, path));        // as near as one comes
        Assert.Equal([new(1, 8), new(2, 10)], path);

        Assert.False(graph.CalcPath(new(18, 5), new(2, 5), 1, path));
        Assert.Equal([new(1, 8), new(2, 10)], path);
        Assert.False(new Graph(6).CalcPath(new(1, 5), new(2, 5), 1, path));
    }
}
