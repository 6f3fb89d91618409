namespace Vorrelund;

/// <summary>Where a model view's camera stands, and how its model is turned. Angles in degrees.</summary>
public record struct CameraConfig(Vector3 mCameraPosition, Vector3 mCameraEulerAngle, float mCameraFov, Vector3 mInitEulerAngle);

/// <summary>
/// Shows a model in the image of its node, sharp and lit by a light of its own: `node.Add(new ModelView())`.
/// Its rig stands in the world only while the node is shown, so it needs no clearing away.
/// </summary>
public class ModelView : Component
{
    /// <summary>The share of the picture's width and height that a fitted model may fill.</summary>
    private const float Filled = 0.74f;

    /// <summary>How far a drag across the whole screen turns the model.</summary>
    private const float DragDegrees = 1080;

    private Node? mRig;

    /// <summary>The camera, the light and the place of the model: the children "Camera", "Light" and "Parent/Attachpoint".</summary>
    public Node Rig => mRig ??= MakeRig();

    /// <summary>Holds the model, and whatever is to be seen with it.</summary>
    public Node AttachPoint => Rig.Get("Parent/Attachpoint");

    /// <summary>
    /// Replaces the model; null empties the view. With fit the model is scaled to the picture and centred, so that a pistol is as large as
    /// a lorry. Without it the model stands at the rig's origin.
    /// </summary>
    public Node? Show(Node? template, CameraConfig config, bool fit = true)
    {
        Clear();
        if (template == null) return null;
        var camera = Rig.Get("Camera");
        var parent = Rig.Get("Parent");
        camera.LocalPosition = config.mCameraPosition;
        camera.LocalRotation = Turned(config.mCameraEulerAngle);
        camera.Get<Camera>().FieldOfView = config.mCameraFov;
        (parent.LocalPosition, parent.LocalRotation, parent.Scale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        AttachPoint.LocalRotation = Quaternion.Identity;

        Rig.Parent = Scene.World;
        var model = template.Copy(AttachPoint);
        model.Layer = Rig.Layer;
        if (fit) Fit(model, camera, config);
        parent.LocalRotation = Turned(config.mInitEulerAngle);
        if (!Node.ActiveInScene) OnStopped();
        return model;
    }

    public void Clear() => AttachPoint.DestroyChildren();

    /// <summary>A drag over this node turns the model about its upright axis.</summary>
    public void TurnWith(Node area)
        => area.Dragged += pointer
            => AttachPoint.LocalRotation *= Quaternion.FromAngles(0, -pointer.Movement.X / Scene.Canvas.Width * DragDegrees, 0);

    protected override void Update(float dt) => mRig?.Parent = Scene.World;
    protected override void OnStopped() => mRig?.Parent = null;

    private void Fit(Node model, Node camera, CameraConfig config)
    {
        var box = model.Bounds;
        model.Position += AttachPoint.Position - box.Center;

        float distance = config.mCameraPosition.Length(), height = 2 * distance * MathF.Tan(float.DegreesToRadians(config.mCameraFov / 2));
        float across = new Vector2(box.Size.X, box.Size.Z).Length();
        float needed = MathF.Max(across * Node.Height / Node.Width, box.Size.Y * 1.3f);
        var parent = Rig.Get("Parent");
        parent.Scale = new Vector3(Filled * height / MathF.Max(needed, 0.01f));
        parent.Position = camera.Position + camera.Forward * distance;
    }

    private Node MakeRig()
    {
        var rig = Utility.GetTemplate(AssetBundleNames.GUI, "ProfileSkinModel", null);
        Scene.Camera.Layers &= ~RenderLayer.ProfileSkinModel;
        var texture = new Texture((int)Node.Width, (int)Node.Height);
        rig.Get<Camera>("Camera").Target = texture;
        Node.Get<Image>().Sprite = texture;
        return rig;
    }

    private static Quaternion Turned(Vector3 angles) => Quaternion.FromAngles(angles.X, angles.Y, angles.Z);
}
