/*
 * Builds a village scene in Open and moves it on in Update. Open keeps the fighters, roof, camera
 * and showcase in fields. Update adds up the time in mTime, from which the roof, the blur and the
 * turning gun all follow, and then updates each fighter.
 */
namespace Vorrelund.Gallery;

/// <summary>
/// A village in the late afternoon with 60 people who run and shoot: what the world renderer can do, in one picture.
/// Each twelve seconds the village blurs behind a gun that is shown.
/// </summary>
public class BattleSceneExhibit : Exhibit
{
    private const uint PortraitLayer = 1 << 5, ShowcaseLayer = 1 << 6;

    private readonly List<Fighter> mFighters = [];
    private Node? mRoof, mShowcase;
    private Camera? mCamera;
    private float mTime;

    public int People { get; init; } = 60;

    public override void Open()
    {
        Bundle people = new("Data/unit"), things = new("Data/gallery"), sounds = new("Data/sound");
        mRoof = things.Get<Node>("village").Copy(Scene.World).Get("Open house/Roof");
        VillageGround.Make(Scene.World, things.Get<Node>("Grass"));
        for (int i = 0; i < People; i++) mFighters.Add(new Fighter(people, things, sounds, i));

        // The camera stands 155.56 high and as far from the origin along the ground, so a pitch of
        // 45 degrees aims it at the origin.
        mCamera = new Node("Camera", Scene.World) { Position = new Vector3(-110, 155.56f, -110), Rotation = Quaternion.FromAngles(45, 45, 0) }
            .Add(new Camera { FieldOfView = 10, Near = 90, Far = 420, Layers = ~(PortraitLayer | ShowcaseLayer) });
        SoundPlayer.Listener = new Node("Ears", Scene.World);

        var portrait = new Texture(256, 256);
        things.Get<Node>("portrait").Copy(Scene.World).Get<Camera>("Camera").Target = portrait;
        things.Get<Node>("battle").Copy(Scene.Canvas).Search("Portrait")!.Get<Image>().Sprite = portrait;
        mShowcase = things.Get<Node>("showcase").Copy(Scene.World);
    }

    protected override void Update(float dt)
    {
        if (mRoof == null || mCamera == null || mShowcase == null) return;
        mTime += dt;
        // The roof stays solid for 0.3 seconds, then fades to 0.3 by the first second.
        mRoof.Opacity = Math.Clamp(1.3f - mTime, 0.3f, 1);
        // True in the last four of each twelve seconds.
        mShowcase.Active = mCamera.Blurred = mTime % 12 > 8;
        mShowcase.Get("Thing").LocalRotation = Quaternion.FromAngles(0, 72 + mTime * 30, 0);
        foreach (var fighter in mFighters) fighter.Update(dt);
    }
}
