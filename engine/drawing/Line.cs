using System.Numerics;

namespace Vorrelund.Engine;

/// In the world or in a window, relative to its node.
public sealed class Line : Drawable
{
    public Vector3[] Points { get; set; } = [];
    public float Width { get; set; } = 1;
}
