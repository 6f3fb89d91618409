/*
 * Photographs a model by copying it far out into the world and aiming a camera of its own at it,
 * which draws into the returned texture. Copy, light and camera share one layer, which LightUp
 * takes from the main camera.
 */
namespace Vorrelund.Gallery;

/// <summary>Pictures of models, for windows that show things.</summary>
internal static class Studio
{
    private const uint Layer = 1u << 20;

    /// <summary>A model by itself, seen from the side.</summary>
    public static Texture Photograph(Node model, int width, int height)
    {
        // The node named Studio marks that the light exists, so LightUp runs once per world.
        if (Scene.World.Find("Studio") == null) LightUp();
        // Each photograph adds two children, copy and camera, so the next model stands 200 further
        // along and out of the picture.
        var position = new Vector3(1000 + 100 * Scene.World.Children.Length, 0, 0);
        var copy = model.Copy(Scene.World);
        copy.Layer = Layer;
        copy.Position = position;
        copy.Rotation = Quaternion.FromAngles(0, 70, 0);
        var (center, size) = (copy.Bounds.Center, copy.Bounds.Size);
        // Fits the height or the width, whichever needs more room. A model 1 high and 2 wide at
        // 300x180 counts as 2 * 180 / 300 = 1.2, so the camera stands 5.04 back.
        float distance = MathF.Max(size.Y, size.X * height / width) * 4.2f;
        var texture = new Texture(width, height);
        var eye = new Node("Camera", Scene.World)
            { Position = center + new Vector3(0, distance * 0.25f, -distance), Rotation = Quaternion.FromAngles(14, 0, 0) };
        eye.Add(new Camera { FieldOfView = 15, Layers = Layer, Target = texture, Background = Color.Clear });
        return texture;
    }

    /// <summary>Adds a light that the rest of the world does not see.</summary>
    private static void LightUp()
    {
        Scene.Camera.Layers &= ~Layer;
        var room = new Node("Studio", Scene.World) { Layer = Layer, Rotation = Quaternion.FromAngles(45, 30, 0) };
        room.Add(new Sky { Above = new Vector3(0.75f, 0.8f, 0.9f), Below = new Vector3(0.45f, 0.42f, 0.4f), Bloom = 0, Vignette = 0 });
        room.Add(new Light { Brightness = 2.4f, Layers = Layer });
    }
}
