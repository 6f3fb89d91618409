using System.Numerics;

namespace Vorrelund.Engine;

/// Makes its node as large as what it holds: its own text, or its children.
internal sealed class Hug : Component
{
    public bool Wide { get; set; } = true;
    public bool Tall { get; set; } = true;
    public Vector2 Padding { get; set; }

    /// "wide 8", "tall" or "xy 28 12": which way, and the space around.
    public void Read(string[] words)
    {
        (Wide, Tall) = words[0] switch { "wide" => (true, false), "tall" => (false, true), "xy" => (true, true), _ => throw new FormatException($"\"{words[0]}\" is not wide, tall or xy") };
        if (words.Length > 1) Padding = new Vector2(TemplateValue.ParseNumber(words[1]), TemplateValue.ParseNumber(words[^1]));
    }

    public bool Along(int axis) => axis == 0 ? Wide : Tall;
    public float Measure(int axis) => Padding[axis] * 2;

    internal override Component Copy() => Same<Hug>();
}
