using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vorrelund.Engine;

/// The local transforms of the animated nodes. Most only rotate, so positions and scales are kept for the few others alone.
internal sealed class Pose(int turns, int places, int sizes)
{
    public readonly Quaternion[] Turns = new Quaternion[turns];
    public readonly Vector3[] Places = new Vector3[places];
    public readonly Vector3[] Sizes = new Vector3[sizes];

    /// Blends two poses: a share of 0 gives the first, 1 the second.
    public void Mix(Pose from, Pose to, float share)
    {
        for (int i = 0; i < Turns.Length; i++) Turns[i] = Mix(from.Turns[i], to.Turns[i], share);
        for (int i = 0; i < Places.Length; i++) Places[i] = Vector3.Lerp(from.Places[i], to.Places[i], share);
        for (int i = 0; i < Sizes.Length; i++) Sizes[i] = Vector3.Lerp(from.Sizes[i], to.Sizes[i], share);
    }

    /// A normalised lerp: as good as a slerp for neighbouring rotations, and much faster.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Quaternion Mix(Quaternion from, Quaternion to, float share)
    {
        var (a, b) = (Unsafe.BitCast<Quaternion, Vector4>(from), Unsafe.BitCast<Quaternion, Vector4>(to));
        if (Vector4.Dot(a, b) < 0) b = -b;
        a += (b - a) * share;
        return Unsafe.BitCast<Vector4, Quaternion>(a / a.Length());
    }
}
