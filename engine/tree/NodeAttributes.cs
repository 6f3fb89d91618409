/*
 * Turns the attributes of a template into settings of a node, in two ways. Words that stand alone
 * have a setter in a table, which writes one property. Words for a rectangle depend on each other,
 * so Place reads them together: "at" yields anchors and pivot, the more special words replace or
 * shift these, and one call hands the result to the node. There a malformed value is logged and
 * its fallback used, so the other words still count.
 */
using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>What templates say about every node.</summary>
internal static class NodeAttributes
{
    /// <summary>
    /// A layer is written as a bit number and stored as a mask: 3 becomes 8. "turn" and "angles"
    /// set the same rotation, so the one applied later wins.
    /// </summary>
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

    /// <summary>The attributes that together make the rectangle of a node in a window.</summary>
    public static readonly HashSet<string> Placing = ["at", "pos", "size", "w", "h", "margin", "anchor", "pivot"];

    private const float UnsaidSize = 100;

    /// <summary>Without any of these words the node fills its parent, unless it hugs what it holds.</summary>
    public static void Place(Node node, TemplatePart part)
    {
        // "hug" is no placing word but counts here: alone it gives a centred widget of UnsaidSize.
        if (!part.Values.Exists(value => Placing.Contains(value.Name) || value.Name == "hug")) return;
        node.BecomeWidget();

        var anchors = Anchors.Parse(part.Find("at")?.Text ?? "center");
        // Null tells "not given" from an anchor at 0, 0; a given one replaces both From and To.
        var anchor = Read<Vector2?>(part, "anchor", value => value.Pair, null);
        var pivot = Read(part, "pivot", value => value.Pair, anchors.Pivot);
        var size = Read(part, "size", value => value.Pair, new Vector2(UnsaidSize));
        // Replaces one axis only: size 200, 50 with w 300 gives 300, 50.
        size.X = Read(part, "w", value => value.Number, size.X);
        size.Y = Read(part, "h", value => value.Number, size.Y);
        var offset = Read(part, "pos", value => value.Pair, default);
        var (left, top, right, bottom) = Read(part, "margin", Sides, default);
        if (anchors.Wide)
        {
            // On a stretched axis the margins replace any size given. Left 10 and right 30 make
            // the size -40 and, with pivot 0.5, move the offset by -10; "pos" still adds to that.
            size.X = -left - right;
            offset.X = offset.X + left * (1 - pivot.X) - right * pivot.X;
        }
        if (anchors.Tall)
        {
            size.Y = -top - bottom;
            // Bottom and top change roles against left and right, because Y grows upwards: the
            // pivot of "top" is 1.
            offset.Y = offset.Y + bottom * (1 - pivot.Y) - top * pivot.Y;
        }
        node.Place(anchor ?? anchors.From, anchor ?? anchors.To, pivot, offset, size);
    }

    /// <summary>An attribute's value; the other one if the part does not have it, or if it is wrong, which is logged.</summary>
    private static T Read<T>(TemplatePart part, string name, Func<TemplateValue, T> read, T otherwise)
    {
        if (part.Find(name) is not { } value) return otherwise;
        // Only a FormatException leads to the fallback; other errors go on to the caller.
        try { return read(value); }
        catch (FormatException error)
        {
            value.Fail(error.Message);
            return otherwise;
        }
    }

    /// <summary>What at="..." stands for: "top left", "center", "wide top", "tall", "fill".</summary>
    private readonly record struct Anchors(Vector2 From, Vector2 To, Vector2 Pivot, bool Wide, bool Tall)
    {
        public static Anchors Parse(string at)
        {
            bool wide = at.Contains("wide") || at == "fill", tall = at.Contains("tall") || at == "fill";
            // "wide top" gives pivot 0.5, 1 and anchors from 0, 1 to 1, 1.
            var pivot = new Vector2(Side(at, "left", "right"), Side(at, "bottom", "top"));
            var from = new Vector2(wide ? 0 : pivot.X, tall ? 0 : pivot.Y);
            var to = new Vector2(wide ? 1 : pivot.X, tall ? 1 : pivot.Y);
            return new Anchors(from, to, pivot, wide, tall);
        }

        private static float Side(string at, string start, string end)
        {
            // The start word wins if both occur; with neither, as in "center", the middle is
            // taken.
            if (at.Contains(start)) return 0;
            return at.Contains(end) ? 1 : 0.5f;
        }
    }

    /// <summary>"all", "sides ends" or "left top right bottom".</summary>
    private static (float Left, float Top, float Right, float Bottom) Sides(TemplateValue value) => value.Numbers switch
    {
        [var all] => (all, all, all, all),
        [var x, var y] => (x, y, x, y),
        [var left, var top, var right, var bottom] => (left, top, right, bottom),
        _ => throw new FormatException("a margin has one, two or four numbers"),
    };
}
