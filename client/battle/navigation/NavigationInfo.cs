using System.Text.Json;

namespace Vorrelund;

/// <summary>Where one can walk on a map, as its file tells it.</summary>
public class NavigationInfo
{
    private static readonly JsonSerializerOptions sFormat = new() { IncludeFields = true };

    public List<GraphInfo> mGraphs = [];

    public static NavigationInfo Parse(string text)
        => JsonSerializer.Deserialize<NavigationInfo>(text, sFormat) ?? throw new JsonException("There is no navigation data");
}

/// <summary>A mesh: its corners, and three of them for each triangle.</summary>
public class GraphInfo
{
    public int mID;
    public List<NodeInfo> mNodes = [];
    public float[] mVertx = [], mVerty = [];
    public int[] mIndices = [];
}

/// <summary>A triangle, and those that can be entered from it.</summary>
public class NodeInfo
{
    public int mID;
    public List<int> mNodes = [];
}
