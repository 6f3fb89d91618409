using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>One bone of a figure, placed relative to the bone above it. That one's index is Above; -1 is the figure itself.</summary>
internal record struct Bone(string Name, int Above, Vector3 Position, Quaternion Rotation, Vector3 Size)
{
    /// <summary>The matrix from its own space into that of the bone above.</summary>
    public readonly Matrix4x4 ToAbove => Matrix4x4.Placing(Position, Rotation, Size);
}
