using System.Numerics;

namespace Vorrelund.Engine;

/// A sprite, the skin of a mesh, or what a camera draws into.
public sealed class Picture(int width, int height)
{
    public Vector2 Size { get; } = new(width, height);

    internal static Picture Read(byte[] file) => new(file.Length, 1);
}
