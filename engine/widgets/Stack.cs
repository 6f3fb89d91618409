using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Puts the active children of its node in a row or a column, always up to date.</summary>
internal sealed class Stack : Component
{
    private bool mDown;
    private float mGap, mStart;
    private long mArranged = -1;

    /// <summary>"right 8 center": the way, the gap, and the side that it keeps to when there is room left.</summary>
    public void Read(string[] words)
    {
        mDown = words[0] switch
        {
            "right" => false,
            "down" => true,
            _ => throw new FormatException($"a stack goes right or down, not \"{words[0]}\""),
        };
        if (words.Length > 1) mGap = TemplateValue.ParseNumber(words[1]);
        if (words.Length > 2) mStart = words[2] switch
        {
            "left" or "top" => 0,
            "center" => 0.5f,
            "right" or "bottom" => 1,
            _ => throw new FormatException($"\"{words[2]}\" is no side"),
        };
    }

    private int Axis => mDown ? 1 : 0;

    public bool Along(int axis) => axis == Axis;

    /// <summary>The length from the first child to the last, gaps included.</summary>
    public float Length
    {
        get
        {
            float sum = -mGap;
            foreach (var child in Node.Children)
                if (child.Active) sum += LengthOf(child) + mGap;
            return MathF.Max(0, sum);
        }
    }

    /// <summary>Moves a child's pivot to its position in the row or column.</summary>
    public void Place(Node child, Vector2 size, ref Vector2 position)
    {
        if (!child.Active) return;
        if (mArranged != Layout.Now) Arrange();
        if (mDown) position.Y = Node.Height - child.PositionInStack - (1 - child.Pivot.Y) * size.Y;
        else position.X = child.PositionInStack + child.Pivot.X * size.X;
    }

    private void Arrange()
    {
        float free = (mDown ? Node.Height : Node.Width) - Length, at = free * mStart;
        foreach (var child in Node.Children)
        {
            if (!child.Active) continue;
            child.PositionInStack = at;
            at += LengthOf(child) + mGap;
        }
        mArranged = Layout.Now;
    }

    /// <summary>A child that stretches with the stack adds nothing to it.</summary>
    private float LengthOf(Node child)
    {
        if (child.Stretches(Axis)) return 0;
        return mDown ? child.Height : child.Width;
    }

    internal override Component Copy() => Same<Stack>();
}
