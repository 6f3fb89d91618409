using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Ambient occlusion: how much of the sky a point of a model sees. Holds the model's triangles in a tree of bounding boxes.</summary>
internal sealed class Occlusion
{
    private const int Rays = 64;

    /// <summary>Directions around +z, closer together where they count more.</summary>
    private static readonly Vector3[] sRays = [.. Enumerable.Range(0, Rays).Select(i =>
    {
        float radius = MathF.Sqrt((i + 0.5f) / Rays);
        var (sine, cosine) = MathF.SinCos(i * 2.39996323f);
        return new Vector3(radius * cosine, radius * sine, MathF.Sqrt(1 - radius * radius));
    })];

    private readonly Triangle[] mTriangles;
    private readonly List<Branch> mBranches = [];

    private readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C)
    {
        public float Along(int axis) => A[axis] + B[axis] + C[axis];
    }

    /// <summary>A node of the tree. Its first half follows at once, the second one begins at Other; -1 marks a leaf.</summary>
    private readonly record struct Branch(Vector3 Min, Vector3 Max, int From, int To, int Other);

    /// <summary>The corners come in threes, one triangle each.</summary>
    public Occlusion(IEnumerable<Vector3> corners)
    {
        mTriangles = [.. corners.Chunk(3).Select(points => new Triangle(points[0], points[1], points[2]))];
        if (mTriangles.Length > 0) Grow(0, mTriangles.Length);
    }

    /// <summary>
    /// How much sky a point sees: 1 in the open, 0 when closed in, null inside another part. Things beyond the reach don't count.
    /// </summary>
    public float? Seen(Vector3 point, Vector3 normal, Vector3 faceNormal, float reach, bool standsOnGround)
    {
        var towards = Shape.Between(Vector3.UnitZ, normal);
        point += faceNormal * 0.012f;
        float open = 0;
        int rays = 0, inside = 0;
        foreach (var ray in sRays)
        {
            var direction = Vector3.Transform(ray, towards);
            if (Vector3.Dot(direction, faceNormal) < 0.05f) continue;      // a smoothed normal leans over its face
            rays++;
            float distance = Cast(point, direction, reach, out bool fromInside);
            if (fromInside) inside++;
            if (standsOnGround && direction.Y < 0) distance = MathF.Min(distance, MathF.Max(point.Y, 0) / -direction.Y + 0.15f);
            open += distance >= reach ? 1 : 0.85f * distance / reach;
        }
        return inside * 3 > rays ? null : open / Math.Max(1, rays);
    }

    /// <summary>Whether a point of a face lies inside another part. A few rays are enough to tell.</summary>
    public bool Hides(Vector3 point, Vector3 faceNormal, float reach)
    {
        var towards = Shape.Between(Vector3.UnitZ, faceNormal);
        int inside = 0;
        for (int i = 0; i < Rays; i += Rays / 8)
        {
            Cast(point + faceNormal * 0.012f, Vector3.Transform(sRays[i], towards), reach, out bool fromInside);
            if (fromInside) inside++;
        }
        return inside > 2;
    }

    private void Grow(int from, int to)
    {
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (var triangle in mTriangles.AsSpan(from..to))
        {
            min = Vector3.Min(min, Vector3.Min(triangle.A, Vector3.Min(triangle.B, triangle.C)));
            max = Vector3.Max(max, Vector3.Max(triangle.A, Vector3.Max(triangle.B, triangle.C)));
        }
        int own = mBranches.Count;
        mBranches.Add(new Branch(min, max, from, to, -1));
        if (to - from <= 4) return;

        var size = max - min;
        int axis = 2;
        if (size.X > size.Y && size.X > size.Z) axis = 0;
        else if (size.Y > size.Z) axis = 1;
        mTriangles.AsSpan(from..to).Sort((one, two) => one.Along(axis).CompareTo(two.Along(axis)));
        int middle = (from + to) / 2;
        Grow(from, middle);
        int other = mBranches.Count;
        Grow(middle, to);
        mBranches[own] = mBranches[own] with { Other = other };
    }

    private float Cast(Vector3 from, Vector3 direction, float nearest, out bool fromInside)
    {
        fromInside = false;
        var inverse = Vector3.One / direction;
        Span<int> waiting = stackalloc int[64];
        int count = 0;
        if (mTriangles.Length > 0) waiting[count++] = 0;
        while (count > 0)
        {
            int at = waiting[--count];
            var branch = mBranches[at];
            Vector3 one = (branch.Min - from) * inverse, two = (branch.Max - from) * inverse;
            Vector3 enter = Vector3.Min(one, two), leave = Vector3.Max(one, two);
            if (MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0)) > MathF.Min(MathF.Min(leave.X, leave.Y),
                MathF.Min(leave.Z, nearest))) continue;
            if (branch.Other >= 0)
            {
                waiting[count++] = branch.Other;
                waiting[count++] = at + 1;
                continue;
            }
            foreach (var (a, b, c) in mTriangles.AsSpan(branch.From..branch.To))
            {
                Vector3 u = b - a, v = c - a, across = Vector3.Cross(direction, v);
                float slope = Vector3.Dot(u, across);
                if (MathF.Abs(slope) < 1e-9f) continue;
                var start = from - a;
                float x = Vector3.Dot(start, across) / slope;
                if (x is < 0 or > 1) continue;
                var side = Vector3.Cross(start, u);
                float y = Vector3.Dot(direction, side) / slope;
                if (y < 0 || x + y > 1) continue;
                float distance = Vector3.Dot(v, side) / slope;
                if (distance <= 1e-4f || distance >= nearest) continue;
                nearest = distance;
                fromInside = slope < 0;
            }
        }
        return nearest;
    }
}
