using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>
/// Makes levels of detail by edge collapses with quadric errors. Each step pulls one point onto a neighbour;
/// the cost of a step is how far the planes that met in the point are left behind.
/// </summary>
internal sealed class MeshReducer
{
    private const float SeamWeight = 3, SeamDifference = 0.05f;

    /// <summary>The farthest that a point may be from what replaces it, as a share of the mesh's size. With more, thin boards vanish.</summary>
    private const float Farthest = 0.03f;

    private readonly MeshData mData;

    /// <summary>Points of the mesh that stand at one place are one spot.</summary>
    private readonly int[] mSpotOf;
    private readonly List<int> mPointOf = [];
    private readonly List<Quadric> mQuadrics = [];
    private readonly List<List<int>> mFacesAt = [];
    private readonly List<int> mChanges = [];

    /// <summary>Three spots for each face; the first is -1 once the face is gone. Normals and colours stay those of the original vertex.</summary>
    private readonly int[] mSpots;
    private readonly PriorityQueue<(int From, int To, int Changes), float> mSteps = new();
    private readonly float mFarthest;
    private int mLeft;

    private MeshReducer(MeshData data)
    {
        mData = data;
        mSpotOf = new int[data.Positions.Length];
        var known = new Dictionary<Vector3, int>();
        for (int i = 0; i < mSpotOf.Length; i++)
        {
            if (!known.TryGetValue(data.Positions[i], out int spot))
            {
                known[data.Positions[i]] = spot = mPointOf.Count;
                mPointOf.Add(i);
                mQuadrics.Add(default);
                mFacesAt.Add([]);
                mChanges.Add(0);
            }
            mSpotOf[i] = spot;
        }
        mSpots = [.. data.Triangles.Select(point => mSpotOf[point])];
        mLeft = mSpots.Length / 3;
        mFarthest = data.Bounds.Size.Length() * Farthest;
    }

    public static MeshData Reduce(MeshData data, float share)
    {
        var reducer = new MeshReducer(data);
        reducer.Weigh();
        reducer.Pull((int)(reducer.mLeft * share));
        return reducer.Result();
    }

    private Vector3 At(int spot) => mData.Positions[mPointOf[spot]];

    // ---------- costs

    /// <summary>The sum of squared distances to many planes, as a symmetric matrix.</summary>
    private record struct Quadric(float XX, float XY, float XZ, float XW, float YY, float YZ, float YW, float ZZ, float ZW, float WW)
    {
        public static Quadric Plane(Vector3 normal, Vector3 point, float weight)
        {
            var (x, y, z) = (normal.X, normal.Y, normal.Z);
            float w = -Vector3.Dot(normal, point);
            return new Quadric(x * x, x * y, x * z, x * w, y * y, y * z, y * w, z * z, z * w, w * w) * weight;
        }

        public static Quadric operator *(Quadric a, float b)
            => new(a.XX * b, a.XY * b, a.XZ * b, a.XW * b, a.YY * b, a.YZ * b, a.YW * b, a.ZZ * b, a.ZW * b, a.WW * b);

        public static Quadric operator +(Quadric a, Quadric b)
            => new(a.XX + b.XX, a.XY + b.XY, a.XZ + b.XZ, a.XW + b.XW, a.YY + b.YY, a.YZ + b.YZ, a.YW + b.YW, a.ZZ + b.ZZ, a.ZW + b.ZW, a.WW + b.WW);

        public readonly float Of(Vector3 p) => XX * p.X * p.X + YY * p.Y * p.Y + ZZ * p.Z * p.Z + WW
            + 2 * (XY * p.X * p.Y + XZ * p.X * p.Z + YZ * p.Y * p.Z + XW * p.X + YW * p.Y + ZW * p.Z);
    }

    private void Weigh()
    {
        var edges = new Dictionary<(int, int), int>();
        for (int face = 0; face < mLeft; face++)
        {
            // Faces weigh by length, not by area: the thin sides of a board hold it as wide as it is.
            var a = At(mSpots[face * 3]);
            var b = At(mSpots[face * 3 + 1]);
            var c = At(mSpots[face * 3 + 2]);
            float length = MathF.Max(Vector3.DistanceSquared(a, b), MathF.Max(Vector3.DistanceSquared(b, c), Vector3.DistanceSquared(c, a)));
            var plane = Quadric.Plane(Cross(face).Normalized, a, length);
            for (int corner = 0; corner < 3; corner++)
            {
                int from = mSpots[face * 3 + corner], to = mSpots[face * 3 + (corner + 1) % 3];
                mQuadrics[from] += plane;
                mFacesAt[from].Add(face);
                // Edges that only one face has, and borders between colours, hold their place by a plane that stands on the face.
                if (edges.Remove((to, from), out int other) && SameColor(face, other, from)) continue;
                edges[(from, to)] = face;
            }
        }
        foreach (var ((from, to), face) in edges)
        {
            var edge = At(to) - At(from);
            var seam = Quadric.Plane(Vector3.Cross(edge, Cross(face)).Normalized, At(from), edge.LengthSquared() * SeamWeight);
            mQuadrics[from] += seam;
            mQuadrics[to] += seam;
        }
        for (int i = 0; i < mSpots.Length; i++) Offer(mSpots[i], mSpots[i / 3 * 3 + (i + 1) % 3]);
    }

    private bool SameColor(int a, int b, int spot) => Vector4.DistanceSquared(ColorAt(a, spot), ColorAt(b, spot)) < SeamDifference * SeamDifference;

    private Vector4 ColorAt(int face, int spot)
    {
        int corner = Array.IndexOf(mSpots, spot, face * 3, 3);
        return mData.Colors[mData.Triangles[corner]];
    }

    private Vector3 Cross(int face)
    {
        var a = At(mSpots[face * 3]);
        return Vector3.Cross(At(mSpots[face * 3 + 1]) - a, At(mSpots[face * 3 + 2]) - a);
    }

    /// <summary>Either point may be pulled onto the other: the cheaper way counts.</summary>
    private void Offer(int a, int b)
    {
        var quadric = mQuadrics[a] + mQuadrics[b];
        float toA = quadric.Of(At(a)), toB = quadric.Of(At(b));
        int changes = mChanges[a] + mChanges[b];
        mSteps.Enqueue(toA < toB ? (b, a, changes) : (a, b, changes), MathF.Min(toA, toB));
    }

    // ---------- steps

    private void Pull(int target)
    {
        while (mLeft > target && mSteps.TryDequeue(out var step, out _))
        {
            // An offer from before one of the two changed is no longer true.
            if (step.Changes != mChanges[step.From] + mChanges[step.To] || !MayPull(step.From, step.To)) continue;
            foreach (int face in mFacesAt[step.From])
            {
                if (mSpots[face * 3] < 0) continue;
                var corners = mSpots.AsSpan(face * 3, 3);
                if (corners.Contains(step.To))
                {
                    corners[0] = -1;
                    mLeft--;
                    continue;
                }
                corners[corners.IndexOf(step.From)] = step.To;
                mFacesAt[step.To].Add(face);
            }
            mFacesAt[step.From].Clear();
            mQuadrics[step.To] += mQuadrics[step.From];
            mChanges[step.To]++;
            mChanges[step.From] = int.MinValue / 2;
            mFacesAt[step.To].RemoveAll(face => mSpots[face * 3] < 0);
            foreach (int face in mFacesAt[step.To])
                for (int corner = 0; corner < 3; corner++)
                    if (mSpots[face * 3 + corner] != step.To) Offer(step.To, mSpots[face * 3 + corner]);
        }
    }

    /// <summary>No face may turn over, and where the point was there must still be something.</summary>
    private bool MayPull(int from, int to)
    {
        var gone = At(from);
        float distance = Vector3.Distance(gone, At(to));
        foreach (int face in mFacesAt[from])
        {
            var corners = mSpots.AsSpan(face * 3, 3);
            if (corners[0] < 0 || corners.Contains(to)) continue;
            int corner = corners.IndexOf(from);
            var before = Cross(face);
            corners[corner] = to;
            var after = Cross(face);
            distance = MathF.Min(distance, Distance(gone, face, after.Normalized));
            corners[corner] = from;
            if (Vector3.Dot(before, after) <= 0.2f * before.Length() * after.Length()) return false;
        }
        return distance <= mFarthest;
    }

    private float Distance(Vector3 point, int face, Vector3 normal)
    {
        float nearest = float.MaxValue;
        bool inside = true;
        for (int corner = 0; corner < 3; corner++)
        {
            Vector3 a = At(mSpots[face * 3 + corner]), edge = At(mSpots[face * 3 + (corner + 1) % 3]) - a;
            float along = Math.Clamp(Vector3.Dot(point - a, edge) / edge.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector3.Distance(point, a + edge * along));
            inside &= Vector3.Dot(Vector3.Cross(edge, point - a), normal) >= 0;
        }
        return inside ? MathF.Abs(Vector3.Dot(point - At(mSpots[face * 3]), normal)) : nearest;
    }

    // ---------- what is left

    private MeshData Result()
    {
        var indexOf = new Dictionary<(int Point, int Spot), ushort>();
        var triangles = new List<ushort>(mLeft * 3);
        for (int i = 0; i < mSpots.Length; i++)
        {
            if (mSpots[i / 3 * 3] < 0) continue;
            var corner = ((int)mData.Triangles[i], mSpots[i]);
            if (!indexOf.TryGetValue(corner, out ushort index)) indexOf[corner] = index = (ushort)indexOf.Count;
            triangles.Add(index);
        }
        var corners = indexOf.Keys.ToArray();
        return new MeshData
        {
            Positions = [.. corners.Select(corner => At(corner.Spot))],
            Normals = [.. corners.Select(corner => mData.Normals[corner.Point])],
            Colors = [.. corners.Select(corner => mData.Colors[corner.Point])],
            TextureCoordinates = mData.TextureCoordinates == null ? null : [.. corners.Select(corner => mData.TextureCoordinates[corner.Point])],
            Triangles = [.. triangles],
            Joints = Bones(mData.Joints),
            Weights = Bones(mData.Weights),
            Rig = mData.Rig,
            Bounds = mData.Bounds,
        };

        byte[]? Bones(byte[]? all) => all == null ? null : [.. corners.SelectMany(corner => all.Skip(mPointOf[corner.Spot] * 4).Take(4))];
    }
}
