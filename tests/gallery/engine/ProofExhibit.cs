/*
 * Puts equal blocks of 4 units in front of a fixed camera so that each place in the picture checks
 * one thing: order in depth, layers, opacity, silhouettes or outlines. Put makes a block and
 * returns its node, on which Open sets what is special about it. The places and colours belong
 * together with what is expected of the picture, so moving a block changes the result.
 */
namespace Vorrelund.Gallery;

/// <summary>Plain coloured blocks at known places: a test reads the picture.</summary>
public class ProofExhibit : Exhibit
{
    private static readonly Vector3 sRed = new(0.8f, 0.02f, 0.02f), sGreen = new(0.02f, 0.6f, 0.02f), sBlue = new(0.02f, 0.02f, 0.8f);

    public override void Open()
    {
        Scene.World.Add(new Sky { Vignette = 0, Bloom = 0 });
        new Node("Sun", Scene.World) { Rotation = Quaternion.FromAngles(20, 0, 0) }.Add(new Light { Brightness = 2 });
        new Node("Camera", Scene.World) { Position = new Vector3(0, 0, -20) }
            .Add(new Camera { FieldOfView = 53.13f, Layers = 1, Background = new Color(64, 96, 128) });      // 20 units high at the blocks

        Put("Left", sRed, new Vector3(-12, 0, 0));
        Put("Right", sBlue, new Vector3(12, 0, 0));
        // Wholly covered by the green block in front, although it is added first.
        Put("Behind", sBlue, new Vector3(0, 0, 6));
        Put("In front", sGreen, Vector3.Zero);
        // The camera takes only layer 1, so this block must not appear.
        Put("On a hidden layer", sGreen, new Vector3(0, 7, 0)).Layer = 2;
        Put("Behind the veil", sRed, new Vector3(0, -7, 4));
        Put("Veil", sBlue, new Vector3(0, -7, 0)).Opacity = 0.5f;
        Put("With a silhouette", sRed, new Vector3(10, -7, 4)).Get<Mesh>().Silhouette = Color.White;
        Put("Wall", sGreen, new Vector3(-9, 7, 0));
        // Further away, things move towards the middle: seen from 26 units instead of 20, (-10.8,
        // 8.4) appears at about (-8.3, 6.5), which is behind the wall.
        var outlined = Put("Outlined behind it", sRed, new Vector3(-10.8f, 8.4f, 6)).Get<Mesh>();
        (outlined.Silhouette, outlined.Outlined) = (Color.White, true);
        Put("Its veil", sBlue, new Vector3(9, -7, 0)).Opacity = 0.5f;
    }

    private static Node Put(string name, Vector3 color, Vector3 position)
    {
        var node = new Node(name, Scene.World) { Position = position };
        node.Add(new Mesh { Data = Shapes.Block(new Vector3(4), color), Material = "Solid" });
        return node;
    }
}
