namespace Vorrelund.Gallery;

/// What the world renderer can do, in one picture.
public class BattleScene : Exhibit
{
    public override void Open()
    {
        Scene.World.Add(new Sky());
        new Node("Sun", Scene.World) { Rotation = Quaternion.Towards(new Vector3(0.62f, -0.6f, -0.51f)) }
            .Add(new Light { Color = new Color(255, 218, 170), Brightness = 2.35f, Shadow = 1 });
        new Node("Camera", Scene.World) { Position = new Vector3(-110, 155.56f, -110), Rotation = Quaternion.FromAngles(45, 45, 0) }
            .Add(new Camera { FieldOfView = 10, Near = 90, Far = 420 });
        Put("Ground", new Vector3(0, -0.5f, 0), Shapes.Block(new Vector3(400, 1, 400), new Vector3(0.2f, 0.2f, 0.07f)));
        for (int i = 0; i < 40; i++)
            Put("Box", new Vector3(i % 8 * 6 - 20, 1, i / 8 * 6 - 20), Shapes.Block(new Vector3(2, 2, 2), new Vector3(0.5f, 0.3f, 0.16f)));
        var models = new Bundle("Data/login");
        var person = models.Get<Node>("Scout");
        for (int i = 0; i < 60; i++)
        {
            var copy = person.Copy(Scene.World);
            copy.Position = new Vector3(i % 8 * 5 - 18, 0, i / 8 * 6 - 18);
            copy.Get<Animator>().Play(i % 2 == 0 ? "Run" : "Idle");
        }
    }

    private static Node Put(string name, Vector3 place, MeshData data)
    {
        var node = new Node(name, Scene.World) { Position = place };
        node.Add(new Mesh { Data = data, Material = "Solid" });
        return node;
    }
}
