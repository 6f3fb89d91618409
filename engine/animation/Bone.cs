using System.Numerics;

namespace Vorrelund.Engine;

/// One bone of a figure, placed relative to the bone above it. That one's index is Above; -1 is the figure itself.
internal record struct Bone(string Name, int Above, Vector3 Position, Quaternion Rotation, Vector3 Size)
{
    /// The matrix from its own space into that of the bone above.
    public readonly Matrix4x4 ToAbove => Matrix4x4.Placing(Position, Rotation, Size);
}
