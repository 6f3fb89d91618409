namespace Vorrelund.Engine;

/// Puts the active children in a row or a column, always up to date.
internal sealed class Stack : Component
{
    public bool Down { get; set; }
    public float Gap { get; set; }

    /// Where the children stand when there is room left: 0 at the start, 1 at the end.
    public float Start { get; set; }

    /// "right 8 center": the way, the gap, and which side it keeps to.
    public void Read(string[] words)
    {
        Down = words[0] == "down" || (words[0] == "right" ? false : throw new FormatException($"a stack goes right or down, not \"{words[0]}\""));
        if (words.Length > 1) Gap = TemplateValue.ParseNumber(words[1]);
        if (words.Length > 2) Start = words[2] switch { "left" or "top" => 0, "center" => 0.5f, "right" or "bottom" => 1, _ => throw new FormatException($"\"{words[2]}\" is no side") };
    }

    internal override Component Copy() => Same<Stack>();
}
