/*
 * Sets up a wall with four figures behind it, each with its own way of showing through, and a
 * fifth in the open that dissolves and returns. Open builds the scene with its local function Put
 * and then starts FadeToAndFro, which switches two of the figures every two seconds for as long as
 * it runs.
 */
namespace Vorrelund.Gallery;

/// <summary>
/// Behind a wall, from the left: a steady silhouette, a fading one, a flashing one, and one without the crate that he carries.
/// Somebody else dissolves.
/// </summary>
public class SilhouettesExhibit : Exhibit
{
    private Occluded mFading = null!;
    private Dissolvable mDissolving = null!;

    public override void Open()
    {
        Backdrop.AddEvening(Node);
        var rotation = Quaternion.FromAngles(25, 0, 0);
        new Node("Camera", Node) { Position = new Vector3(0, 1.5f, 0) - Vector3.Transform(Vector3.UnitZ, rotation) * 60, Rotation = rotation }
            .Add(new Camera { FieldOfView = 12 });
        new Node("Wall", Node) { Position = new Vector3(-2, 2.5f, 0) }
            .Add(new Mesh { Data = Shapes.Block(new Vector3(15, 5, 0.5f), new Vector3(0.2f, 0.16f, 0.13f)) });

        var things = new Bundle("Data/gallery");
        Put("Scout", -7, 1.5f).Add(new OccludedConstant { color = Defines.ColorFriendly });
        mFading = Put("Scout", -3.5f, 1.5f).Add(new Occluded());
        mFading.ConstantParams(Defines.ColorFriendly);
        Put("Scout", 0, 1.5f).Add(new Occluded()).FlashingOn(Defines.ColorHostile, Defines.ColorHighlighting);

        var carrier = Put("Scout", 3, 1.5f);
        carrier.Add(new OccludedConstant());
        // The crate is a child of the carrier, who is turned by 180 degrees, so its local -2.4
        // lies to his right in the picture, at 3 + 2.4 = 5.4.
        var crate = OccludedBlocker.AddTo(things.Get<Node>("Crate").Copy(carrier));
        crate.LocalPosition = new Vector3(-2.4f, 0, 0);

        // At 8.5 he is past the wall's right end, which is at 5.5, and in front of it.
        mDissolving = Put("Scout", 8.5f, -2).Add(new Dissolvable { mDissolveSpeed = 0.5f });
        // Must come after both fields are set, since the routine uses them.
        Node.Run(FadeToAndFro());

        Node Put(string name, float x, float z)
        {
            var thing = things.Get<Node>(name).Copy(Node);
            thing.Position = new Vector3(x, 0, z);
            thing.Rotation = Quaternion.FromAngles(0, 180, 0);
            return thing;
        }
    }

    private IEnumerable<float> FadeToAndFro()
    {
        // Flips with each turn: the first dissolves him, the second brings him back.
        for (bool gone = false; ; gone = !gone)
        {
            mFading.ConstantSwitch(2);
            if (gone) mDissolving.DissolveIn();
            else mDissolving.DissolveOut();
            yield return 2;
        }
    }
}
