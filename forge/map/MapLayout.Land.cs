/*
 * Works out the outlines of the waters and covers the open land with crops, trees, grass, reeds
 * and the map's border. Noise decides where things grow in lumps, and random picks vary each
 * single place. Most steps ask mTaken, the waters or the plan's lines before they place anything,
 * so roads, buildings and waters have to be known by then. FenceShores follows the finished
 * outlines, and ClearBends can only remove trunks that already stand in Things.
 */
using System.Numerics;
using Clipper2Lib;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

// Water, woods, wild land and fields.
internal sealed partial class MapLayout
{
    /// <summary>Smooth noise from 0 to 1, in lumps of this size.</summary>
    private static float NoiseAt(Vector2 at, float size, float seed = 0) => Noise.At(at / size + new Vector2(500 + seed));

    private PathsD DigWaters()
    {
        // IsBeach builds the same way from a sea's line. If one of them changes, the other must
        // too, or sand and shore no longer match.
        var waters = new PathsD(Plan.Where(line => line.Kind is "sea" or "lake")
            .Select(line => Area.Path(new Way([.. line.Points, line.At]).Points)));
        foreach (var river in All("river"))
        {
            var middle = river.Way.Points;
            var along = Enumerable.Range(0, middle.Count);
            // Goes down one bank and back along the other, which closes the outline.
            waters.Add(Area.Path(along.Select(i => Bank(i, 1)).Concat(along.Reverse().Select(i => Bank(i, -1)))));

            Vector2 Bank(int i, int side)
            {
                // The direction comes from the neighbours on both sides, at the ends from the one
                // that exists. A river needs two different points, since a zero vector has no
                // direction.
                var ahead = Vector2.Normalize(middle[Math.Min(i + 1, middle.Count - 1)] - middle[Math.Max(i - 1, 0)]);
                // The noise moves each bank by -2 to 2: a width of 12 puts it 4 to 8 from the
                // middle. side * 20 reads the noise elsewhere, so the banks differ.
                return middle[i] + side * (river.Width / 2 + 4 * NoiseAt(new(i, side * 20), 3) - 2) * Heading.Right(ahead);
            }
        }
        // Outlines that turn the other way would cut holes into the others.
        foreach (var path in waters.Where(path => !Clipper.IsPositive(path))) path.Reverse();
        // Quays are cut out last, after all waters are one area, so their edges become the shore.
        return Area.Cut(Area.Join(waters, []), [.. All("quay").Select(quay => Area.Path(quay.Points))]);
    }

    /// <summary>Fills a field: walls and hedges around it, crops in rows along its first side.</summary>
    private void Sow(PlanLine field)
    {
        var corners = field.Points;
        // A row covers 80 percent of its side and leaves a gap before the next corner.
        for (int i = 0; i < corners.Length; i++)
            if (!OneIn(3)) Row(Pick("StoneWall", "Hedge", "Fence"), corners[i], Vector2.Lerp(corners[i], corners[(i + 1) % corners.Length], 0.8f));
        Put(field.Word == "wheat" ? "Bale" : "Scarecrow", field.Middle, Any(0, 360));
        if (field.Word == "plough") return;

        // Large pieces first, single ones along the edge.
        var rows = new Plot(field.Middle, new(66), Heading.Yaw(corners[1] - corners[0]));
        // The book must hold both sizes of a crop, such as wheatField and wheat.
        var large = mBook[field.Word + "Field"];
        var single = mBook[field.Word];
        foreach (var at in Tiles(rows.Half, large.Half))
        {
            // Single pieces are tried only where the large one was refused, at the same place and
            // in the same rows.
            if (!TrySow(large, at)) foreach (var part in Tiles(large.Half, single.Half)) TrySow(single, at + part);
        }

        bool TrySow(Thing crop, Vector2 position)
        {
            var ground = new Plot(rows.ToWorld(position), crop.Half, rows.Yaw);
            // Low noise leaves bare patches. Every corner must lie in the field, not just the
            // middle.
            if (NoiseAt(ground.At, 16) < 0.3f || !ground.Corners.All(IsInside) || !mTaken.IsFree(ground)) return false;
            Grow(crop.Name, ground.At, rows.Yaw);
            return true;
        }

        // The edge stays free.
        bool IsInside(Vector2 position) => field.Holds(position + (position - field.Middle) * 0.05f);
    }

    /// <summary>The middles of pieces that fill a rectangle around the origin.</summary>
    private static IEnumerable<Vector2> Tiles(Vector2 half, Vector2 piece)
    {
        // The last piece may reach beyond the edge by a tenth of its half size, so rounding does
        // not lose it. A half of 10 with pieces of 3 gives -7, -1 and 5.
        for (float x = piece.X - half.X; x < half.X - piece.X * 0.9f; x += piece.X * 2)
            for (float z = piece.Y - half.Y; z < half.Y - piece.Y * 0.9f; z += piece.Y * 2) yield return new Vector2(x, z);
    }

    private void Plant(PlanLine wood)
    {
        // Trees move by up to 2.8 from their grid, so two neighbours in a row stay at least 1
        // apart.
        const float gap = 6.6f;
        Vector2 low = wood.Points.Aggregate(Vector2.Min), high = wood.Points.Aggregate(Vector2.Max);
        for (float x = low.X; x < high.X; x += gap)
            for (float z = low.Y; z < high.Y; z += gap)
            {
                var at = new Vector2(x + Any(-2.8f, 2.8f), z + Any(-2.8f, 2.8f));
                bool isClearing = NoiseAt(at, 45, 40) < 0.36f && !OneIn(10);
                if (!wood.Holds(at) || isClearing) continue;
                // One chance turns the kind around: pine woods get a few other trees, other woods
                // a few pines.
                bool isPine = wood.Is("pine") != OneIn(7);
                string tree = "Pine";
                if (!isPine) tree = wood.Is("birch") ? Pick("Birch", "Birch", "Oak") : Pick("Oak", "Elm");
                Put(OneIn(9) ? Pick("Stump", "Logs", "Boulder", "Rock", "Bush", "Bush") : tree, at, Any(0, 360), Any(0.8f, 1.3f));
            }
    }

    /// <summary>Grows copses, bushes and rocks on open land, and grass nearly everywhere.</summary>
    private void GrowWild()
    {
        var kept = Plan.Where(line => line.Kind is "quay" or "field").ToArray();
        // A distance below 0 means inside the square.
        bool IsWild(Vector2 position)
            => !Array.Exists(kept, line => line.Holds(position)) && !Squares.Exists(square => square.Distance(position) < 0);

        foreach (var at in Scattered(9))
        {
            bool isCopse = NoiseAt(at, 33, 70) > 0.62f && !OneIn(3);
            if ((isCopse || OneIn(14)) && IsWild(at))
                Put(isCopse ? Pick("Birch", "Oak", "Bush", "Elm") : Pick("Rock", "Bush", "Bush"), at, Any(0, 360), Any(0.7f, 1.2f), 1);
        }
        foreach (var at in Scattered(6))
        {
            float lush = NoiseAt(at, 11);
            if (lush < 0.42f || !mTaken.IsFree(at, 2) || IsWet(at) || !IsWild(at)) continue;
            Grow(lush > 0.66f && OneIn(2) ? Pick("Poppies", "Daisies") : Pick("Meadow", "Tufts"), at, Any(0, 360), Any(0.8f, 1.2f));
        }
    }

    /// <summary>Places all over the map, with about this gap between them.</summary>
    private IEnumerable<Vector2> Scattered(float gap)
    {
        // Goes beyond the map's edge, so that the land players see there is not bare.
        float edge = Side / 2 + Beyond;
        for (float x = -edge; x < edge; x += gap)
            for (float z = -edge; z < edge; z += gap)
                yield return new Vector2(x + Any(-0.45f, 0.45f) * gap, z + Any(-0.45f, 0.45f) * gap);
    }

    /// <summary>Puts a thin barrier along every shore, which keeps walkers and wheels out of the water, and reeds and stones.</summary>
    private void FenceShores()
    {
        foreach (var shore in Water.Select(Area.Points))
            for (int i = 0; i < shore.Length; i++)
            {
                Vector2 from = shore[i], to = shore[(i + 1) % shore.Length], middle = (from + to) / 2;
                // Players cannot get to shores far outside the border, so these need neither
                // barrier nor reeds.
                if (MathF.Max(MathF.Abs(middle.X), MathF.Abs(middle.Y)) > Side / 2 + 5) continue;
                float length = (to - from).Length();
                // The plot's own z runs along the shore, as Yaw gives the direction of its length.
                Shores.Add(new Plot(middle, new(0.4f, length / 2), Heading.Yaw(to - from), 1, Barrier.Water));
                if (!IsBeach(middle)) PlantShore(from, to);
            }
    }

    /// <summary>Whether a shore has sand, as the sea has. Rivers and lakes have reeds.</summary>
    public bool IsBeach(Vector2 shore) => All("sea").Any(sea => new Way([.. sea.Points, sea.At]).Distance(shore) < 8);

    private void PlantShore(Vector2 from, Vector2 to)
    {
        // Two equal points give a length of 0 and no step, so Normalize never gets a zero vector
        // here.
        for (float along = 0; along < (to - from).Length(); along += 1.6f)
        {
            var at = from + Vector2.Normalize(to - from) * along + new Vector2(Any(-1.3f, 1.3f), Any(-1.3f, 1.3f));
            bool isBuilt = Decks.Exists(deck => deck.Distance(at) < 1) || All("quay").Any(quay => Area.Distance([Area.Path(quay.Points)], at) < 3);
            if (NoiseAt(at, 12) > 0.5f && !isBuilt && mTaken.IsFree(at, 0.4f)) Grow(OneIn(9) ? "Pebble" : "Reed", at, Any(0, 360), Any(0.6f, 1.2f));
        }
    }

    /// <summary>Removes trunks that stand where a way bends, since walkers could not reach the bend. Elsewhere they slide along trunks.</summary>
    private void ClearBends()
    {
        const float space = 1.8f;
        var trunks = new PlotGrid(Things.SelectMany(thing => thing.Barriers).Where(barrier => barrier.Barrier == Barrier.Round));
        // A trunk blocks if its distance from the bend is near 1.8: with a half size of 0.5,
        // between 1 and 2.6.
        var blocking = Walkable.Bends().SelectMany(bend => trunks.Near(bend, space + 1)
            .Where(trunk => MathF.Abs(Vector2.Distance(trunk.At, bend) - space) < trunk.Half.X + 0.3f)).Select(trunk => trunk.At).ToHashSet();
        // Trunks are matched to things by their exact place. Things with further barriers stay.
        Things.RemoveAll(thing => thing.Thing.Barriers is [{ Barrier: Barrier.Round }] && blocking.Contains(thing.At));
    }

    /// <summary>Marks the map's edge by poles with a striped barrier between them.</summary>
    private void MarkBorder()
    {
        const float gap = 20, thick = 2;
        var rail = mBook["BorderRail"];
        for (float yaw = 0; yaw < 360; yaw += 90)
        {
            // Half the thickness is added, so the inner face lies exactly on the map's edge.
            var side = new Plot(Heading.Ahead(yaw) * (Side / 2 + thick / 2), new(Side / 2, thick / 2), yaw, 3, Barrier.Fence);
            Fences.Add(side);
            for (float along = gap / 2 - Side / 2; along < Side / 2; along += gap) Put("BorderPole", side.ToWorld(new(along, 0)), yaw, gap: 0);
            // With the border's own half depth, Tiles gives a single row. Rails over water are
            // left out.
            foreach (var at in Tiles(side.Half, rail.Half with { Y = side.Half.Y }).Select(side.ToWorld).Where(at => !IsWet(at)))
                Growth.Add(new Standing(rail, at, yaw, Vector3.One, Color.White));
        }
    }
}
