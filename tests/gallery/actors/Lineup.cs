/*
 * Copies a bundle's models into the world as a centred grid, seen by a near camera or by the
 * battle's. The constructor's arguments decide everything about the grid, so a subclass may need
 * no body. Open places a model and then hands it to Prepare, where the creatures' subclass
 * collects the animators that its Update drives through a round of six seconds.
 */
namespace Vorrelund.Gallery;

/// <summary>Models of a kind side by side, from near. With --at 0,1 as battles show them.</summary>
public abstract class Lineup(string bundle, int columns, float distance, params string[] models) : Exhibit
{
    private const float BattleDistance = 150;

    public override void Open()
    {
        Backdrop.AddEvening(Scene.World);
        bool inBattle = At.Z > 0;
        if (inBattle) Backdrop.AddBattleCamera(Scene.World, Vector3.Zero, BattleDistance);
        else
        {
            var look = Quaternion.FromAngles(18, 45, 0);
            // The camera stands back in proportion to the grid's width: three columns 10 apart
            // give 57, with clip planes at 14.25 and 228.
            float far = distance * columns * 1.9f;
            new Node("Camera", Scene.World) { Position = new Vector3(0, 1.5f, 0) - Vector3.Transform(Vector3.UnitZ * far, look), Rotation = look }
                .Add(new Camera { FieldOfView = 18, Near = far / 4, Far = far * 4 });
        }

        // Rounds up, so that a last row that isn't full still counts: 5 models in 4 columns make 8
        // / 4 = 2 rows.
        int rows = (models.Length + columns - 1) / columns;
        var across = Quaternion.FromAngles(0, 45, 0);
        for (int i = 0; i < models.Length; i++)
        {
            var model = new Bundle($"Data/{bundle}").Get<Node>(models[i]).Copy(Scene.World);
            // Centres the grid on the origin: with 3 columns and 2 rows, index 4 gives (0, -0.5)
            // times the distance. The turn by 45 degrees below matches the near camera's yaw,
            // which puts the first row farthest from it.
            var position = new Vector3(i % columns - (columns - 1) / 2f, 0, (rows - 1) / 2f - i / columns) * distance;
            model.Position = Vector3.Transform(position, across);
            model.Rotation = Quaternion.FromAngles(0, 190, 0);
            Prepare(model);
        }
    }

    protected virtual void Prepare(Node model) { }
}

public class VehiclesExhibit() : Lineup("vehicle", 3, 10,
    "VL_Vehicle_Car", "VL_Vehicle_Truck", "VL_Vehicle_Van", "VL_Vehicle_Car_Harvest", "VL_Vehicle_Truck_Harvest", "VL_Vehicle_Van_Harvest");

/// <summary>All chests. They open after a moment.</summary>
public class ChestsExhibit() : Lineup("chest", 4, 4.4f, "VL_Chest_Tin", "VL_Chest_Toolbox", "VL_Chest_Footlocker", "VL_Chest_Mailbag",
    "VL_Chest_Treasure", "VL_Chest_Lantern", "VL_Chest_Wardrobe", "VL_Chest_Casket");

/// <summary>All creatures. In turn they stand, run, strike, are hit and fall.</summary>
public class CreaturesExhibit() : Lineup("creature", 4, 5, "VL_Creature_Husk", "VL_Creature_Runner", "VL_Creature_Bloat", "VL_Creature_Antler")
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
        int second = (int)mTime;
        mTime += dt;
        int now = (int)mTime;
        foreach (var creature in mCreatures)
        {
            creature.Set("Run", now % 6 is 1 or 2);
            creature.Set("Dead", now % 6 == 5);
            // The bools above can be set again in every frame, but a trigger has to go off once,
            // so it waits for the frame in which the whole second changes, as from 2.9 to 3.1.
            if (now != second && now % 6 is 3 or 4) creature.Trigger(now % 6 == 3 ? "Attack" : "Wound");
        }
    }
}
