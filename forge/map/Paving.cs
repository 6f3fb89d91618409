using System.Numerics;
using Clipper2Lib;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>
/// Paved roads and squares. The ground's picture is too coarse for their edges and stones, so they lie on it in thin layers.
/// The layers show that picture too, which brings light and shade, and darken it to their own colours.
/// </summary>
internal sealed class Paving
{
    /// <summary>The colour of the ground's picture under the pavement.</summary>
    public const uint Bed = 0xFFE0D4BC;

    /// <summary>The width of a kerb.</summary>
    private const float Kerb = 0.6f;

    /// <summary>The length and width of a piece of pavement. The game draws only the pieces in view.</summary>
    private const float Side = 64;

    private const string KerbColour = "E2E0DC", Square = "D0CBC0", Quay = "B2AEA8", Slab = "C8C4BC";
    private const string Asphalt = "7C8089", Cobbles = "9C9996", Stone = "BBB7B1", Paint = "FFFFFF";

    /// <summary>The layers from below. They are so thin that people and their shadows still cover them.</summary>
    private enum Layer { Quay, Slabs, Kerb, Surface, Stones, Asphalt, Lines }
    private const float Thickness = 0.003f;

    private readonly MapLayout mMap;
    private readonly PlanLine[] mRoads;
    private readonly SortedDictionary<(int, int), Shape[]> mPieces = [];

    private Paving(MapLayout map)
    {
        mMap = map;
        mRoads = [.. map.Roads.Where(road => !road.Is("dirt"))];
    }

    public static Shape[] Pieces(MapLayout map) => new Paving(map).Make();

    private Shape[] Make()
    {
        var squares = Area.Of(mMap.Squares);
        Lay(Area.Join(Surface(mRoads, 0.1f), Area.Grow(squares, Kerb)), KerbColour, Layer.Kerb);
        Lay(squares, Square, Layer.Surface);
        Lay([.. mMap.All("quay").Select(quay => Area.Path(quay.Points))], Quay, Layer.Quay);
        Lay(Surface(mRoads.Where(road => !road.Is("asphalt")), -Kerb), Cobbles, Layer.Surface);
        Lay(Surface(mRoads.Where(road => road.Is("asphalt")), -Kerb), Asphalt, Layer.Asphalt);
        foreach (var road in mRoads)
            if (road.Is("asphalt")) AddLine(road);
            else AddStones(road);
        foreach (var quay in mMap.All("quay")) AddSlabs(quay);
        // The uppermost layer comes first, so nothing is painted twice.
        return [.. mPieces.Values.Select(layers => new Shape().Add([.. layers.Reverse()]).Tint(0).Material("Ground"))];
    }

    private void Lay(PathsD area, string colour, Layer layer)
    {
        if (area.Count == 0) return;
        area = Area.Cut(area, mMap.Sea);
        int reach = (int)MathF.Ceiling(mMap.Side / 2 / Side);
        for (int x = -reach; x < reach; x++)
            for (int z = -reach; z < reach; z++)
            {
                var piece = Area.Of([new Plot(new Vector2(x + 0.5f, z + 0.5f) * Side, new(Side / 2))]);
                var (points, corners) = Area.Triangles(Area.Keep(area, piece));
                for (int i = 0; i < corners.Length; i += 3)
                    Add((x, z), colour, layer, points[corners[i]], points[corners[i + 1]], points[corners[i + 2]]);
            }
    }

    private void Add((int, int) piece, string colour, Layer layer, params ReadOnlySpan<Vector2> outline)
    {
        if (!mPieces.TryGetValue(piece, out var layers))
            mPieces[piece] = layers = [.. Enum.GetValues<Layer>().Select(_ => new Shape())];
        var corners = new Vector3[outline.Length];
        for (int i = 0; i < corners.Length; i++) corners[i] = new Vector3(outline[i].X, ((int)layer + 1) * Thickness, outline[i].Y);
        layers[(int)layer].Add(Shape.Plate(Vector3.UnitY, corners).Paint(colour));
    }

    private void AddSlab(Vector2 at, Vector2 ahead, float half, float halfAcross, string colour, Layer layer)
    {
        if (mMap.Decks.Exists(deck => deck.Distance(at) < half)) return;
        Vector2 along = ahead * half, across = Heading.Right(ahead) * halfAcross;
        var piece = ((int)MathF.Floor(at.X / Side), (int)MathF.Floor(at.Y / Side));
        Add(piece, colour, layer, at - along - across, at + along - across, at + along + across, at - along + across);
    }

    private void AddLine(PlanLine road)
    {
        for (float along = 4; along < road.Way.Length - 2; along += 9)
        {
            var (at, ahead) = road.Way.At(along);
            if (!mRoads.Any(other => other != road && IsOn(other, at, 3))) AddSlab(at, ahead, 2, 0.2f, Paint, Layer.Lines);
        }
    }

    private void AddSlabs(PlanLine quay)
    {
        var ahead = Vector2.Normalize(quay.Points[1] - quay.At);
        for (int row = -60; row < 60; row++)
            for (int column = -60; column < 60; column++)
            {
                var at = quay.Middle + ahead * (column + (row & 1) * 0.5f) * 3.4f + Heading.Right(ahead) * row * 2;
                if (Noise.At(at / 5) > 0.54f && quay.Holds(at) && Area.Distance([Area.Path(quay.Points)], at) > 2)
                    AddSlab(at, ahead, 1.6f, 0.9f, Slab, Layer.Slabs);
            }
    }

    /// <summary>Adds only the lighter stones, in patches: enough to look like a pavement.</summary>
    private void AddStones(PlanLine road)
    {
        var before = mRoads.TakeWhile(other => other != road).ToArray();
        float half = road.Width / 2 - Kerb - 0.65f;
        int rows = (int)(half / 0.6f);
        for (float along = 1; along < road.Way.Length; along += 1.9f)
            for (int column = -rows; column <= rows; column++)
            {
                var (middle, ahead) = road.Way.At(along + (column & 1) * 0.95f);
                var at = middle + Heading.Right(ahead) * column * half / rows;
                bool isFree = !mMap.Squares.Exists(square => square.Distance(at) < 1) && !before.Any(other => IsOn(other, at, 0));
                if (isFree && Noise.At(at / 3) > 0.55f)
                    AddSlab(at, ahead, 0.8f, half / rows * 0.42f, Stone, Layer.Stones);
            }
    }

    private static PathsD Surface(IEnumerable<PlanLine> roads, float wider)
    {
        var all = new PathsD();
        foreach (var road in roads)
            all = Area.Join(all, Clipper.InflatePaths([Area.Path(road.Way.Points)], road.Width / 2 + wider, JoinType.Round, EndType.Round, 2,
                Area.Digits, 0.1));
        return all;
    }

    private static bool IsOn(PlanLine road, Vector2 position, float beside)
    {
        var points = road.Way.Points;
        for (int i = 1; i < points.Count; i++)
            if (Area.Distance(points[i - 1], points[i], position) < road.Width / 2 + beside) return true;
        return false;
    }
}
