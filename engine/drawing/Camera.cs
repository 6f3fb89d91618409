using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Looks along its node's Forward. Shadows reach as far as it sees.</summary>
public sealed class Camera : Component
{
    /// <summary>The angle from the bottom to the top of the view, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;
    public uint Layers { get; set; } = uint.MaxValue;

    /// <summary>The camera with the highest order draws last.</summary>
    public int Order { get; set; }

    /// <summary>What it sees is blurred; a camera that draws after it stays sharp.</summary>
    public bool Blurred { get; set; }

    /// <summary>Null: the sky, or what other cameras have drawn before.</summary>
    public Color? Background { get; set; }

    /// <summary>The texture that it draws into. Null: the window.</summary>
    public Texture? Target { get; set; }

    /// <summary>
    /// Where a point of the world is seen, in canvas units from the lower left corner; for a camera with a target, in the target's pixels.
    /// </summary>
    public Vector2 ToScreen(Vector3 point)
    {
        var position = Vector4.Transform(new Vector4(point, 1), ViewProjection);
        // What lies behind the camera is far outside, on its own side.
        float depth = MathF.Max(position.W, 0.001f);
        return new Vector2(position.X / depth + 1, position.Y / depth + 1) / 2 * ViewSize;
    }

    /// <summary>What is seen at a point of the screen on a level plane of this height. The camera must look down on that plane.</summary>
    public Vector3 ToWorld(Vector2 point, float height)
    {
        var aside = (point / ViewSize * 2 - Vector2.One) * Slope;
        var ray = Vector3.Transform(new Vector3(aside.X * Aspect, aside.Y, 1), Node.Rotation);
        return Node.Position + ray * ((height - Node.Position.Y) / ray.Y);
    }

    internal Vector2 ViewSize => Target?.Size ?? Scene.Canvas.Size;

    /// <summary>Half of the view's height at a distance of 1.</summary>
    internal float Slope => MathF.Tan(FieldOfView * MathF.PI / 360);

    internal float Aspect => ViewSize.X / ViewSize.Y;

    internal Matrix4x4 View => Matrix4x4.CreateTranslation(-Node.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Node.Rotation));

    /// <summary>
    /// View and projection in one. w is +z, not -z as usual in OpenGL: so the world stays left-handed,
    /// and front faces appear clockwise.
    /// </summary>
    internal Matrix4x4 ViewProjection
    {
        get
        {
            float up = 1 / Slope, range = Far - Near;
            return View * new Matrix4x4(up / Aspect, 0, 0, 0, 0, up, 0, 0, 0, 0, (Far + Near) / range, 1, 0, 0, -2 * Far * Near / range, 0);
        }
    }

    internal override void OnStarted() => Game.Current.Single<Scenery>().Cameras.Add(this);
    protected override void OnStopped() => Game.Current.Single<Scenery>().Cameras.Remove(this);
    internal override Component Copy() => Same<Camera>();
}
