using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>A pose with what all people do in the same way: stand, step, blink, hold a gun.</summary>
internal sealed class PersonPose(Model model, Skeleton bones) : Pose(model)
{
    /// <summary>How high the ankle is while the sole stands on the ground.</summary>
    private const float Ankle = 0.18f;

    public Skeleton Bones => bones;
    public Vector3 Chest => Place(bones.Spine);

    /// <summary>Adds a clip to the model. The function gets a fresh pose, and the time from 0 to 1.</summary>
    public static void AddClip(
        Model model, Skeleton bones, string name, float length, bool loops, Action<PersonPose, float> pose, params (float, string)[] marks)
        => model.Clips.Add(Clip.Make(name, length, loops, time =>
        {
            var moment = new PersonPose(model, bones);
            pose(moment, time);
            return moment;
        }, marks: marks));

    /// <summary>Moves the hips away from where they are at rest, and the whole body with them.</summary>
    public PersonPose Shift(float x, float y, float z)
    {
        Shift(bones.Body, x, y, z);
        return this;
    }

    /// <summary>Stands with the feet apart, the left one ahead.</summary>
    public PersonPose Stand(float apart = 0, float ahead = 0.14f)
    {
        Foot(bones.RightLeg, 0.22f + apart, -ahead, 16);
        Foot(bones.LeftLeg, -0.22f - apart, ahead, -8);
        return this;
    }

    /// <summary>Puts a sole flat on the ground, its tip turned by some degrees. The knee bends over the tip.</summary>
    public PersonPose Foot(Limb leg, float x, float z, float turn = 0, float lift = 0, float pitch = 0)
    {
        var (sine, cosine) = MathF.SinCos(turn * MathF.PI / 180);
        Reach(leg, new Vector3(x, Ankle + lift, z), new Vector3(sine, 0, cosine)).Face(leg.End, pitch, turn);
        return this;
    }

    /// <summary>The part of a run in which one foot stands on the ground.</summary>
    public const float Grounded = 0.28f;

    /// <summary>Moves one leg through a step of a run.</summary>
    public PersonPose Step(Limb leg, float x, float time, float stride, float lift)
    {
        time -= MathF.Floor(time);
        float swing = MathF.PI * (time - Grounded) / (1 - Grounded);
        float z = -stride * MathF.Cos(swing), air = MathF.Sin(swing);
        if (time < Grounded)
        {
            z = stride * (1 - 2 * time / Grounded);
            air = 0;
        }
        float push = Rise(-z, stride * 0.4f, stride) * (1 - air), reach = Rise(z, stride * 0.4f, stride);
        // The heel comes up behind the body before the knee swings forward.
        float heel = air * Rise(1 - time, 0, 0.5f);
        return Foot(leg, x, z - 0.14f, 0, lift * air + 0.14f * push + 0.16f * heel, 40 * push + 62 * heel - 16 * reach * (1 - push));
    }

    /// <summary>Bends the fingers; 80 closes them around a grip, -20 stretches them.</summary>
    public PersonPose Fingers(float right, float left)
    {
        Turn(bones.RightFingers, 0, 0, -right).Turn(bones.LeftFingers, 0, 0, left);
        return this;
    }

    /// <summary>Closes the eyes for a moment at each of the times.</summary>
    public PersonPose Blink(float time, float length, params ReadOnlySpan<float> at)
    {
        float closed = 0.1f;
        foreach (float moment in at) closed = MathF.Max(closed, 1 - MathF.Abs(time * length - moment) / 0.11f);
        Turn(bones.Eyelids, PersonHead.LidsOpen * (0.2f + 0.8f * Rise(closed, 0, 0.6f)));
        return this;
    }

    /// <summary>Turns hips and chest to the right, so that the left hand reaches the barrel. The face stays ahead.</summary>
    public PersonPose Sideways(float lean = 3, float nod = 0)
    {
        Turn(bones.Body, lean * 0.4f, 20).Turn(bones.Spine, lean, 19).Face(bones.Head, nod, 0, -4);
        return this;
    }

    /// <summary>
    /// Holds a long gun at the right shoulder. A kick pushes it back; a positive pitch lowers the muzzle, a positive yaw swings it right.
    /// </summary>
    public PersonPose HoldRifle(float kick = 0, float pitch = 0, float yaw = 0, float leftHand = 0.56f)
    {
        var direction = Vector3.Transform(Vector3.UnitZ, Turned(pitch, yaw));
        var grip = Place(bones.RightArm.Upper) + new Vector3(-0.13f, 0.05f, 0.17f) + direction * (0.62f - kick);
        return GripRifle(grip, direction, leftHand);
    }

    /// <summary>Puts both hands on a long gun, wherever it is.</summary>
    public PersonPose GripRifle(Vector3 grip, Vector3 direction, float leftHand = 0.56f)
    {
        Hold(bones.RightArm, bones.RightGrip, grip, direction, Vector3.UnitY, new Vector3(1, -0.8f, -0.1f));
        SupportRifle(grip + direction * leftHand + new Vector3(0, 0.06f, 0), direction);
        return Fingers(75, 50);
    }

    public PersonPose SupportRifle(Vector3 position, Vector3 direction)
    {
        Hold(bones.LeftArm, bones.LeftGrip, position, direction + new Vector3(0.45f, 0.1f, 0), new Vector3(-1, 0.35f, 0),
            new Vector3(-0.6f, -1, 0.1f));
        return this;
    }

    /// <summary>Stretches both arms out with a pistol.</summary>
    public PersonPose HoldPistol(float kick = 0, float pitch = 0)
    {
        var direction = Vector3.Transform(Vector3.UnitZ, Turned(pitch, 0));
        var grip = Chest + new Vector3(0.05f, 0.40f, 0) + direction * (0.95f - kick);
        Hold(bones.RightArm, bones.RightGrip, grip, direction, Vector3.UnitY, new Vector3(1, -0.7f, 0));
        Hold(bones.LeftArm, bones.LeftGrip, grip + new Vector3(-0.03f, -0.09f, 0.02f), direction + new Vector3(0.7f, 0, 0), Vector3.UnitY,
            new(-1, -0.8f, 0));
        return Fingers(75, 70);
    }

    private static Quaternion Turned(float pitch, float yaw) => Quaternion.CreateFromYawPitchRoll(yaw * MathF.PI / 180, pitch * MathF.PI / 180, 0);
}
