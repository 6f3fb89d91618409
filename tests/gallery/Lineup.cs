/*
 * Stages rows of bundle models under a sun, on a block of ground, before one camera. Open builds
 * the scene, then copies each model, places it on a centred grid and hands it to Prepare, where
 * Chests adds an effect and Creatures collects an animator. Creatures then drives these animators
 * from Update, so it depends on Open having filled its list.
 */
namespace Vorrelund.Gallery;

/// Models of a kind side by side, from near. With --at 0,1 as a battle shows them.
public abstract class Lineup(string bundle, int columns, float distance, params string[] models) : Exhibit
{
    public override void Open()
    {
        Scene.World.Add(new Sky());
        new Node("Sun", Scene.World) { Rotation = Quaternion.FromAngles(42, 160, 0) }
            .Add(new Light { Color = new Color(255, 218, 170), Brightness = 2.35f, Shadow = 1 });
        var ground = new Mesh { Data = Shapes.Block(new Vector3(400, 1, 400), new Vector3(0.2f, 0.19f, 0.08f)), Material = "Solid" };
        new Node("Ground", Scene.World) { Position = new Vector3(0, -0.5f, 0) }.Add(ground);

        bool fromAbove = At.Z > 0;
        // Rounds up, so a partly filled last row counts: 6 models in 3 columns give 2 rows, 7
        // would give 3.
        int rows = (models.Length + columns - 1) / columns;
        var look = Quaternion.FromAngles(fromAbove ? 45 : 18, 0, 0);
        // Near and Far scale with this distance. Three columns spaced 10 apart put the camera 57
        // away, with planes at 14.25 and 228.
        float far = fromAbove ? 150 : distance * columns * 1.9f;
        new Node("Camera", Scene.World) { Position = new Vector3(0, 1.5f, 0) - Vector3.Transform(Vector3.UnitZ * far, look), Rotation = look }
            .Add(new Camera { FieldOfView = fromAbove ? 10 : 18, Near = far / 4, Far = far * 4 });

        for (int i = 0; i < models.Length; i++)
        {
            var model = new Bundle($"Data/{bundle}").Get<Node>(models[i]).Copy(Scene.World);
            // The division i / columns is whole, so it yields the row. For six vehicles, model 0
            // lands at (-10, 0, 5) and model 5 at (10, 0, -5).
            model.Position = new Vector3(i % columns - (columns - 1) / 2f, 0, (rows - 1) / 2f - i / columns) * distance;
            model.Rotation = Quaternion.FromAngles(0, 145, 0);
            // Comes after the position is set, because Chests copies it to the effect.
            Prepare(model);
        }
    }

    protected virtual void Prepare(Node model) { }
}

public class Vehicles() : Lineup("vehicle", 3, 10,
    "VL_Vehicle_Car", "VL_Vehicle_Truck", "VL_Vehicle_Van", "VL_Vehicle_Car_Harvest", "VL_Vehicle_Truck_Harvest", "VL_Vehicle_Van_Harvest");

/// They open after a moment.
public class Chests() : Lineup("chest", 4, 4.4f, "VL_Chest_Tin", "VL_Chest_Toolbox", "VL_Chest_Footlocker", "VL_Chest_Mailbag",
    "VL_Chest_Treasure", "VL_Chest_Lantern", "VL_Chest_Wardrobe", "VL_Chest_Casket")
{
    protected override void Prepare(Node model) => new Bundle("Data/effect").Get<Node>("VL_Effect_Chest_Open_1").Copy(Scene.World).Position = model.Position;
}

/// In turn they stand, run, strike, are hit and fall.
public class Creatures() : Lineup("creature", 4, 5, "VL_Creature_Husk", "VL_Creature_Runner", "VL_Creature_Bloat", "VL_Creature_Antler")
{
    private readonly List<Animator> mCreatures = [];
    private float mTime;

    protected override void Prepare(Node model)
    {
        mCreatures.Add(model.Get<Animator>());
        mCreatures[^1].Graph = new Bundle("Data/creature").Get<AnimationGraph>("creature");
    }

    protected override void Update(float dt)
    {
        // The old second is read before mTime grows. Comparing both fires a trigger once as a
        // second begins: from 2.99 to 3.01, now turns 3 and Attack is triggered.
        int second = (int)mTime, now = (int)(mTime += dt);
        foreach (var creature in mCreatures)
        {
            creature.Set("Run", now % 6 is 1 or 2);
            creature.Set("Dead", now % 6 == 5);
            if (now != second && now % 6 is 3 or 4) creature.Trigger(now % 6 == 3 ? "Attack" : "Wound");
        }
    }
}
