using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>What a plot does to walkers and bullets.</summary>
internal enum Barrier
{
    None,

    /// <summary>Stops walkers and bullets.</summary>
    Wall,

    /// <summary>Stops walkers, but is too low to stop bullets.</summary>
    Fence,
    Water,

    /// <summary>A thing in the open, with ways round it.</summary>
    Thing,

    /// <summary>Trunks, rocks, barrels: walkers slide along them, so ways need not mind them.</summary>
    Round,

    /// <summary>Things in rooms, by the walls.</summary>
    Furniture,
}

/// <summary>A rectangle on the ground that looks along its yaw.</summary>
internal readonly record struct Plot(Vector2 At, Vector2 Half, float Yaw = 0, float Height = 5, Barrier Barrier = Barrier.None)
{
    private Vector2 Ahead => Heading.Ahead(Yaw);
    private Vector2 Right => Heading.Right(Ahead);

    public Vector2 ToWorld(Vector2 position) => At + Right * position.X + Ahead * position.Y;
    public Vector2 ToLocal(Vector2 position) => new(Vector2.Dot(position - At, Right), Vector2.Dot(position - At, Ahead));
    public Vector2[] Corners => [ToWorld(-Half), ToWorld(new(Half.X, -Half.Y)), ToWorld(Half), ToWorld(new(-Half.X, Half.Y))];

    public Plot Grown(float by) => this with { Half = Half + new Vector2(by) };

    /// <summary>The plot on the map, when the thing that it belongs to stands at a place, turned and sized.</summary>
    public Plot Placed(Vector2 at, float yaw, float size = 1) =>
        new(new Plot(at, default, yaw).ToWorld(At * size), Half * size, Yaw + yaw, Height * size, Barrier);

    /// <summary>The distance to the plot's edge; less than 0 inside.</summary>
    public float Distance(Vector2 position)
    {
        if (Barrier == Barrier.Round) return (position - At).Length() - Half.X;
        var outside = Vector2.Abs(ToLocal(position)) - Half;
        return Vector2.Max(outside, default).Length() + MathF.Min(MathF.Max(outside.X, outside.Y), 0);
    }

    public bool Touches(in Plot other) => !IsApart(this, other) && !IsApart(other, this);

    /// <summary>Whether a line along one of the first plot's sides separates the two.</summary>
    private static bool IsApart(in Plot one, in Plot other)
    {
        var between = Vector2.Abs(one.ToLocal(other.At));
        var turned = Vector2.Abs(new(Vector2.Dot(one.Right, other.Right), Vector2.Dot(one.Right, other.Ahead)));
        return between.X > one.Half.X + turned.X * other.Half.X + turned.Y * other.Half.Y
            || between.Y > one.Half.Y + turned.Y * other.Half.X + turned.X * other.Half.Y;
    }
}
