using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// Trunk, arms and legs in their clothes, and the head.
internal sealed class PersonBody(Person person, Skeleton skeleton)
{
    /// 1 for what is narrower or wider on a woman.
    private readonly float mFemale = person.Female ? 1 : 0;

    public Shape Build()
    {
        var body = new Shape().Add(Trunk(), Belt(), Neck(), PersonHead.Build(person, skeleton));
        body.Add(Arm(skeleton.RightArm, skeleton.RightFingers, 1), Arm(skeleton.LeftArm, skeleton.LeftFingers, -1));
        body.Add(Leg(skeleton.RightLeg, 1), Leg(skeleton.LeftLeg, -1));
        return body.Blend("2A2018", point => 0.25f * (1 - point.Y / 0.9f));      // dust of the road
    }

    /// Which joints hold a point of the trunk, or of clothes over it.
    public static Hold TrunkHold(Skeleton skeleton, Vector3 point)
    {
        float waist = skeleton.Waist.ModelPlace.Y, chest = skeleton.Spine.ModelPlace.Y;
        if (point.Y < waist) return new Hold(skeleton.Body, skeleton.Waist, Rise(point.Y, waist - 0.16f, waist) * 0.5f);
        return new Hold(skeleton.Waist, skeleton.Spine, Rise(point.Y, waist + 0.05f, chest));
    }

    private Shape Trunk() => Shape.Loft(14,
            new Ring(1.50f, 0.29f, 0.20f, Square: 0.45f),
            new Ring(1.60f, 0.325f + 0.015f * mFemale, 0.225f, Square: 0.4f),
            new Ring(1.76f, 0.30f - 0.02f * mFemale, 0.205f, Square: 0.35f),
            new Ring(1.92f, 0.29f - 0.05f * mFemale, 0.195f - 0.01f * mFemale, Square: 0.3f),
            new Ring(2.16f, 0.35f - 0.045f * mFemale, 0.225f, 0, 0.012f, 0.3f),
            new Ring(2.36f, 0.40f - 0.06f * mFemale, 0.24f + 0.035f * mFemale, 0, 0.02f + 0.02f * mFemale, 0.3f),
            new Ring(2.54f, 0.415f - 0.07f * mFemale, 0.215f, Square: 0.3f),
            new Ring(2.65f, 0.36f - 0.06f * mFemale, 0.175f, 0, -0.01f, 0.25f),
            new Ring(2.72f, 0.20f, 0.15f, 0, -0.01f),
            new Ring(2.73f, 0.17f, 0.15f, 0, -0.005f),
            new Ring(2.78f, 0.155f, 0.145f, 0, -0.005f),
            new Ring(2.775f, 0.12f, 0.11f, 0, -0.005f))
        .Paint(person.Shirt).Paint(person.Trousers, (point, _) => point.Y < 1.72f).Paint(person.Trim, (point, _) => point.Y > 2.70f)
        .Follow(point => TrunkHold(skeleton, point));

    private Shape Belt() => Shape.Loft(14,
            new Ring(1.66f, 0.333f, 0.232f, Square: 0.38f), new Ring(1.69f, 0.34f, 0.24f, Square: 0.38f),
            new Ring(1.75f, 0.335f, 0.236f, Square: 0.38f), new Ring(1.77f, 0.31f, 0.22f, Square: 0.38f)).Paint(person.Boots)
        .Add(Shape.Box(0.13f, 0.10f, 0.05f, 0.015f).Move(0, 1.715f, 0.235f).Paint("C9A24B"))
        .Follow(skeleton.Body);

    private Shape Neck() => Shape.Loft(10, new Ring(2.66f, 0.125f, 0.115f), new Ring(2.95f, 0.115f, 0.115f, 0, 0.015f))
        .Paint(person.Skin).Follow(point => new Hold(skeleton.Spine, skeleton.Head, Rise(point.Y, 2.7f, 2.84f)));

    /// Made upright from the shoulder to the fingers, then laid into the rest pose.
    private Shape Arm(Limb limb, Joint fingers, int side)
    {
        float elbow = limb.Lower.Place.Length(), wrist = elbow + limb.End.Place.Length(), thick = 1 - 0.13f * mFemale;
        Ring Ring(float y, float halfX, float halfZ, float square) => new(y, halfX * thick, halfZ * thick, Square: square);
        var arm = Shape.Loft(10,
                Ring(-0.10f, 0.07f, 0.07f, 0), Ring(-0.06f, 0.135f, 0.135f, 0.1f), Ring(0.04f, 0.165f, 0.165f, 0.1f), Ring(0.17f, 0.15f, 0.155f, 0.1f),
                Ring(0.33f, 0.135f, 0.14f, 0.15f), Ring(0.345f, 0.142f, 0.147f, 0.15f), Ring(0.36f, 0.11f, 0.115f, 0.1f), Ring(elbow - 0.05f, 0.105f, 0.11f, 0.1f),
                Ring(elbow + 0.06f, 0.11f, 0.115f, 0.1f), Ring(elbow + 0.17f, 0.115f, 0.115f, 0.1f), Ring(wrist - 0.08f, 0.085f, 0.082f, 0.1f), Ring(wrist + 0.02f, 0.075f, 0.075f, 0.1f))
            .Paint(person.Skin)
            .Paint(person.Shirt, (point, _) => point.Y < person.Sleeve)
            .Paint(person.Trim, (point, _) => point.Y > person.Sleeve - 0.032f && point.Y < person.Sleeve)
            .Follow(point => point.Y < 0.1f ? new Hold(limb.Upper, skeleton.Spine, 0.35f * Rise(-point.Y, -0.1f, 0.1f))
                : point.Y < wrist - 0.1f ? new Hold(limb.Upper, limb.Lower, Rise(point.Y, elbow - 0.09f, elbow + 0.09f))
                : new Hold(limb.Lower, limb.End, Rise(point.Y, wrist - 0.08f, wrist)));
        arm.Add(Hand(wrist).Follow(point => new Hold(limb.End, fingers, Rise(point.Y, wrist + 0.12f, wrist + 0.18f))));
        return Placed(arm.Along(Vector3.Zero, Skeleton.ArmDirection).Move(skeleton.RightArm.Upper.ModelPlace), side);
    }

    private Shape Hand(float wrist) => Shape.Loft(8,
            new Ring(wrist - 0.04f, 0.09f, 0.09f, Square: 0.3f), new Ring(wrist + 0.01f, 0.10f, 0.10f, Square: 0.3f), new Ring(wrist + 0.03f, 0.085f, 0.095f, Square: 0.4f),
            new Ring(wrist + 0.12f, 0.08f, 0.125f, Square: 0.5f), new Ring(wrist + 0.21f, 0.075f, 0.115f, Square: 0.5f), new Ring(wrist + 0.28f, 0.05f, 0.08f, Square: 0.4f))
        .Add(Shape.Stick(new Vector3(0, wrist + 0.05f, 0.08f), new Vector3(-0.035f, wrist + 0.19f, 0.16f), 0.045f, 0.032f))
        .Paint(person.Gloves);

    private Shape Leg(Limb limb, int side)
    {
        float x = skeleton.RightLeg.Upper.ModelPlace.X, wide = 1 + 0.03f * mFemale;
        var trousers = Shape.Loft(10,
                new Ring(0.34f, 0.125f, 0.13f, x, -0.045f, 0.15f), new Ring(0.42f, 0.155f, 0.16f, x, -0.035f, 0.2f), new Ring(0.62f, 0.145f, 0.155f, x, -0.015f, 0.2f),
                new Ring(0.80f, 0.14f, 0.15f, x, 0.01f, 0.2f), new Ring(0.93f, 0.15f, 0.16f, x, 0.015f, 0.25f), new Ring(1.20f, 0.17f * wide, 0.185f, x, 0, 0.25f),
                new Ring(1.46f, 0.185f * wide, 0.205f, x - 0.005f, 0, 0.3f), new Ring(1.62f, 0.15f, 0.19f, x - 0.03f, 0, 0.3f))
            .Paint(person.Trousers)
            .Follow(point => point.Y < 1.1f ? new Hold(limb.Lower, limb.Upper, Rise(point.Y, 0.76f, 0.96f)) : new Hold(limb.Upper, skeleton.Body, 0.5f * Rise(point.Y, 1.42f, 1.62f)));
        var shaft = Shape.Loft(10,
                new Ring(0.10f, 0.12f, 0.14f, x, -0.05f, 0.3f), new Ring(0.34f, 0.125f, 0.135f, x, -0.05f, 0.2f), new Ring(0.42f, 0.145f, 0.15f, x, -0.045f, 0.2f), new Ring(0.44f, 0.12f, 0.125f, x, -0.045f, 0.2f))
            .Paint(person.Boots).Follow(point => new Hold(limb.Lower, limb.End, 1 - Rise(point.Y, 0.16f, 0.3f)));
        var shoe = Shape.Loft(12,
                new Ring(0.03f, 0.128f, 0.235f, x, 0.035f, 0.45f), new Ring(0.06f, 0.138f, 0.245f, x, 0.035f, 0.45f), new Ring(0.13f, 0.132f, 0.235f, x, 0.03f, 0.4f),
                new Ring(0.20f, 0.115f, 0.19f, x, -0.005f, 0.3f), new Ring(0.25f, 0.10f, 0.14f, x, -0.045f, 0.3f)).Paint(person.Boots)
            .Add(Shape.Loft(12, new Ring(0, 0.135f, 0.245f, x, 0.035f, 0.45f), new Ring(0.055f, 0.148f, 0.258f, x, 0.035f, 0.45f)).Paint("1E1A17"))
            .Follow(limb.End);
        return Placed(trousers.Add(shaft, shoe), side);
    }

    /// Limbs are made for the right side.
    private static Shape Placed(Shape limb, int side) => side > 0 ? limb : limb.Size(-1, 1, 1);
}
