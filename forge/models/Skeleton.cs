using System.Numerics;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>An arm or a leg. At rest its elbow or knee would give towards Bend.</summary>
internal sealed record Limb(Joint Upper, Joint Lower, Joint End, Vector3 Bend);

/// <summary>The joints of every person and everything on two legs, so that clips and clothes fit all.</summary>
internal sealed class Skeleton
{
    /// <summary>The distances of elbow and wrist from the shoulder.</summary>
    public const float Elbow = 0.52f, Wrist = 0.98f;

    /// <summary>How far a leg stands from the middle.</summary>
    public const float Leg = 0.19f;

    /// <summary>At rest the arms hang a little off the body.</summary>
    public static readonly Vector3 ArmDirection = Vector3.Normalize(new Vector3(0.62f, -1, 0));

    public Joint Root { get; }
    public Joint Body { get; }
    public Joint Waist { get; }
    public Joint Spine { get; }
    public Joint Head { get; }
    public Joint Eyelids { get; }
    public Limb RightArm { get; }
    public Limb LeftArm { get; }
    public Limb RightLeg { get; }
    public Limb LeftLeg { get; }
    public Joint RightFingers { get; }
    public Joint LeftFingers { get; }

    /// <summary>Where things in the hands are held: forward of the joint is where a weapon points.</summary>
    public Joint RightGrip { get; }
    public Joint LeftGrip { get; }

    /// <summary>The shoulder is the distance of each shoulder from the middle.</summary>
    public Skeleton(Model model, float shoulder)
    {
        Root = model.Joint("Bone_Root");
        Body = model.Joint("Bone_Body", Root, new Vector3(0, 1.66f, 0));
        Waist = model.Joint("Bone_Up_Down", Body, new Vector3(0, 0.14f, 0));
        Spine = model.Joint("Bone_Spine", Waist, new Vector3(0, 0.32f, 0));
        Head = model.Joint("Bone_Head", Spine, new Vector3(0, 0.62f, 0.01f));
        Eyelids = model.Joint("Bone_Eyelids", Head, PersonHead.Lids - Head.ModelPosition);

        (RightArm, RightFingers, RightGrip) = Arm("Right", 1);
        (LeftArm, LeftFingers, LeftGrip) = Arm("Left", -1);
        RightLeg = MakeLeg("Right", 1);
        LeftLeg = MakeLeg("Left", -1);

        model.Joint("Dummy_ArmPoint_Right_1", RightArm.End, RightGrip.Position, RightGrip.Rotation);
        foreach (var (side, x) in new[] { ("Right", 1f), ("Left", -1f) })
        {
            // Weapons hang on the back with the muzzle down, further out beside a backpack.
            var downwards = Quaternion.FromAngles(78, 0, 0) * Quaternion.FromAngles(0, 0, 90);
            model.Joint($"Dummy_EquipPoint_Back_{side}_0", Spine, new Vector3(0.16f * x, 0.2f, -0.36f), downwards);
            model.Joint($"Dummy_EquipPoint_Back_{side}_1", Spine, new Vector3(0.28f * x, 0.2f, -0.36f), downwards);
            model.Joint($"Dummy_EquipPoint_Waist_{side}", Body, new Vector3(0.38f * x, -0.05f, 0), Quaternion.FromAngles(80, 0, 0));
        }
        model.Joint("Dummy_EquipPoint_Back_Middle", Spine, new Vector3(0, 0.12f, -0.19f));
        model.Joint("Dummy_EquipPoint_Waist_Middle", Body, new Vector3(0, 0.1f, -0.24f));
        model.Joint("Dummy_EquipPoint_Helm", Head, PersonHead.Place(new Vector3(0, 3.30f, 0)) - Head.ModelPosition);
        model.Joint("Dummy_EquipPoint_Cloth", Spine, new Vector3(0, 0.1f, 0));

        (Limb, Joint, Joint) Arm(string side, float x)
        {
            var direction = ArmDirection * new Vector3(x, 1, 1);
            var upper = model.Joint($"Bone_UpperArm_{side}", Spine, new Vector3(shoulder * x, 0.42f, 0));
            var lower = model.Joint($"Bone_LowerArm_{side}", upper, direction * Elbow);
            var hand = model.Joint($"Bone_Hand_{side}", lower, direction * (Wrist - Elbow));
            var fingers = model.Joint($"Bone_Fingers_{side}", hand, direction * 0.14f);
            // A held thing points along the arm, its top towards the thumb, a little off the palm.
            var outwards = Vector3.Cross(Vector3.UnitZ, direction);
            var grip = model.Joint($"Dummy_ArmPoint_{side}_0", hand, direction * 0.16f - outwards * (0.05f * x) + new Vector3(0, 0, 0.055f),
                Pose.Axes(outwards, Vector3.UnitZ, direction));
            return (new Limb(upper, lower, hand, -Vector3.UnitZ), fingers, grip);
        }

        Limb MakeLeg(string side, float x)
        {
            var upper = model.Joint($"Bone_UpperLeg_{side}", Body, new Vector3(Leg * x, -0.06f, 0));
            var lower = model.Joint($"Bone_LowerLeg_{side}", upper, new Vector3(0, -0.74f, 0.02f));
            var foot = model.Joint($"Bone_Foot_{side}", lower, new Vector3(0, -0.68f, -0.05f));
            return new Limb(upper, lower, foot, Vector3.UnitZ);
        }
    }
}
