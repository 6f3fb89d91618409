/*
 * Copies one model from a bundle, sets up sky, sun and a camera whose distance follows from the
 * model's bounds, and turns the model in Update. Open has to run before the first Update, which
 * uses mModel unchecked.
 */
namespace Vorrelund.Gallery;

/// <summary>Any model of any bundle, which turns before the viewer.</summary>
public sealed class Specimen(string bundle, string name) : Exhibit
{
    private const float FieldOfView = 24, DegreesPerSecond = 30;

    private Node mModel = null!;

    public override void Open()
    {
        Scene.World.Add(new Sky());
        new Node("Sun", Scene.World) { Rotation = Quaternion.FromAngles(42, 30, 0) }
            .Add(new Light { Color = new Color(255, 218, 170), Brightness = 2.8f, Shadow = 1 });

        mModel = new Bundle(bundle).Get<Node>(name).Copy(Scene.World);
        mModel.Rotation = Quaternion.FromAngles(0, 100, 0);
        var center = mModel.Bounds.Center;
        // The diagonal of the bounds. The minimum keeps distance and Near above zero for a model
        // without extent. A diagonal of 2 puts the camera 4.2 away.
        float size = MathF.Max(mModel.Bounds.Size.Length(), 0.1f);
        float distance = size * 2.1f;
        var look = Quaternion.FromAngles(14, 0, 0);
        new Node("Camera", Scene.World) { Position = center - Vector3.Transform(Vector3.UnitZ * distance, look), Rotation = look }
            .Add(new Camera { FieldOfView = FieldOfView, Near = distance / 50, Far = distance * 20 });
    }

    /// <summary>
    /// Scaled by dt, so a full turn takes 12 seconds at any frame rate.
    /// </summary>
    protected override void Update(float dt) => mModel.Rotation *= Quaternion.FromAngles(0, DegreesPerSecond * dt, 0);
}
