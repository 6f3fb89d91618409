/*
 * Reduces a Surface to a wanted number of triangles by moving one place onto a neighbour, over and
 * over. The constructor merges equal points into places, sums up planes and areas for each and
 * queues the possible pulls by cost. Reduce then takes out the cheapest, and Try drops it, refuses
 * it or carries it out and queues new pulls for the place that stays. At the end Result packs the
 * points still in use.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// Draws a baked surface with fewer triangles: again and again it pulls one place into a neighbour, where that changes the picture least.
internal sealed class Simplifier
{
    private readonly Surface mSurface;

    /// Points at one place differ only in normal and colour.
    private readonly Vector3[] mPlaces;
    private readonly int[] mPlaceOf;
    private readonly List<int>[] mPointsAt, mFacesAt;

    private readonly Planes[] mPlanes;
    /// <summary>
    /// Sums of cross product lengths, each twice the area of a face; they scale what a change of
    /// colour or bend costs.
    /// </summary>
    private readonly float[] mAreas;
    /// <summary>
    /// Goes up when a place takes part in a pull, so that Try can tell pulls that were priced
    /// before that.
    /// </summary>
    private readonly int[] mVersions;
    private readonly PriorityQueue<Pull, double> mPulls = new();

    /// Three points for each face; -1 where it is gone.
    private readonly int[] mCorners;
    private int mCount;

    private readonly record struct Pull(int From, int To, int FromVersion, int ToVersion);

    /// <summary>
    /// Ends with more triangles than wanted if the queue runs empty. One pull can take two faces
    /// away, so 101 triangles with a goal of 100 may become 99.
    /// </summary>
    public static Surface Reduce(Surface surface, int triangles)
    {
        var simplifier = new Simplifier(surface);
        while (simplifier.mCount > triangles && simplifier.mPulls.TryDequeue(out var pull, out _)) simplifier.Try(pull);
        return simplifier.Result();
    }

    private Simplifier(Surface surface)
    {
        mSurface = surface;
        mCorners = [.. surface.Corners];
        mCount = mCorners.Length / 3;
        var known = new Dictionary<Vector3, int>();
        mPlaceOf = new int[surface.Points.Length];
        // Only equal positions share a place. known.Count is read before the new entry goes in, so
        // places are numbered 0, 1, 2 as they first appear.
        for (int point = 0; point < mPlaceOf.Length; point++)
            if (!known.TryGetValue(surface.Points[point], out mPlaceOf[point])) known[surface.Points[point]] = mPlaceOf[point] = known.Count;

        mPlaces = [.. known.OrderBy(place => place.Value).Select(place => place.Key)];
        (mPointsAt, mFacesAt) = (Lists(), Lists());
        (mPlanes, mAreas, mVersions) = (new Planes[mPlaces.Length], new float[mPlaces.Length], new int[mPlaces.Length]);
        for (int point = 0; point < mPlaceOf.Length; point++) mPointsAt[mPlaceOf[point]].Add(point);
        for (int face = 0; face < mCount; face++)
            foreach (int place in PlacesOf(face)) mFacesAt[place].Add(face);
        // Measure looks for faces that share an edge and so needs the full mFacesAt; Offer needs
        // the finished planes and areas.
        for (int face = 0; face < mCount; face++) Measure(face);
        for (int place = 0; place < mPlaces.Length; place++) Offer(place);

        List<int>[] Lists() => [.. mPlaces.Select(_ => new List<int>())];
    }

    /// Each place remembers the planes of its faces, and where the surface ends.
    private void Measure(int face)
    {
        var cross = Cross(face, -1, default);
        float area = cross.Length();
        // A face without area has no normal, and dividing by 0 would spread NaN through the sums.
        if (area == 0) return;
        var places = PlacesOf(face);
        for (int corner = 0; corner < 3; corner++)
        {
            int place = places[corner], next = places[(corner + 1) % 3];
            mAreas[place] += area;
            mPlanes[place] += Planes.Of(cross / area, mPlaces[place], MathF.Sqrt(area));
            // An edge with only one face is a border. A plane along it, upright on the face and
            // with twice the weight, makes it expensive to pull the border inwards.
            if (mFacesAt[place].Count(other => PlacesOf(other).Contains(next)) > 1) continue;
            var end = Planes.Of(Vector3.Normalize(Vector3.Cross(cross, mPlaces[next] - mPlaces[place])), mPlaces[place], 2 * MathF.Sqrt(area));
            mPlanes[place] += end;
            mPlanes[next] += end;
        }
    }

    /// Puts the pulls from and to all neighbours of a place into the queue.
    private void Offer(int place)
    {
        foreach (int neighbour in mFacesAt[place].SelectMany(PlacesOf).Distinct().Where(other => other != place).ToArray())
        {
            mPulls.Enqueue(new Pull(place, neighbour, mVersions[place], mVersions[neighbour]), Cost(place, neighbour));
            mPulls.Enqueue(new Pull(neighbour, place, mVersions[neighbour], mVersions[place]), Cost(neighbour, place));
        }
    }

    /// How much the shape changes, how large a piece gets another colour, and whether it would bend in another way.
    private double Cost(int from, int to)
    {
        float colors = 0;
        foreach (int point in mPointsAt[from]) colors += Vector4.DistanceSquared(mSurface.Colors[point], mSurface.Colors[Twin(point, to)]);
        float bend = Difference(mSurface.Holds[mPointsAt[from][0]], mSurface.Holds[mPointsAt[to][0]]);
        // On a flat piece with one colour and one hold the other terms come to about 0, and the
        // last, tiny one then prefers short pulls.
        return (mPlanes[from] + mPlanes[to]).ErrorAt(mPlaces[to]) + (0.02 * colors / mPointsAt[from].Count + 0.01 * bend * bend) * mAreas[from]
            + 1e-9 * Vector3.DistanceSquared(mPlaces[from], mPlaces[to]);
    }

    /// <summary>
    /// Takes away what both holds share: 0.7 and 0.3 against 0.4 and 0.6 of the same two joints
    /// gives 1 - (0.4 + 0.3) = 0.3.
    /// </summary>
    private static float Difference(Hold one, Hold two) =>
        1 - new[] { one.First, one.Second }.Distinct().OfType<Joint>().Sum(joint => MathF.Min(one.ShareOf(joint), two.ShareOf(joint)));

    /// The point at another place that looks most like this one.
    private int Twin(int point, int place)
    {
        int best = mPointsAt[place][0];
        float least = float.MaxValue;
        foreach (int other in mPointsAt[place])
        {
            float difference = Vector4.DistanceSquared(mSurface.Colors[point], mSurface.Colors[other]) * 8
                + Vector3.DistanceSquared(mSurface.Normals[point], mSurface.Normals[other]);
            if (difference < least) (least, best) = (difference, other);
        }
        return best;
    }

    /// <summary>
    /// All faces are checked before anything changes, so a refused pull leaves the surface as it
    /// was. It is not put back; Offer can queue it again once another pull ends at one of its
    /// places.
    /// </summary>
    private void Try(Pull pull)
    {
        var (from, to) = (pull.From, pull.To);
        if (mVersions[from] != pull.FromVersion || mVersions[to] != pull.ToVersion) return;
        foreach (int face in mFacesAt[from])
        {
            if (PlacesOf(face).Contains(to)) continue;
            var (before, after) = (Cross(face, -1, default), Cross(face, from, mPlaces[to]));
            // 0.2 is the cosine of about 78 degrees, the most that a remaining face may turn.
            if (Vector3.Dot(before, after) < 0.2f * before.Length() * after.Length()) return;      // it would turn over
        }

        foreach (int face in mFacesAt[from])
        {
            if (PlacesOf(face).Contains(to))
            {
                // PlacesOf reads mCorners, so the lists are cleaned before the corners become -1.
                // The list of from is being walked here and must not change; it is cleared after
                // the loop.
                foreach (int place in PlacesOf(face))
                    if (place != from) mFacesAt[place].Remove(face);
                mCorners.AsSpan(face * 3, 3).Fill(-1);
                mCount--;
                continue;
            }
            for (int corner = face * 3; corner < face * 3 + 3; corner++)
                if (mPlaceOf[mCorners[corner]] == from) mCorners[corner] = Twin(mCorners[corner], to);
            mFacesAt[to].Add(face);
        }
        mFacesAt[from].Clear();
        // The planes of from live on in to, so later pulls are still measured against the faces of
        // the start.
        mPlanes[to] += mPlanes[from];
        mAreas[to] += mAreas[from];
        mVersions[from]++;
        mVersions[to]++;
        // Comes after the versions went up, or the new pulls would be out of date at once.
        Offer(to);
    }

    private int[] PlacesOf(int face) => [mPlaceOf[mCorners[face * 3]], mPlaceOf[mCorners[face * 3 + 1]], mPlaceOf[mCorners[face * 3 + 2]]];

    /// Of a face as it is, or as it would be with one of its places moved.
    private Vector3 Cross(int face, int moved, Vector3 target)
    {
        Vector3 At(int corner) => mPlaceOf[mCorners[face * 3 + corner]] is var place && place == moved ? target : mPlaces[place];
        return Vector3.Cross(At(1) - At(0), At(2) - At(0));
    }

    private Surface Result()
    {
        var left = mCorners.Where(point => point >= 0).ToArray();
        var points = left.Distinct().Order().ToArray();
        var index = points.Select((point, i) => (point, i)).ToDictionary();
        return mSurface with
        {
            Points = Array.ConvertAll(points, point => mSurface.Points[point]),
            Normals = Array.ConvertAll(points, point => mSurface.Normals[point]),
            Colors = Array.ConvertAll(points, point => mSurface.Colors[point]),
            Holds = Array.ConvertAll(points, point => mSurface.Holds[point]),
            Corners = Array.ConvertAll(left, point => index[point]),
        };
    }

    /// The sum of many planes. It tells how far a place is from all of them, squared, without knowing them any more.
    private readonly record struct Planes(double XX, double XY, double XZ, double XD, double YY, double YZ, double YD, double ZZ, double ZD,
        double DD)
    {
        public static Planes Of(Vector3 normal, Vector3 place, double weight)
        {
            double x = normal.X, y = normal.Y, z = normal.Z, d = -Vector3.Dot(normal, place);
            return new(x * x * weight, x * y * weight, x * z * weight, x * d * weight, y * y * weight, y * z * weight, y * d * weight,
                z * z * weight, z * d * weight, d * d * weight);
        }

        public static Planes operator +(Planes a, Planes b) =>
            new(a.XX + b.XX, a.XY + b.XY, a.XZ + b.XZ, a.XD + b.XD, a.YY + b.YY, a.YZ + b.YZ, a.YD + b.YD, a.ZZ + b.ZZ, a.ZD + b.ZD, a.DD + b.DD);

        /// <summary>
        /// Sums weight times squared distance. For the plane y = 2 with weight 3, YY is 3, YD is -6
        /// and DD is 12; at y = 5 that gives 5 * (15 - 12) + 12 = 27, which is 3 * 3 * 3.
        /// </summary>
        public double ErrorAt(Vector3 p) =>
            p.X * (XX * p.X + 2 * (XY * p.Y + XZ * p.Z + XD)) + p.Y * (YY * p.Y + 2 * (YZ * p.Z + YD)) + p.Z * (ZZ * p.Z + 2 * ZD) + DD;
    }
}
