/*
 * Boxes along the axes of space, given by two opposite corners, with what is needed to join them
 * and to bound them again after a transform.
 */
using System.Numerics;

namespace Vorrelund.Engine;

public record struct Box(Vector3 Min, Vector3 Max)
{
    public readonly Vector3 Center => (Min + Max) / 2;
    public readonly Vector3 Size => Max - Min;

    internal readonly Box Around(Box other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The upright box around this one after it was moved and rotated.</summary>
    internal readonly Box Moved(in Matrix4x4 matrix)
    {
        var center = Vector3.Transform(Center, matrix);
        var half = Size / 2;
        // Absolute values find the farthest corner along each axis without trying all eight: a
        // half size of 0.5 turned by 45 degrees reaches 0.35 + 0.35 = 0.7.
        var reach = new Vector3(
            MathF.Abs(matrix.M11) * half.X + MathF.Abs(matrix.M21) * half.Y + MathF.Abs(matrix.M31) * half.Z,
            MathF.Abs(matrix.M12) * half.X + MathF.Abs(matrix.M22) * half.Y + MathF.Abs(matrix.M32) * half.Z,
            MathF.Abs(matrix.M13) * half.X + MathF.Abs(matrix.M23) * half.Y + MathF.Abs(matrix.M33) * half.Z);
        return new Box(center - reach, center + reach);
    }
}
