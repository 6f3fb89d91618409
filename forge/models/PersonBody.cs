/*
 * Builds a person's body from stacked rings whose sizes follow from sex, build and clothes. Each
 * piece is modelled at rest and painted, then every point gets a Hold that shares it between two
 * joints according to its height. Arm pieces are made upright and laid into place by OnArms; leg
 * pieces are made where the right leg stands. In both cases the left side is a second build that
 * follows the left joints and is then mirrored, so the rest pose has to be symmetrical. Make joins
 * the pieces, while Trousers returns its own.
 */
using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>Trunk, arms and legs in their clothes, and the head.</summary>
internal sealed class PersonBody(Person person, Skeleton skeleton)
{
    /// <summary>The radius of an arm, from within the shoulder to the wrist.</summary>
    private static readonly (float Y, float Radius)[] sArm =
    [
        (-0.12f, 0.05f), (-0.08f, 0.098f), (0.00f, 0.132f), (0.11f, 0.143f), (0.30f, 0.130f), (0.43f, 0.116f), (0.52f, 0.112f),
        (0.61f, 0.112f), (0.72f, 0.108f), (0.88f, 0.082f), (1.00f, 0.074f),
    ];

    private readonly float mFemale = person.Female ? 1 : 0;
    /// <summary>
    /// A Build of 0 leaves the sizes as they are, and a Build of 1 adds 7 percent.
    /// </summary>
    private readonly float mWide = 1 + 0.07f * person.Build;

    /// <summary>Makes the whole person but the trousers.</summary>
    public Shape Make() => Dusty(new Shape()
        .Add(Shirt(), OnArms(BareArm), Hands(), Belt(), Boots(), Neck(), PersonHead.Make(person, skeleton)));

    /// <summary>Darkens a shape towards the feet.</summary>
    private static Shape Dusty(Shape shape) => shape.Blend("2A2018", point => 0.3f * (1 - point.Y / 0.9f));

    public Shape Shirt() => Chest().Follow(point => TrunkHold(skeleton, point)).Add(OnArms(Sleeve));
    /// <summary>
    /// Dusted here because Make leaves the trousers out. The dust is 0.3 strong at the ground and
    /// gone at 0.9.
    /// </summary>
    public Shape Trousers() => Dusty(Hips().Follow(point => TrunkHold(skeleton, point)).Add(OnLegs(TrouserLeg)));
    public Shape Boots() => OnFeet(Boot);
    public Shape Hands() => OnArms(() => Hand().Move(0, Skeleton.Wrist, 0));

    /// <summary>Which joints hold a point of the trunk, or of clothes over it.</summary>
    public static Hold TrunkHold(Skeleton skeleton, Vector3 point)
    {
        float waist = skeleton.Waist.ModelPosition.Y, chest = skeleton.Spine.ModelPosition.Y;
        // The last value of a Hold is the share of the second joint. The vest in PersonOutfit uses
        // the same split, so it moves with the shirt.
        return point.Y < waist
            ? new Hold(skeleton.Body, skeleton.Waist, Rise(point.Y, waist - 0.16f, waist) * 0.5f)
            : new Hold(skeleton.Waist, skeleton.Spine, Rise(point.Y, waist + 0.05f, chest));
    }

    /// <summary>A cross section of the trunk: half its width on men and on women.</summary>
    private Ring Around(float y, float man, float woman, float depth, float z = 0, float square = 0.3f) =>
        new(y, float.Lerp(man, woman, mFemale) * mWide, depth * mWide, 0, z, square);

    private Shape Hips() =>
        Shape.Loft(14, Around(1.40f, 0.16f, 0.16f, 0.12f), Around(1.52f, 0.27f, 0.28f, 0.175f),
        Around(1.65f, 0.318f, 0.325f, 0.217f, 0, 0.38f), Around(1.70f, 0.31f, 0.31f, 0.215f, 0, 0.38f))
        .Paint(person.Trousers);

    private Shape Chest()
    {
        // Half of this also shifts the ring ahead, so at a Build of 0 the front gains 0.0525 and
        // the back only 0.0175.
        float bust = 0.035f * mFemale;
        var shirt = Shape.Loft(12,
                Around(1.70f, 0.305f, 0.29f, 0.21f, 0, 0.35f), Around(1.76f, 0.318f, 0.29f, 0.22f, 0, 0.35f), Around(1.92f, 0.30f, 0.255f, 0.20f),
                Around(2.16f, 0.35f, 0.30f, 0.225f, 0.012f),
                Around(2.36f, 0.40f, 0.335f, 0.24f + bust, 0.02f + bust / 2), Around(2.52f, 0.415f, 0.35f, 0.215f),
                Around(2.62f, 0.355f, 0.30f, 0.18f, -0.005f, 0.2f), Around(2.69f, 0.22f, 0.20f, 0.155f, -0.005f, 0),
                Around(2.70f, 0.15f, 0.15f, 0.14f, 0, 0))
            .Paint(person.Shirt);
        // Build does not change the collar. Its last ring lies lower than the one before, which
        // folds the edge inwards.
        var collar = Shape.Loft(14, new(2.64f, 0.155f, 0.12f), new(2.685f, 0.185f, 0.16f, 0, 0.002f), new(2.745f, 0.168f, 0.158f, 0, 0.005f),
            new(2.73f, 0.13f, 0.12f)).Paint(person.Trim);
        return shirt.Add(collar);
    }

    /// <summary>
    /// Covers the seam at 1.70 where hips and chest meet, so its rings have to stay wider than
    /// theirs. The darkening comes before the buckle is added, which keeps the buckle bright.
    /// </summary>
    private Shape Belt() =>
        Shape.Loft(12, Around(1.66f, 0.335f, 0.332f, 0.236f, 0, 0.38f), Around(1.74f, 0.334f, 0.322f, 0.236f, 0, 0.38f),
        Around(1.755f, 0.31f, 0.30f, 0.22f, 0, 0.38f))
        .Paint(person.Boots).Blend("000000", 0.25f)
        .Add(Shape.Box(0.12f, 0.095f, 0.04f, 0.012f).Move(0, 1.705f, 0.238f * mWide).Paint("C9A24B"))
        .Follow(skeleton.Body);

    private Shape Neck() => Shape.Loft(10, new(2.70f, 0.135f, 0.13f), new(2.90f, 0.125f, 0.125f, 0, 0.015f))
        .Paint(person.Skin).Follow(point => new Hold(skeleton.Spine, skeleton.Head, Rise(point.Y, 2.7f, 2.84f)));

    /// <summary>Puts a shape on both arms. It is made upright from the shoulder to the fingers, then laid into the rest pose.</summary>
    public Shape OnArms(Func<Shape> make)
    {
        return Arm(skeleton.RightArm, skeleton.RightFingers).Add(Arm(skeleton.LeftArm, skeleton.LeftFingers).Size(-1, 1, 1));

        // Follow has to come before Along, because ArmHold reads the height along the upright arm.
        // Both arms go to the right shoulder, since the left one is mirrored afterwards.
        Shape Arm(Limb limb, Joint fingers) => make().Follow(point => ArmHold(limb, fingers, point.Y))
            .Along(Vector3.Zero, Skeleton.ArmDirection).Move(skeleton.RightArm.Upper.ModelPosition);
    }

    /// <summary>
    /// Neighbouring cases have to agree where they meet, or the surface would tear as the arm
    /// bends: at 0.1 both give the upper arm alone.
    /// </summary>
    private Hold ArmHold(Limb limb, Joint fingers, float y) => y switch
    {
        < 0.1f => new Hold(limb.Upper, skeleton.Spine, 0.35f * Rise(-y, -0.1f, 0.1f)),
        < Skeleton.Wrist - 0.1f => new Hold(limb.Upper, limb.Lower, Rise(y, Skeleton.Elbow - 0.1f, Skeleton.Elbow + 0.1f)),
        < Skeleton.Wrist + 0.1f => new Hold(limb.Lower, limb.End, Rise(y, Skeleton.Wrist - 0.08f, Skeleton.Wrist)),
        _ => new Hold(limb.End, fingers, Rise(y, Skeleton.Wrist + 0.12f, Skeleton.Wrist + 0.16f)),
    };

    /// <summary>
    /// The skin starts 0.03 inside the sleeve, so that no gap shows. A Sleeve of 0.6 gives rings at
    /// 0.57, 0.61, 0.72, 0.88 and 1.00.
    /// </summary>
    private Shape BareArm() =>
        Shape.Loft(8, [RingOfArm(person.Sleeve - 0.03f, 0), .. sArm.Where(place => place.Y > person.Sleeve).Select(place => RingOfArm(place.Y, 0))])
        .Paint(person.Skin);

    private Shape Sleeve()
    {
        float end = person.Sleeve;
        // With a Sleeve of 0.6 the cloth takes the places up to 0.52 and ends at 0.57, hidden
        // under the wider hem that runs from 0.54 to 0.60.
        var upper = sArm.Where(place => place.Y < end - 0.06f).Select(place => RingOfArm(place.Y, 0.006f));
        return Shape.Loft(8, [.. upper, RingOfArm(end - 0.03f, 0.012f)]).Paint(person.Shirt)
            .Add(Shape.Loft(8, RingOfArm(end - 0.06f, 0.008f), RingOfArm(end - 0.05f, 0.023f), RingOfArm(end, 0.023f)).Paint(person.Trim));
    }

    private Ring RingOfArm(float y, float looser)
    {
        // The clamp keeps next at 1 or more, so that there is a place before it. A y may be 1.00
        // at most, the last height in sArm.
        int next = Math.Clamp(Array.FindIndex(sArm, place => place.Y >= y), 1, sArm.Length - 1);
        var from = sArm[next - 1];
        var to = sArm[next];
        // At 0.2 the radius is 0.09 / 0.19 of the way from 0.143 to 0.130, about 0.137. The slack
        // is added after women's arms are thinned, so cloth stands off the skin equally on both.
        float radius = (float.Lerp(from.Radius, to.Radius, (y - from.Y) / (to.Y - from.Y)) * (1 - 0.13f * mFemale) + looser) * mWide;
        return new Ring(y, radius, radius * 1.03f, Square: 0.1f);
    }

    /// <summary>A relaxed hand from the wrist upwards, the palm towards +x and the thumb towards +z.</summary>
    private Shape Hand()
    {
        string glove = person.Gloves ?? person.Skin;
        var hand = Shape.Loft(7, new(-0.02f, 0.062f, 0.066f, Square: 0.2f), new(0.04f, 0.056f, 0.088f, Square: 0.4f),
            new(0.13f, 0.052f, 0.108f, 0, 0.004f, 0.5f), new(0.155f, 0.035f, 0.095f, Square: 0.5f));
        if (person.Gloves != null) hand.Add(Shape.Loft(8, new(-0.07f, 0.096f, 0.098f), new(0, 0.086f, 0.092f)));
        hand.Paint(glove);
        for (int finger = 0; finger < 4; finger++)
        {
            // Finger 0 is next to the thumb at 0.078 and finger 3 is at -0.075. Bent shrinks z
            // along the finger, so the tips draw together.
            float z = 0.078f - 0.051f * finger, length = finger switch { 0 => 0.92f, 3 => 0.78f, _ => 1 };
            Vector3 Bent(float along, float palm) => new(palm * length, 0.135f + along * length, z * (1 - along));
            hand.Add(Shape.Tube(4, (Bent(0, 0), 0.027f), (Bent(0.075f, 0.014f), 0.027f), (Bent(0.145f, 0.058f), 0.018f)).Paint(glove));
        }
        return hand.Add(Shape.Tube(5, (new(0.01f, 0.02f, 0.05f), 0.036f), (new(0.035f, 0.085f, 0.115f), 0.031f),
            (new(0.055f, 0.145f, 0.125f), 0.020f)).Paint(glove));
    }

    /// <summary>Puts a shape on both legs. It is made for the right one, where it stands at rest, and mirrored for the left one.</summary>
    public Shape OnLegs(Func<Shape> make) => OnLegs(make, LegHold);
    public Shape OnFeet(Func<Shape> make) => OnLegs(make, BootHold);
    public Shape OnHips(Func<Shape> make) => OnLegs(make, HipHold);

    /// <summary>
    /// The left copy gets its joints while it still stands on the right, and only then changes
    /// sides.
    /// </summary>
    private Shape OnLegs(Func<Shape> make, Func<Limb, float, Hold> hold) => make().Follow(point => hold(skeleton.RightLeg, point.Y))
        .Add(make().Follow(point => hold(skeleton.LeftLeg, point.Y)).Size(-1, 1, 1));

    /// <summary>
    /// The knee bends between 0.74 and 0.98. At 1.12 both cases give the upper leg alone, and
    /// further up the body's share grows to a half.
    /// </summary>
    private Hold LegHold(Limb limb, float y) => y < 1.12f ? new Hold(limb.Lower, limb.Upper, Rise(y, 0.74f, 0.98f))
        : new Hold(limb.Upper, skeleton.Body, 0.5f * Rise(y, 1.42f, 1.62f));

    private Hold HipHold(Limb limb, float y) => new(limb.Upper, skeleton.Body, Rise(y, 1.42f, 1.72f));
    /// <summary>
    /// The share is turned round: below 0.16 the foot alone holds the boot, above 0.3 the lower leg
    /// does.
    /// </summary>
    private static Hold BootHold(Limb limb, float y) => new(limb.Lower, limb.End, 1 - Rise(y, 0.16f, 0.3f));

    private Shape TrouserLeg()
    {
        float thick = mWide * (1 + 0.02f * mFemale);
        // A positive inwards moves the ring towards the middle of the body, which brings the top
        // of the leg in under the hips.
        Ring Ring(float y, float halfX, float halfZ, float z, float square = 0.2f, float inwards = 0) =>
            new(y, halfX * thick, halfZ * thick, Skeleton.Leg - inwards, z, square);
        return Shape.Loft(9,
                Ring(0.38f, 0.112f, 0.118f, -0.045f), Ring(0.45f, 0.142f, 0.15f, -0.04f), Ring(0.56f, 0.152f, 0.16f, -0.025f),
                Ring(0.74f, 0.142f, 0.152f, 0), Ring(0.86f, 0.148f, 0.158f, 0.018f),
                Ring(0.98f, 0.155f, 0.165f, 0.012f, 0.25f), Ring(1.22f, 0.172f, 0.187f, 0, 0.25f), Ring(1.48f, 0.184f, 0.208f, 0, 0.3f, 0.005f),
                Ring(1.66f, 0.158f, 0.212f, 0, 0.3f, 0.03f))
            .Add(Shape.Box(0.05f, 0.24f, 0.22f, 0).Turn(0, 0, 3).Move(Skeleton.Leg + 0.165f * thick, 1.16f, 0).Blend("000000", 0.12f),
                Shape.Box(0.06f, 0.06f, 0.23f, 0).Turn(0, 0, 3).Move(Skeleton.Leg + 0.169f * thick, 1.27f, 0).Blend("000000", 0.2f))
            .Paint(person.Trousers);
    }

    /// <summary>
    /// The upper rim, from 0.35 to 0.42, is wider than the trouser leg that begins inside it at
    /// 0.38, so the trousers look tucked in.
    /// </summary>
    private Shape Boot()
    {
        const float x = Skeleton.Leg;
        return Shape.Loft(9, new(0.10f, 0.12f, 0.14f, x, -0.05f, 0.3f), new(0.36f, 0.128f, 0.138f, x, -0.05f, 0.2f)).Paint(person.Boots)
            .Add(Shape.Loft(9, new(0.35f, 0.150f, 0.158f, x, -0.048f, 0.2f), new(0.42f, 0.156f, 0.165f, x, -0.045f, 0.2f)).Paint(person.Boots)
                .Blend("FFFFFF", 0.10f),
                Shape.Loft(9,
                new(0.04f, 0.132f, 0.24f, x, 0.035f, 0.45f), new(0.13f, 0.134f, 0.24f, x, 0.032f, 0.4f),
                new(0.20f, 0.118f, 0.195f, x, -0.002f, 0.3f), new(0.26f, 0.105f, 0.14f, x, -0.045f, 0.3f)).Paint(person.Boots),
                Shape.Loft(9, new(0, 0.138f, 0.25f, x, 0.035f, 0.45f), new(0.06f, 0.15f, 0.262f, x, 0.035f, 0.45f)).Paint("1E1A17"));
    }
}
