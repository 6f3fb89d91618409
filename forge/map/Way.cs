using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>A spline through the places of a plan: roads and rivers. It knows the place at each length along it.</summary>
internal sealed class Way
{
    private const float Step = 7;

    private readonly List<float> mLengths = [0];

    public Way(Vector2[] through)
    {
        Points.Add(through[0]);
        for (int i = 0; i + 1 < through.Length; i++)
        {
            Vector2 from = through[i], to = through[i + 1];
            Vector2 before = i > 0 ? through[i - 1] : 2 * from - to, after = i + 2 < through.Length ? through[i + 2] : 2 * to - from;
            int steps = through.Length > 2 ? Math.Max(1, (int)((to - from).Length() / Step)) : 1;
            for (int step = 1; step <= steps; step++) Points.Add(Between(before, from, to, after, (float)step / steps));
        }
        for (int i = 1; i < Points.Count; i++) mLengths.Add(Length + (Points[i] - Points[i - 1]).Length());
    }

    public List<Vector2> Points { get; } = [];
    public float Length => mLengths[^1];

    /// <summary>A point of a Catmull-Rom spline, between the two middle places.</summary>
    private static Vector2 Between(Vector2 before, Vector2 from, Vector2 to, Vector2 after, float share) =>
        0.5f * (2 * from + (to - before) * share + (2 * before - 5 * from + 4 * to - after) * share * share
            + (3 * from - before - 3 * to + after) * share * share * share);

    /// <summary>The place after a length, and the direction there.</summary>
    public (Vector2 Position, Vector2 Ahead) At(float length)
    {
        int found = mLengths.BinarySearch(length), next = Math.Clamp(found < 0 ? ~found : found, 1, Points.Count - 1);
        var ahead = Vector2.Normalize(Points[next] - Points[next - 1]);
        return (Points[next - 1] + ahead * (length - mLengths[next - 1]), ahead);
    }

    public float Distance(Vector2 position) => Points.Min(point => (point - position).Length());

    /// <summary>The plots under a road of this width.</summary>
    public IEnumerable<Plot> Strip(float width)
    {
        for (int i = 1; i < Points.Count; i++)
        {
            var along = Points[i] - Points[i - 1];
            yield return new Plot(Points[i - 1] + along / 2, new(width / 2, along.Length() / 2 + 0.5f), Heading.Yaw(along));
        }
    }
}
