/*
 * Shows a village and a crowd straight from the bundles, without the game's battle stage. Open
 * builds the scene and the fighters, and Update then moves each fighter, so it relies on Open
 * having run.
 */
namespace Vorrelund.Gallery;

/// A village in the late afternoon with 60 people who run and shoot: what the world renderer can do, in one picture.
public class BattleScene : Exhibit
{
    private const uint PortraitLayer = 1 << 5;

    private readonly List<Fighter> mFighters = [];
    private Node mRoof = null!;

    public int People { get; init; } = 60;

    public override void Open()
    {
        Bundle people = new("Data/unit"), things = new("Data/gallery"), sounds = new("Data/sound");
        things.Get<Node>("village").Copy(Scene.World);
        mRoof = Scene.World.Get("village/Open house/Roof");
        VillageGround.Make(Scene.World);

        // The camera is 220 from the origin and looks at it: 155.56 is 110 times the root of 2,
        // which fits the 45 degree tilt.
        new Node("Camera", Scene.World) { Position = new Vector3(-110, 155.56f, -110), Rotation = Quaternion.FromAngles(45, 45, 0) }
            .Add(new Camera { FieldOfView = 10, Near = 90, Far = 420, Layers = ~PortraitLayer });
        SoundPlayer.Listener = new Node("Ears", Scene.World);
        for (int i = 0; i < People; i++) mFighters.Add(new Fighter(people, things, sounds, i));
    }

    protected override void Update(float dt)
    {
        mRoof.Opacity = 0.3f;
        foreach (var fighter in mFighters) fighter.Update(dt);
    }
}
