using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Makes its node as large as what it holds: its own text, or its children.</summary>
internal sealed class Hug : Component
{
    private bool mWide, mTall;
    private Vector2 mPadding;

    /// <summary>"wide 8", "tall" or "xy 28 12": which way, and the space around.</summary>
    public void Read(string[] words)
    {
        (mWide, mTall) = words[0] switch
        {
            "wide" => (true, false),
            "tall" => (false, true),
            "xy" => (true, true),
            _ => throw new FormatException($"\"{words[0]}\" is not wide, tall or xy"),
        };
        if (words.Length > 1) mPadding = new Vector2(TemplateValue.ParseNumber(words[1]), TemplateValue.ParseNumber(words[^1]));
    }

    public bool Along(int axis) => axis == 0 ? mWide : mTall;

    /// <summary>The width (0) or the height (1).</summary>
    public float Measure(int axis)
    {
        float inside = 0;
        if (Node.Find<Text>() is { } text) inside = axis == 0 ? text.PreferredWidth : text.PreferredHeight;
        else if (Node.Find<Stack>() is { } stack && stack.Along(axis)) inside = stack.Length;
        else
        {
            foreach (var child in Node.Children)
                if (child.Active && !child.Stretches(axis)) inside = MathF.Max(inside, Reach(child, axis));
        }
        return inside + mPadding[axis] * 2;
    }

    /// <summary>How far a child reaches from the side that it keeps to.</summary>
    private static float Reach(Node child, int axis)
    {
        float size = child.Size[axis], anchor = child.AnchorMin[axis], offset = child.Offset[axis], pivot = child.Pivot[axis];
        return anchor switch
        {
            0 => offset + (1 - pivot) * size,
            1 => -offset + pivot * size,
            _ => size,
        };
    }

    internal override Component Copy() => Same<Hug>();
}
