/*
 * Sets up one scene for the special materials, each on a simple mesh or a model from the gallery
 * bundle. Open builds it all, mostly through Put, which returns the node so that the caller can
 * turn it or set values of its material. Only the dissolving crate changes later: Update moves its
 * threshold with the time.
 */
namespace Vorrelund.Gallery;

/// <summary>The materials that only battles use: water, mist, the fields of fire and of sight, things that dissolve, people behind a wall.</summary>
public class MaterialsExhibit : Exhibit
{
    private Mesh? mDissolving;
    private float mTime;

    public override void Open()
    {
        Scene.World.Add(new Sky());
        new Node("Sun", Scene.World) { Rotation = Quaternion.FromAngles(37, 129.5f, 0) }
            .Add(new Light { Color = new Color(255, 218, 170), Brightness = 2.35f, Shadow = 1 });
        new Node("Camera", Scene.World) { Position = new Vector3(-1, 34, -40), Rotation = Quaternion.FromAngles(40, 0, 0) }
            .Add(new Camera { FieldOfView = 36, Near = 1, Far = 300 });
        Put("Ground", "Solid", new Vector3(0, -0.5f, -14), Shapes.Block(new Vector3(90, 1, 40), new Vector3(0.2f, 0.19f, 0.07f)));
        // The alpha function gets points relative to the mesh's middle. Local Z -14 is world Z 6,
        // where the ground ends: there alpha is 1, and it falls to 0 eight units further out.
        var water = Shapes.Field(90, 40, new Vector3(0.015f, 0.09f, 0.11f), point => MathF.Max(0, 1 - (point.Z + 14) / 8));
        Put("Water", "Water", new Vector3(0, -0.9f, 20), water);

        // Alpha is 0.9 over one half and fades over the other, reaching 0 at local Z 5.4. The mesh
        // is made flat and then stood upright by the rotation.
        var mist = Shapes.Field(60, 12, new Vector3(0.35f, 0.5f, 0.2f), point => 0.9f - MathF.Max(0, point.Z) / 6);
        Put("Mist", "Mist", new Vector3(0, 6, 26), mist).Rotation = Quaternion.FromAngles(-90, 0, 0);

        var sector = Put("Field of fire", "Sector", new Vector3(-14, 0.3f, -8), Shapes.Field(20, 20, Vector3.One, _ => 0.6f));
        sector.Get<Mesh>().Color = new Color(43, 159, 255);
        sector.Get<Mesh>().Set("_OpenAngle", 120);

        var vision = Put("Field of sight", "Vision", new Vector3(12, 0.35f, -12), Shapes.Field(40, 30, Vector3.One, _ => 1)).Get<Mesh>();
        vision.Set("_OpenAngle", 120);
        vision.Set("_VisibleRange", 14);
        vision.Set("_ShadowAlpha", 0.5f);

        var things = new Bundle("Data/gallery");
        var crate = things.Get<Node>("Crate").All<Mesh>()[0].Data!;
        mDissolving = Put("Dissolving", "Dissolve", new Vector3(0, 0, -14), crate).Get<Mesh>();
        mDissolving.Node.Scale = new Vector3(2);

        Put("Wall", "Solid", new Vector3(12, 2, -9), Shapes.Block(new Vector3(8, 4, 0.5f), new Vector3(0.6f, 0.5f, 0.4f)));
        for (int i = 0; i < 3; i++)
        {
            var person = things.Get<Node>("Scout").Copy(Scene.World);
            // The wall is at Z -9 and the camera at Z -40, so Z -6.5 puts the people behind the
            // wall, within its width of 8 to 16.
            person.Position = new Vector3(8.5f + i * 3, 0, -6.5f);
            foreach (var mesh in person.All<Mesh>()) mesh.Silhouette = i == 1 ? new Color(234, 74, 44) : new Color(61, 218, 86);
        }
    }

    protected override void Update(float dt)
    {
        mTime += dt;
        // Runs from 0 to 1 in two seconds and starts again: after 3 seconds it is 0.5.
        mDissolving?.Set("_DissolveThreshold", mTime * 0.5f % 1);
    }

    private static Node Put(string name, string material, Vector3 position, MeshData data)
    {
        var node = new Node(name, Scene.World) { Position = position };
        node.Add(new Mesh { Data = data, Material = material });
        return node;
    }
}
