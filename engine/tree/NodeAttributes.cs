using System.Numerics;

namespace Vorrelund.Engine;

/// What templates say about every node.
internal static class NodeAttributes
{
    public static readonly Vocabulary Words = new()
    {
        { "name", (Node node, TemplateValue value) => node.Name = value.Text },
        { "active", (Node node, TemplateValue value) => node.Active = value.Yes },
        { "opacity", (Node node, TemplateValue value) => node.Opacity = value.Number },
        { "pointer", (Node node, TemplateValue value) => node.TakesPointer = value.Yes },
        { "mouse", (Node node, TemplateValue value) => node.TakesMouse = value.Yes },
        { "layer", (Node node, TemplateValue value) => node.Layer = 1u << value.Whole },
        { "scale", (Node node, TemplateValue value) => node.Scale = value.Vector },
        { "turn", (Node node, TemplateValue value) => node.LocalRotation = Quaternion.FromAngles(0, 0, value.Number) },
        { "position", (Node node, TemplateValue value) => node.LocalPosition = value.Vector },
        { "angles", (Node node, TemplateValue value) => node.LocalRotation = Turned(value.Vector) },
    };

    private static Quaternion Turned(Vector3 angles) => Quaternion.FromAngles(angles.X, angles.Y, angles.Z);

    /// Together they make the rectangle of a node in a window.
    public static readonly HashSet<string> Placing = ["at", "pos", "size", "w", "h", "margin", "anchor", "pivot"];

    private const float UnsaidSize = 100;

    /// Without any of these words the node fills its parent, unless it hugs what it holds.
    public static void Place(Node node, TemplatePart part)
    {
        if (!part.Values.Exists(value => Placing.Contains(value.Name) || value.Name == "hug")) return;
        node.BecomeWidget();

        string at = part.Find("at")?.Text ?? "center";
        bool wide = at.Contains("wide") || at == "fill", tall = at.Contains("tall") || at == "fill";
        var pivot = new Vector2(at.Contains("left") ? 0 : at.Contains("right") ? 1 : 0.5f, at.Contains("bottom") ? 0 : at.Contains("top") ? 1 : 0.5f);
        var from = new Vector2(wide ? 0 : pivot.X, tall ? 0 : pivot.Y);
        var to = new Vector2(wide ? 1 : pivot.X, tall ? 1 : pivot.Y);
        Vector2 size = new(UnsaidSize), offset = default;

        Read("anchor", value => from = to = value.Pair);
        Read("pivot", value => pivot = value.Pair);
        Read("size", value => size = value.Pair);
        Read("w", value => size.X = value.Number);
        Read("h", value => size.Y = value.Number);
        Read("pos", value => offset = value.Pair);
        if (wide) size.X = 0;
        if (tall) size.Y = 0;
        Read("margin", value =>
        {
            var (left, top, right, bottom) = Sides(value);
            if (wide) (size.X, offset.X) = (-left - right, offset.X + left * (1 - pivot.X) - right * pivot.X);
            if (tall) (size.Y, offset.Y) = (-top - bottom, offset.Y + bottom * (1 - pivot.Y) - top * pivot.Y);
        });
        node.Place(from, to, pivot, offset, size);

        void Read(string name, Action<TemplateValue> use)
        {
            if (part.Find(name) is not { } value) return;
            try { use(value); }
            catch (FormatException error) { value.Fail(error.Message); }
        }
    }

    /// "all", "sides ends" or "left top right bottom".
    private static (float Left, float Top, float Right, float Bottom) Sides(TemplateValue value) => value.Numbers switch
    {
        [var all] => (all, all, all, all),
        [var x, var y] => (x, y, x, y),
        [var left, var top, var right, var bottom] => (left, top, right, bottom),
        _ => throw new FormatException("a margin has one, two or four numbers"),
    };
}
