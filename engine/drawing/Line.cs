using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>A line in the world or in a window. Its points are relative to its node, in a window to the node's pivot.</summary>
public sealed class Line : SpriteSource
{
    private Vector3[] mPoints = [];
    private float mWidth = 1;

    public Vector3[] Points { get => mPoints; set => Set(ref mPoints, value); }
    public float Width { get => mWidth; set => Set(ref mWidth, value); }

    /// <summary>A line in the world begins as a point.</summary>
    internal bool Tapered { get; set; }

    internal override void OnStarted()
    {
        if (!Node.IsWidget) JoinScenery();
    }

    internal override Component Copy() => Same<Line>();

    internal override void Paint(Brush brush) => brush.Path(mPoints, Node.Pivot, mWidth, Color);

    internal override void AddTo(Sprites sprites)
    {
        var world = Node.World;
        var color = Color.Fade(Node.OpacityInScene);
        for (int i = 1; i < mPoints.Length; i++)
            sprites.Band(End(i - 1), End(i), Sprites.Flat, SpriteShape.Plain);

        BandEnd End(int i) => new(Vector3.Transform(mPoints[i], world), Tapered && i == 0 ? 0 : mWidth, color);
    }
}
