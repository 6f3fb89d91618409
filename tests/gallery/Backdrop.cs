namespace Vorrelund.Gallery;

/// <summary>What several exhibits stand on and are seen by.</summary>
internal static class Backdrop
{
    /// <summary>A warm evening over bare ground.</summary>
    public static void AddEvening(Node stage)
    {
        stage.Add(new Sky());
        new Node("Sun", stage) { Rotation = Quaternion.FromAngles(42, 160, 0) }
            .Add(new Light { Color = new Color(255, 218, 170), Brightness = 2.35f, Shadow = 1 });
        var ground = new Mesh { Data = Shapes.Block(new Vector3(200, 1, 200), new Vector3(0.2f, 0.19f, 0.08f)), Material = "Solid" };
        new Node("Ground", stage) { Position = new Vector3(0, -0.5f, 0) }.Add(ground);
    }

    /// <summary>Adds a camera that looks as in battles: from far away and with a small angle, so that the picture is nearly flat.</summary>
    public static void AddBattleCamera(Node stage, Vector3 at, float distance)
    {
        var rotation = Quaternion.FromAngles(45, 45, 0);
        new Node("Camera", stage) { Position = at - Vector3.Transform(Vector3.UnitZ, rotation) * distance, Rotation = rotation }
            .Add(new Camera { FieldOfView = 10, Near = 90, Far = 420 });
    }
}
