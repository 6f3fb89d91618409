using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>A face that looks friendly, also from some steps away: large eyes, raised brows, a small smile.</summary>
internal static class PersonHead
{
    private const float Chin = 2.84f, Lower = 0.05f, Large = 1.13f, EyeX = 0.100f, EyeY = 3.165f;

    /// <summary>Brings a shape from life size to the head, which is larger than in life.</summary>
    public static Shape Place(Shape shape) => shape.Warp(Place);
    public static Vector3 Place(Vector3 point) => new(point.X * Large, Chin - Lower + (point.Y - Chin) * Large, point.Z * Large);

    /// <summary>Scales a shape that is made around its own middle, such as a helmet, to the size of heads.</summary>
    public static Shape Grown(Shape shape) => shape.Size(Large);

    /// <summary>How far the lids turn to close, in degrees.</summary>
    public const float LidsOpen = 58;
    public static Vector3 Lids => Place(new Vector3(0, EyeY, 0));

    public static Shape Make(Person person, Skeleton skeleton)
    {
        float female = person.Female ? 1 : 0, jaw = 1 - 0.12f * female;
        var skull = Shape.Loft(14,
                new(2.85f, 0.07f * jaw, 0.07f, 0, 0.115f, 0.2f), new(2.88f, 0.14f * jaw, 0.135f, 0, 0.085f, 0.25f),
                new(2.96f, 0.195f * jaw, 0.205f, 0, 0.042f, 0.25f),
                new(3.06f, 0.228f * (1 - 0.04f * female), 0.243f, 0, 0.018f, 0.25f), new(3.18f, 0.243f, 0.255f, 0, 0.003f, 0.2f),
                new(3.32f, 0.243f, 0.257f, 0, -0.005f, 0.2f),
                new(3.44f, 0.21f, 0.225f, 0, -0.012f, 0.1f), new(3.53f, 0.11f, 0.12f, 0, -0.02f))
            .Add(Shape.Loft(6, new(3.065f, 0.020f, 0.02f, 0, 0.262f), new(3.085f, 0.034f, 0.040f, 0, 0.268f), new(3.115f, 0.027f, 0.036f, 0, 0.262f),
                new(3.19f, 0.014f, 0.012f, 0, 0.252f)))
            .Add(Shape.Ball(0.03f, 0.066f, 0.048f, 5, 3).Turn(0, 15, -6).Move(0.245f, 3.14f, -0.01f).Both())
            .Paint(person.Skin)
            .Blend("D8553F", point => 0.28f * (1 - Vector3.Distance(new(MathF.Abs(point.X), point.Y, point.Z), new(0.16f, 3.06f, 0.21f)) / 0.10f));

        Shape Glint(int side) =>
            Shape.Box(0.022f, 0.024f, 0.005f, 0).Move(-0.015f, 0.022f, 0.034f).Turn(0, 17 * side, 0).Move(EyeX * side, EyeY, 0.2275f).Paint("FFFFFF");
        skull.Add(
            Eye(0.064f, 1.08f, 0.024f, 0.2275f, "FBF6EE").Both(),
            Eye(0.047f, 1.13f, 0.012f, 0.245f, person.Eyes).Both(),
            Eye(0.024f, 1.15f, 0.005f, 0.257f, "14100E").Both(),
            Glint(1),
            Glint(-1));

        float brow = person.Female ? 0.010f : 0.0155f;
        skull.Add(Shape.Tube(5, (new(0.042f, 3.279f, 0.257f), brow * 0.8f), (new(0.105f, 3.293f, 0.250f), brow),
            (new(0.165f, 3.268f, 0.214f), brow * 0.5f)).Paint(person.HairColor).Both());
        skull.Add(Shape.Tube(4, (new(-0.078f, 3.016f, 0.231f), 0.005f), (new(-0.04f, 2.993f, 0.247f), 0.011f), (new(0.04f, 2.993f, 0.247f), 0.011f),
            (new(0.078f, 3.016f, 0.231f), 0.005f))
            .Paint(person.Female ? "B04E48" : "8E4A3A"));
        skull.Follow(skeleton.Head);

        skull.Add(OpenLids(person).Follow(skeleton.Eyelids));
        return Place(skull);
    }

    /// <summary>Lids that the game closes; those of the head only follow what the body does.</summary>
    public static Model MakeEyes(Person person)
    {
        var model = new Model { Shade = 0 };
        var lids = model.Joint("Lids", null, Lids);
        model.Part("Eyes", Place(OpenLids(person)).Move(-Lids.X, -Lids.Y, 0.002f - Lids.Z), lids);
        model.Clips.Add(Clip.Make("Blink", 0.24f, false, time => new Pose(model).Turn(lids, LidsOpen * Bump(time, 0, 0.4f, 0.55f, 1)), 50));
        return model;
    }

    /// <summary>The lids rest above the eyes, inside the forehead. They come down when their joint, deep in the head, nods.</summary>
    private static Shape OpenLids(Person person) => Eye(0.075f, 1.08f, 0.034f, 0.233f, person.Skin).Blend("000000", 0.07f).Both()
        .Move(0, -EyeY, 0).Turn(-LidsOpen, 0, 0).Move(0, EyeY, 0);

    private static Shape Eye(float radius, float high, float deep, float z, string color) =>
        Shape.Lathe(8, (radius, 0), (radius * 0.72f, deep)).Turn(90, 0, 0).Size(1, high, 1).Turn(0, 17, 0).Move(EyeX, EyeY, z).Paint(color);
}
