using System.Numerics;

namespace Vorrelund.Engine;

/// Shadows reach as far as it sees.
public sealed class Camera : Component
{
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;
    public uint Layers { get; set; } = uint.MaxValue;

    /// The highest draws last.
    public int Order { get; set; }

    /// What it sees is blurred; a camera that draws after it stays sharp.
    public bool Blurred { get; set; }

    /// Null: over the picture so far.
    public Color? Background { get; set; }

    /// Null: into the window.
    public Picture? Target { get; set; }

    public Vector2 ToScreen(Vector3 point) => default;
}
