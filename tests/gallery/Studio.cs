namespace Vorrelund.Gallery;

/// What stands behind and inside windows that open alone: woods in the evening, and pictures of models.
internal static class Studio
{
    private const uint ModelLayer = 1u << 20;

    private static Bundle Models => Game.Current.Single<ModelBundle>().Bundle;

    private sealed class ModelBundle
    {
        public readonly Bundle Bundle = new("Data/gallery");
    }

    public static Node Window(string name) => Models.Get<Node>(name).Copy(Scene.Canvas);

    /// As it is behind a window that asks for an answer, or sharp.
    public static void ShowWoods(bool blurred)
    {
        Scene.World.Add(new Sky { Zenith = new(0.05f, 0.06f, 0.14f), Horizon = new(0.5f, 0.26f, 0.2f), Above = new(0.16f, 0.15f, 0.22f), Stars = 1 });
        var sun = new Light { Color = new Color(255, 170, 110), Brightness = 1.6f, Shadow = 1 };
        new Node("Sun", Scene.World) { Rotation = Quaternion.FromAngles(16, 200, 0) }.Add(sun);
        new Node("Camera", Scene.World) { Position = new Vector3(0, 4, -16), Rotation = Quaternion.FromAngles(4, 0, 0) }.Add(new Camera { Blurred = blurred, Layers = ~ModelLayer });
        var ground = new Mesh { Data = Shapes.Block(new Vector3(300, 1, 300), new Vector3(0.16f, 0.1f, 0.05f)), Material = "Solid" };
        new Node("Ground", Scene.World) { Position = new Vector3(0, -0.5f, 100) }.Add(ground);
        for (int i = 0; i < 40; i++)
            Models.Get<Node>("Pine").Copy(Scene.World).Position = new Vector3((i * 37 % 41 - 20) * 2.2f, 0, 10 + i * 23 % 40);
        Models.Get<Node>("Crate").Copy(Scene.World).Position = new Vector3(5, 0, -2);
    }

    /// A model by itself, seen from the side.
    public static Picture Photograph(string name, int width, int height)
    {
        var place = new Vector3(1000 + 100 * Scene.World.Children.Length, 0, 0);
        var model = Models.Get<Node>(name).Copy(Scene.World);
        (model.Layer, model.Position, model.Rotation) = (ModelLayer, place, Quaternion.FromAngles(0, 70, 0));
        var (center, size) = (model.Bounds.Center, model.Bounds.Size);
        float distance = MathF.Max(size.Y, size.X * height / width) * 4.2f;
        var picture = new Picture(width, height);
        new Node("Camera", Scene.World) { Position = center + new Vector3(0, distance * 0.25f, -distance), Rotation = Quaternion.FromAngles(14, 0, 0) }
            .Add(new Camera { FieldOfView = 15, Layers = ModelLayer, Target = picture, Background = Color.Clear });
        return picture;
    }
}
