namespace Vorrelund.Navigation;

/// <summary>The edge through which one comes into another triangle.</summary>
public class NodePortal(Node node, int left, int right, float cost) : Portal
{
    public readonly Node mNode = node;
    public readonly int[] mIndices = [left, right];
    public readonly float mCost = cost;

    public override Vector2 GetCorner(int corner) => mNode.mGraph.mVertices[mIndices[corner]];
}
