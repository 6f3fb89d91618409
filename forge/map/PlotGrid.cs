using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Plots by place, to find those near a place quickly.</summary>
internal sealed class PlotGrid
{
    private const float Side = 20;

    private readonly Dictionary<(int, int), List<Plot>> mSquares = [];

    public PlotGrid(params IEnumerable<Plot> plots) => AddRange(plots);

    public void Add(in Plot plot)
    {
        foreach (var square in Squares(plot.At, plot.Half.Length()))
        {
            if (!mSquares.TryGetValue(square, out var plots)) mSquares[square] = plots = [];
            plots.Add(plot);
        }
    }

    public void AddRange(IEnumerable<Plot> plots)
    {
        foreach (var plot in plots) Add(plot);
    }

    public bool IsFree(Vector2 at, float radius) => IsFree(new Plot(at, new(radius)));
    public bool IsFree(Plot plot)
    {
        foreach (var other in Near(plot.At, plot.Half.Length()))
            if (other.Touches(plot)) return false;
        return true;
    }

    /// <summary>The plots near a place. One that lies in several squares comes once for each.</summary>
    public IEnumerable<Plot> Near(Vector2 at, float radius)
    {
        foreach (var square in Squares(at, radius))
        {
            if (!mSquares.TryGetValue(square, out var plots)) continue;
            foreach (var plot in plots) yield return plot;
        }
    }

    private static IEnumerable<(int, int)> Squares(Vector2 at, float radius)
    {
        for (int x = Square(at.X - radius); x <= Square(at.X + radius); x++)
            for (int z = Square(at.Y - radius); z <= Square(at.Y + radius); z++) yield return (x, z);

        static int Square(float along) => (int)MathF.Floor(along / Side);
    }
}
