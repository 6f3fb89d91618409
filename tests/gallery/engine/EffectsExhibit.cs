/*
 * Shows the particle effects from the gallery bundle above a block of ground whose top lies at
 * height 0, and hangs a shot on the node Gun, whose flash Update switches by the clock.
 */
namespace Vorrelund.Gallery;

/// <summary>The kinds of particles side by side: smoke, a fire with sparks, dust, and shots.</summary>
public class EffectsExhibit : Exhibit
{
    private Node? mShot;
    private float mTime;

    public override void Open()
    {
        var things = new Bundle("Data/gallery");
        var all = things.Get<Node>("effects").Copy(Scene.World);
        var ground = Shapes.Block(new Vector3(120, 1, 120), new Vector3(0.2f, 0.16f, 0.07f));
        new Node("Ground", all) { Position = new Vector3(0, -0.5f, 0) }.Add(new Mesh { Data = ground, Material = "Solid" });
        mShot = things.Get<Node>("shot").Copy(all.Get("Gun"));
    }

    protected override void Update(float dt)
    {
        mTime += dt;
        if (mShot?.Get<Particles>("Flash") is not { } flash) return;
        // On for the first half of each 0.4 seconds: at 0.5 the remainder is 0.1, so the flash
        // plays.
        flash.Playing = mTime % 0.4f < 0.2f;
    }
}
