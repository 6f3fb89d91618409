using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>What the running game shows: the world, and the canvas with its windows.</summary>
public static class Scene
{
    public static Node World => State.World;

    /// <summary>1920 x 1080 units, or more on one side: as much as the window has.</summary>
    public static Node Canvas => State.Canvas;

    /// <summary>The camera that sees the world: the first in it that draws into the window.</summary>
    public static Camera Camera
    {
        get
        {
            if (State.Camera is { Running: true, Target: null } known) return known;
            foreach (var camera in World.All<Camera>())
                if (camera is { Running: true, Target: null }) return State.Camera = camera;
            return State.Camera = State.Spare;
        }
    }

    private static SceneState State => Game.Current.Single<SceneState>();
}

internal sealed class SceneState
{
    public readonly Node World = Node.Root("World", widget: false);
    public readonly Node Canvas = Node.Root("Canvas", widget: true);
    public readonly Camera Spare = new Node("Camera", null).Add(new Camera());
    public Camera? Camera;

    public SceneState() => Canvas.Size = new Vector2(1920, 1080);
}
