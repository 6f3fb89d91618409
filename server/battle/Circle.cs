namespace Vorrelund.Server;

internal record struct Circle(Vector2 Center, float Radius)
{
    public readonly bool Contains(Vector2 point) => (point - Center).Length() <= Radius;

    /// From its edge.
    public readonly float DistanceFrom(Vector2 point) => (point - Center).Length() - Radius;

    /// Well inside, on the side of that point.
    public readonly Vector2 PointTowards(Vector2 point) => Center + (point - Center).Normalized * Radius * 0.6f;
}
