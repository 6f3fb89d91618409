/*
 * Prepares flat outlines for building shapes. Anticlockwise brings the points into one direction
 * of turning, and both Inset and Triangles count on that: one finds the inner side by it, the
 * other tells ears from hollows by the sign of an area.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Flat outlines: their inner rim, and the triangles that fill them.</summary>
internal static class Outline
{
    public static Vector2[] Anticlockwise(ReadOnlySpan<(float X, float Y)> outline)
    {
        // The sum is twice the area with a sign. The square (0,0), (0,1), (1,1), (1,0) gives -2
        // and is reversed.
        var points = new Vector2[outline.Length];
        float area = 0;
        for (int i = 0; i < points.Length; i++)
        {
            var from = outline[i];
            var to = outline[(i + 1) % points.Length];
            area += from.X * to.Y - to.X * from.Y;
            points[i] = new Vector2(from.X, from.Y);
        }
        if (area < 0) Array.Reverse(points);
        return points;
    }

    public static Vector2[] Inset(Vector2[] outline, float distance)
    {
        var inner = new Vector2[outline.Length];
        for (int i = 0; i < inner.Length; i++)
        {
            var before = Vector2.Normalize(outline[i] - outline[(i + inner.Length - 1) % inner.Length]);
            var after = Vector2.Normalize(outline[(i + 1) % inner.Length] - outline[i]);
            // Adds the left-hand normals of both edges. At a square corner this is (1, 1) with a
            // squared length of 2, so the point moves by distance along both axes. Neighbouring
            // points must differ, or Normalize has no direction to give.
            var inwards = new Vector2(-before.Y - after.Y, before.X + after.X);
            // The limit keeps sharp corners from running far away.
            inner[i] = outline[i] + inwards * (2 * distance / MathF.Max(inwards.LengthSquared(), 0.5f));
        }
        return inner;
    }

    /// <summary>Cuts an outline into triangles by ear clipping; the fattest ear goes first.</summary>
    public static IEnumerable<(int, int, int)> Triangles(Vector2[] outline)
    {
        var left = Enumerable.Range(0, outline.Length).ToList();
        while (left.Count > 2)
        {
            int best = -1;
            float fullest = float.MinValue;
            for (int i = 0; i < left.Count; i++)
            {
                int a = left[(i + left.Count - 1) % left.Count], b = left[i], c = left[(i + 1) % left.Count];
                float area = Area(outline[a], outline[b], outline[c]);
                // An ear must turn left and hold no other remaining point, not even on its rim.
                if (area <= 0 || left.Exists(other =>
                    other != a && other != b && other != c && IsInside(outline[other], outline[a], outline[b], outline[c]))) continue;
                float fullness = area / (Vector2.DistanceSquared(outline[a], outline[c]) + 1e-9f);
                if (fullness > fullest) (fullest, best) = (fullness, i);
            }
            if (best >= 0) yield return (left[(best + left.Count - 1) % left.Count], left[best], left[(best + 1) % left.Count]);
            // One point goes in each round, so the loop ends even when no ear is found.
            left.RemoveAt(Math.Max(best, 0));      // none: the rest lies in one line
        }
    }

    private static float Area(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
    private static bool IsInside(Vector2 point, Vector2 a, Vector2 b, Vector2 c) =>
        Area(a, b, point) >= 0 && Area(b, c, point) >= 0 && Area(c, a, point) >= 0;
}
