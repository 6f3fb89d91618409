using System.Numerics;
using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>The widgets that hang under nodes of the world. They are drawn at their places on the screen, below all windows.</summary>
internal sealed class WorldWidgets
{
    private readonly List<Node> mRoots = [];
    private readonly List<Vector2> mPositions = [];

    public IReadOnlyList<Node> Roots => mRoots;

    public void Add(Node root)
    {
        RemoveDetached();
        if (!mRoots.Contains(root)) mRoots.Add(root);
    }

    /// <summary>Whether any has moved on the screen since the last call.</summary>
    public bool HaveMoved()
    {
        if (mRoots.Count == 0) return false;
        RemoveDetached();
        bool moved = mPositions.Count != mRoots.Count;
        CollectionsMarshal.SetCount(mPositions, mRoots.Count);
        for (int i = 0; i < mRoots.Count; i++)
        {
            var position = mRoots[i].ActiveInScene ? mRoots[i].ScreenPosition : default;
            moved |= position != mPositions[i];
            mPositions[i] = position;
        }
        return moved;
    }

    private void RemoveDetached() => mRoots.RemoveAll(root => !root.InScene || root.Parent is { IsWidget: true });
}
