using Vorrelund.Engine;

namespace Vorrelund.Gallery;

/// What the world renderer can do, in one picture.
public class BattleScene : Exhibit
{
    public override void Open()
    {
        new Node("Camera", Scene.World) { Position = new Vector3(0, 6, -14), Rotation = Quaternion.FromAngles(20, 0, 0) }.Add(new Camera());
        new Node("Box", Scene.World) { Rotation = Quaternion.FromAngles(0, 30, 0) }.Add(new Mesh { Data = Shapes.Block(new Vector3(2, 2, 2), new Vector3(0.7f, 0.4f, 0.2f)), Material = "Solid" });
    }
}
