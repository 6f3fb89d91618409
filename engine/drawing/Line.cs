using System.Numerics;

namespace Vorrelund.Engine;

/// In the world or in a window, relative to its node; in a window that is its pivot.
public sealed class Line : Drawable
{
    private Vector3[] mPoints = [];
    private float mWidth = 1;

    public Vector3[] Points { get => mPoints; set => Set(ref mPoints, value); }
    public float Width { get => mWidth; set => Set(ref mWidth, value); }

    internal override void Paint(Brush brush) => brush.Path(mPoints, Node.Pivot, mWidth, Color);

    internal override Component Copy() => Same<Line>();
}
