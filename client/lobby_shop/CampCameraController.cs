namespace Vorrelund;

/// <summary>Places the lobby's camera, and blurs its view while a modal window is open.</summary>
public class CampCameraController
{
    public enum Mode { Center, Left }

    /// <summary>
    /// The distance at which the canvas fills the view.
    /// It keeps the windows over the members' heads in place, whatever the size of the game's window.
    /// </summary>
    private const float CanvasDistance = 1097;

    private static readonly Dictionary<Mode, (Vector3 Position, Quaternion Rotation)> sPoses = new()
    {
        [Mode.Center] = (new Vector3(10.5f, 4, 1.6f), Quaternion.FromAngles(6.781f, -113.56f, 0)),
        [Mode.Left] = (new Vector3(9.2f, 4, 3.1f), Quaternion.FromAngles(6.77f, -108.716f, 0)),
    };

    private Camera? mCamera;
    private Mode mMode;

    /// <summary>Takes the camera of the present scene.</summary>
    public void Setup()
    {
        mCamera = Scene.Camera;
        SetBlurEnabled(false);
    }

    public void SetMode(Mode mode) => mMode = mode;
    public void SetBlurEnabled(bool enabled) => mCamera?.Blurred = enabled;

    public void Update(float dt)
    {
        if (mCamera == null) return;
        (mCamera.Node.Position, mCamera.Node.Rotation) = sPoses.GetValueOrDefault(mMode, (Vector3.Zero, Quaternion.Identity));
        mCamera.FieldOfView = GetFieldOfView(CanvasDistance);
    }

    /// <summary>The field of view that keeps a scene in the same place of the canvas, whatever the size of the game's window.</summary>
    public static float GetFieldOfView(float canvasDistance) => 2 * float.RadiansToDegrees(MathF.Atan(Scene.Canvas.Height / 2 / canvasDistance));
}
