using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vorrelund.Engine;

/// <summary>The local transforms of the animated nodes. Most only rotate, so positions and scales are kept for the few others alone.</summary>
internal sealed class Pose(int rotations, int positions, int scales)
{
    public readonly Quaternion[] Rotations = new Quaternion[rotations];
    public readonly Vector3[] Positions = new Vector3[positions];
    public readonly Vector3[] Scales = new Vector3[scales];

    /// <summary>Blends two poses: a share of 0 gives the first, 1 the second.</summary>
    public void Mix(Pose from, Pose to, float share)
    {
        for (int i = 0; i < Rotations.Length; i++) Rotations[i] = Mix(from.Rotations[i], to.Rotations[i], share);
        for (int i = 0; i < Positions.Length; i++) Positions[i] = Vector3.Lerp(from.Positions[i], to.Positions[i], share);
        for (int i = 0; i < Scales.Length; i++) Scales[i] = Vector3.Lerp(from.Scales[i], to.Scales[i], share);
    }

    /// <summary>A normalised lerp: as good as a slerp for neighbouring rotations, and much faster.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Quaternion Mix(Quaternion from, Quaternion to, float share)
    {
        var (a, b) = (Unsafe.BitCast<Quaternion, Vector4>(from), Unsafe.BitCast<Quaternion, Vector4>(to));
        if (Vector4.Dot(a, b) < 0) b = -b;
        a += (b - a) * share;
        return Unsafe.BitCast<Vector4, Quaternion>(a / a.Length());
    }
}
