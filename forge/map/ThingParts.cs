/*
 * Turns the part lines of a thing into shapes, barriers and effects. AddTo sends smoke, fire and
 * sparks to the effects as they are and hands other parts to Add, which looks up a maker by kind,
 * finishes the shape and puts its copies into one of the thing's shapes. Tiles and spreads take
 * the body of another thing from the book, which is built first if need be. Variation comes from
 * the index of each copy, so the same plan gives the same shapes again.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Makes the parts of a thing, as things.txt describes them.</summary>
internal static class ThingParts
{
    /// <summary>
    /// What size means depends on the kind: width, height and depth for a box, columns and rows for
    /// a tile, count and radius for a spread. A box is lifted by half its height, so that its place
    /// is that of its base.
    /// </summary>
    private static readonly Dictionary<string, Func<PlanLine, Vector3, ThingBook, Shape>> sKinds = new()
    {
        ["box"] = (part, size, _) =>
            Rough(Shape.Box(size.X, size.Y, size.Z, part.Number("soft", 0)), part.Number("rough", 0), default).Move(0, size.Y / 2, 0),
        ["round"] = (part, size, _) => Shape.Lathe(part.Count("sides", 6), (size.X, 0), (size.Y, size.Z)),
        ["lathe"] = (part, _, _) => Shape.Lathe(part.Count("sides", 6), [.. part.Points.Select(point => (point.X, point.Y))]),
        ["lump"] = (part, size, _) =>
            Rough(Shape.Ball(size.X, size.X * size.Y, size.X, part.Count("sides", 7), 4), part.Number("rough", 0.16f), part.Triple("at")),
        ["gable"] = (_, size, _) => Gable(size),
        ["hull"] = (_, size, _) => Hull(size),
        ["legs"] = (part, size, _) => Legs(size, part.Number("thick", 0.2f)),
        ["stalks"] = (part, size, _) => Stalks(size, part.Count("count", 1), part.Text("top")),
        ["blades"] = (part, size, _) => Blades(size.X, part.Text("top")),
        ["tile"] = (part, size, book) => Tile(book[part.Word], (int)size.X, (int)size.Y),
        ["spread"] = (part, size, book) => Spread(book[part.Word].Body, (int)size.X, size.Y),
    };

    /// <summary>The kinds of parts that have colours of their own.</summary>
    private static readonly HashSet<string> sPainted = ["stalks", "blades", "tile", "spread"];

    public static void AddTo(Thing thing, ThingBook book)
    {
        foreach (var part in thing.Line.Parts)
        {
            if (part.Kind is "smoke" or "fire" or "sparks") thing.Effects.Add(part);
            else Add(thing, part, book);
        }
        // The word must match a name in Barrier, case included. The plot lies at the thing's
        // origin; share scales its ground, so 0.5 stops only the middle half of each side.
        if (thing.Line.Text("stops") is not "" and var word)
        {
            if (!Enum.TryParse<Barrier>(word, out var barrier)) throw thing.Line.Wrong($"nothing can stop \"{word}\"");
            thing.Barriers.Add(new Plot(default, thing.Half * thing.Line.Number("share", 1), 0, thing.Line.Number("height", 3), barrier));
        }
    }

    private static void Add(Thing thing, PlanLine part, ThingBook book)
    {
        if (!sKinds.TryGetValue(part.Kind, out var make))
            throw part.Wrong($"there is no part \"{part.Kind}\", only {string.Join(", ", sKinds.Keys)}");
        // Without a list the size is zero, which suits kinds such as lathe that read their points
        // instead.
        var size = part.Lists.Length > 0 ? PlanLine.Triple(part.Lists[0]) : default;
        Vector3 at = part.Triple("at"), turn = part.Triple("turn"), step = part.Triple("step"),
            swing = part.Triple("swing"), hub = part.Triple("hub");

        // The order matters. Paint is skipped for kinds that colour themselves, as it would cover
        // their tops. Darken comes after Turn and Move because it goes by heights in the thing,
        // but before the copies are made, so step and hub don't change the shade.
        var shape = make(part, size, book);
        bool isPainted = sPainted.Contains(part.Kind);
        if (!isPainted) shape.Paint(part.Word).Tint(part.Is("tint") ? 1 : 0);
        shape.Turn(turn.X, turn.Y, turn.Z).Move(at);
        if (part.Is("both")) shape.Both();
        if (isPainted || part.Is("tint")) Darken(shape, thing.Line.Triple("dark"));
        if (thing.Line.Is("sways")) shape.Material("Leaves");
        if (part.Is("glows")) shape.Material("Glow");

        var into = FindOwner(thing, part);
        // The start is an angle in degrees, changed here into a share of one swing. With swing 0
        // 90 0, start 45 and four copies, start becomes 0.5 and the copies stand at 45, 135, 225
        // and 315 degrees. Without a swing there is no length to divide by.
        float start = swing == default ? 0 : part.Number("start", 0) / swing.Length();
        for (int i = 0; i < part.Count("copies", 1); i++)
        {
            // Each copy turns round the origin before it moves to the hub, so with a swing the
            // part's own place counts from the hub.
            Vector3 angles = swing * (i + start), move = step * i + hub;
            into.Add(shape.Copy().Turn(angles.X, angles.Y, angles.Z).Move(move));
            if (!part.Is("solid")) continue;
            var ground = new Plot(new(at.X + move.X, at.Z + move.Z), new(size.X / 2, size.Z / 2), turn.Y, size.Y, Barrier.Thing);
            thing.Barriers.Add(ground.Placed(default, angles.Y));
        }
    }

    /// <summary>The shape of the thing that a part belongs to.</summary>
    private static Shape FindOwner(Thing thing, PlanLine part)
    {
        // The first flag that matches wins: a part marked both upper and roof goes to Upper.
        // Without a flag it goes to the body.
        if (part.Is("upper")) return thing.Upper;
        if (part.Is("roof")) return thing.Roof;
        if (part.Is("inside")) return thing.Inside;
        return part.Is("sail") ? thing.Sails : thing.Body;
    }

    /// <summary>Darkens leaves and crops towards the ground. The range holds the heights where the shade is full and where it ends.</summary>
    private static void Darken(Shape shape, Vector3 range)
    {
        // With a range of 0 to 2 the share is 0.9 at the ground, 0.45 at height 1 and 0 at height
        // 2. A range of zero means no shade, and its third number isn't used.
        if (range != default) shape.Blend("6F775C", point => 0.9f * (range.Y - point.Y) / (range.Y - range.X));
    }

    // ---------- shapes

    private static Shape Rough(Shape shape, float amount, Vector3 seed)
        => amount == 0 ? shape : shape.Split(3).Warp(point => point * (1 + amount * Curve.Lumps(point * 1.7f + seed * new Vector3(3, 1, 5))));

    /// <summary>A roof that reaches the ground, for tents.</summary>
    private static Shape Gable(Vector3 size) => Shape.Profile(size.Z, 0, (-size.X / 2, 0), (-size.X * 0.42f, size.Y * 0.5f), (0, size.Y),
        (size.X * 0.42f, size.Y * 0.5f), (size.X / 2, 0)).Turn(0, 90, 0);

    /// <summary>The hull of a boat, narrow towards the bow.</summary>
    private static Shape Hull(Vector3 size)
    {
        float width = size.X, height = size.Y, length = size.Z;
        // The warp starts at 0.14 of the length ahead of the middle. At the tip, 0.54 of the
        // length, the width is down to 1 - 0.4 = 60 percent.
        return Shape.Profile(width, width * 0.15f, (-0.46f * length, -0.25f * width), (-0.49f * length, height), (0.36f * length, height),
            (0.54f * length, height * 1.35f), (0.36f * length, -0.25f * width))
            .Warp(point => point with { X = point.X * (1 - MathF.Max(0, point.Z / length - 0.14f)) });
    }

    /// <summary>Four legs with braces; size: their distance below and above, and the height.</summary>
    private static Shape Legs(Vector3 size, float thick)
    {
        var legs = new Shape();
        // Each side gets a leg and two braces, which run from the foot to the middle of the next
        // leg and back to the top of the first. Corner 4 wraps round to corner 0.
        for (int i = 0; i < 4; i++)
            legs.Add(Shape.Stick(Foot(i, 0), Foot(i, size.Z), thick, thick, 4),
                Shape.Stick(Foot(i, 0), Foot(i + 1, size.Z / 2), thick * 0.6f, thick * 0.6f, 4),
                Shape.Stick(Foot(i + 1, size.Z / 2), Foot(i, size.Z), thick * 0.6f, thick * 0.6f, 4));
        return legs;

        Vector3 Foot(int corner, float y)
        {
            // Goes evenly from the distance below to the one above. For size 4 2 6, half is 2 at
            // the ground, 1.5 at height 3 and 1 at the top. The height must not be zero.
            float half = (size.X + (size.Y - size.X) * y / size.Z) / 2;
            return new Vector3((corner & 3) is 0 or 3 ? -half : half, y, (corner & 3) < 2 ? -half : half);
        }
    }

    /// <summary>Many copies of another thing side by side.</summary>
    private static Shape Tile(Thing thing, int columns, int rows)
    {
        var all = new Shape();
        // Steps are twice the half size, so that neighbours meet edge to edge round the origin:
        // three columns lie at -2, 0 and 2 times Half.X.
        for (int column = 0; column < columns; column++)
            for (int row = 0; row < rows; row++)
                all.Add(thing.Body.Copy().Move((column * 2 + 1 - columns) * thing.Half.X, 0, (row * 2 + 1 - rows) * thing.Half.Y));
        return all;
    }

    /// <summary>Many copies of another thing here and there within a radius.</summary>
    private static Shape Spread(Shape shape, int count, float radius)
    {
        var all = new Shape();
        for (int i = 0; i < count; i++)
        {
            // 2.4 radians is close to the golden angle, which keeps copies from lining up in
            // spokes. The count shifts the first angle.
            var (sine, cosine) = MathF.SinCos(i * 2.4f + count);
            // The root keeps the density even, since area grows with the square of the radius. For
            // 10 copies within 5, the first lies 0.87 away and the last 4.82.
            float away = radius * MathF.Sqrt((i + 0.3f) / count);
            // The sizes repeat every five copies: 0.8, 1.0, 1.2, 0.9, 1.1.
            all.Add(shape.Copy().Size(0.8f + i * 7 % 5 * 0.1f).Turn(0, i * 100, 0).Move(away * sine, 0, away * cosine));
        }
        return all;
    }

    /// <summary>A row of crops. size: height, length of the row, width of a stalk.</summary>
    private static Shape Stalks(Vector3 size, int count, string top)
    {
        var row = new Shape();
        float wide = size.Z, tip = wide * 0.3f;
        for (int i = 0; i < count; i++)
        {
            // Four stalks on a length of 8 stand at -3, -1, 1 and 3. The lean repeats every five
            // stalks between -0.18 and 0.18, the height every four between 0.85 and 1.09 of the
            // size.
            float x = ((i + 0.5f) / count - 0.5f) * size.Y, lean = i * 7 % 5 * 0.09f - 0.18f, y = size.X * (0.85f + i * 5 % 4 * 0.08f);
            foreach (int side in new[] { -1, 1 })
                row.Add(Shape.Plate(new(0, 0.3f, side), new(x - wide, 0, side * wide), new(x + wide, 0, side * wide), new(x + lean + tip, y, 0),
                    new(x + lean - tip, y, 0)));
            // The box is 0.5 high, so 0.25 sets it on the tip of the stalk.
            if (top != "") row.Add(Shape.Box(0.3f, 0.5f, 0.3f, 0).Move(x + lean, y + 0.25f, 0).Paint(top).Tint(0));
        }
        return row;
    }

    /// <summary>Five blades of grass, or flowers if they have a top.</summary>
    private static Shape Blades(float height, string top)
    {
        var tuft = new Shape();
        for (int i = 0; i < 5; i++)
        {
            // A fifth of a turn for each blade, plus a term that grows with the square of the
            // index, so the gaps are uneven.
            var (sine, cosine) = MathF.SinCos(i * 1.257f + i * i * 0.157f);
            Vector3 outward = new(sine, 0, cosine), across = new Vector3(cosine, 0, -sine) * 0.08f;
            // The factors are 0.7, 1.18, 1.02, 0.86 and 0.7.
            float high = height * (0.7f + i * 3 % 4 * 0.16f);
            tuft.Add(Shape.Blade(outward * 0.15f - across, outward * 0.15f + across, outward * 0.45f + new Vector3(0, high, 0)));
            if (top != "") tuft.Add(Shape.Box(0.2f, 0.1f, 0.2f, 0).Move(outward * 0.45f + new Vector3(0, high + 0.05f, 0)).Paint(top).Tint(0));
        }
        return tuft;
    }
}
