namespace Vorrelund.Server;

internal record struct Circle(Vector2 Center, float Radius)
{
    public readonly bool Contains(Vector2 point) => (point - Center).Length() <= Radius;

    /// <summary>The distance of a point from the circle's edge.</summary>
    public readonly float DistanceFrom(Vector2 point) => (point - Center).Length() - Radius;

    /// <summary>A place well inside the circle, on the side of that point.</summary>
    public readonly Vector2 PointTowards(Vector2 point) => Center + (point - Center).Normalized * Radius * 0.6f;

    /// <summary>How far a ray goes until it is inside, 0 if it starts there; null if it passes by.</summary>
    public readonly float? Enter(Vector2 from, Vector2 direction)
    {
        var way = Center - from;
        float along = Vector2.Dot(way, direction), depth = Radius * Radius - (way.LengthSquared() - along * along);
        return depth < 0 || along < 0 ? null : Math.Max(0, along - MathF.Sqrt(depth));
    }
}
