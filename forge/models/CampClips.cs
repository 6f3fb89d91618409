/*
 * Builds the looping idle clips of the camp, a single spin on a stool and the postures after a
 * battle, and puts them into the model. AddTo hands PersonPose.AddClip a function of time for each
 * clip, where time is the share of the clip that has passed, from 0 to 1. Two local wrappers give
 * their clips a common base: Add brings blinking and a breath wave, AddAfter a bob of the body.
 * The body is brought into place first and the hands after it, because they are placed from where
 * the chest or the hips have ended up.
 */
using System.Numerics;
using Vorrelund.Engine;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>How people stand and sit about in the camp: breathing, looking around, shifting their weight.</summary>
internal static class CampClips
{
    /// <summary>
    /// In seconds. The blink times in Add have to stay below it, and the three breath waves there
    /// make one breath last 3 seconds.
    /// </summary>
    private const float Length = 9;

    public static void AddTo(Model model, Skeleton bones)
    {
        void Add(string name, Action<PersonPose, float, float> pose) =>
            PersonPose.AddClip(model, bones, name, Length, true, (moment, time) =>
            {
                moment.Blink(time, Length, 0.9f, 3.7f, 4.1f, 7.2f);
                // The factor on time has to be a whole number, or the breath would jump where the
                // loop starts again.
                pose(moment, time, Wave(3 * time));
            });

        // The gun held low across the body.
        Add("Camp_Rifle", (pose, time, breath) =>
        {
            Rest(pose, time, breath, 1);
            var direction = new Vector3(-0.72f, -0.40f, 0.42f).Normalized;
            pose.GripRifle(pose.Chest + new Vector3(0.25f, -0.22f + 0.008f * breath, 0.40f), direction, 0.52f);
        });
        // Empty hands, the thumbs behind the belt.
        Add("Camp_Easy", (pose, time, breath) =>
        {
            Rest(pose, time, breath, 1);
            // The hands are placed from the hips and not from the chest, so the breathing of the
            // spine does not pull them off the belt.
            var hips = pose.Place(bones.Body);
            pose.Hold(bones.RightArm, bones.RightGrip, hips + new Vector3(0.29f, 0.06f, 0.24f), new(-0.75f, -0.6f, 0.1f), new(0, 0.4f, 1),
                new(1, 0, -0.5f));
            pose.Hold(bones.LeftArm, bones.LeftGrip, hips + new Vector3(-0.29f, 0.06f, 0.24f), new(0.75f, -0.6f, 0.1f), new(0, 0.4f, 1),
                new(-1, 0, -0.5f));
            pose.Fingers(40, 40);
        });
        // One hand on the hip, the other at the strap of the backpack.
        Add("Camp_Hips", (pose, time, breath) =>
        {
            Rest(pose, time, breath, -1);
            var hips = pose.Place(bones.Body);
            var chest = pose.Chest;
            pose.Hold(bones.RightArm, bones.RightGrip, hips + new Vector3(0.35f, 0.12f, 0.12f), new(-0.55f, -0.55f, 0.6f), new(0, 0.7f, 1),
                new(1, 0.1f, -0.55f));
            pose.Hold(bones.LeftArm, bones.LeftGrip, chest + new Vector3(-0.24f, 0.18f + 0.01f * breath, 0.34f), new(0.35f, 0.9f, 0.05f),
                new(0.2f, 0, 1), new(-0.9f, -0.9f, -0.2f));
            // The first number bends the fingers of the right hand, the second those of the left,
            // which closes round the strap.
            pose.Fingers(25, 70);
        });
        Add("Camp_Crossed", (pose, time, breath) =>
        {
            Rest(pose, time, breath, 1);
            var chest = pose.Chest;
            // Both hands cross the middle, the right one to x -0.24 and the left one to 0.22. The
            // right one is 0.06 higher and 0.02 further forward, which keeps the arms apart.
            pose.Hold(bones.RightArm, bones.RightGrip, chest + new Vector3(-0.24f, 0.08f + 0.01f * breath, 0.40f), new(-1, 0.15f, -0.15f),
                new(0, 1, 0.2f), new(1, -0.9f, 0.1f));
            pose.Hold(bones.LeftArm, bones.LeftGrip, chest + new Vector3(0.22f, 0.02f + 0.01f * breath, 0.38f), new(1, 0.12f, -0.25f),
                new(0, 1, 0.2f), new(-1, -0.9f, 0.1f));
            pose.Fingers(25, 10);
        });
        // Sitting on a log, elbows on the knees; sometimes the hands are rubbed.
        Add("Camp_Sit", (pose, time, breath) =>
            Sit(pose, breath, Bump(time, 0.45f, 0.53f, 0.72f, 0.80f), Bump(time, 0.10f, 0.14f, 0.30f, 0.34f) * Wave(time * 26)));

        // Turning round once on the camp's stool, with the feet in the air.
        PersonPose.AddClip(model, bones, "Camp_Spin", Camp.SpinLength, false, (moment, time) =>
        {
            float lift = Bump(time, 0.06f, 0.2f, 0.82f, 0.95f);
            Sit(moment, 0, 0, 0);
            // Replaces the feet that Sit has set. At full lift both are 0.3 up and almost level in
            // front, at 0.80 + 0.25 = 1.05 and 0.64 + 0.40 = 1.04. The root turns last, so the
            // feet are placed before the whole body goes round.
            moment.Foot(bones.RightLeg, 0.26f, 0.80f + 0.25f * lift, 8, 0.3f * lift, -12 * lift)
                .Foot(bones.LeftLeg, -0.26f, 0.64f + 0.4f * lift, -8, 0.3f * lift, -12 * lift)
                .Turn(bones.Root, 0, Camp.Spin(time));
        });

        // After a battle: the gun over the head or a fist beside the lowered gun when it was won, and a posture for when it was lost.
        AddAfter("Camp_Cheer", 1.3f, (pose, jump) =>
        {
            pose.Turn(bones.Spine, -8 - 3 * jump, 0, 3 * jump).Turn(bones.Head, -12 - 4 * jump);
            pose.GripRifle(pose.Chest + new Vector3(0.5f, 1.5f + 0.12f * jump, -0.25f), new(-1, 0.12f * jump, 0.1f), 0.95f);
        });
        AddAfter("Camp_Fist", 1.1f, (pose, jump) =>
        {
            pose.Turn(bones.Spine, -7, -8, -4 + 3 * jump).Turn(bones.Head, -12, 4, 4 - 4 * jump);
            var chest = pose.Chest;
            pose.Hold(bones.RightArm, bones.RightGrip, chest + new Vector3(0.52f, -0.36f, 0.2f), new(0.35f, -0.7f, 0.6f), new(0, 0.6f, 1),
                new(1, 0, -0.4f));
            pose.Hold(bones.LeftArm, bones.LeftGrip, chest + new Vector3(-0.56f, 1.08f + 0.24f * jump, 0.12f), new(-0.1f, 1, 0.1f), new(1, 0, 0.3f),
                new(-1, -0.3f, -0.1f));
            pose.Fingers(75, 80);
        });
        // The second value is the curve of AddAfter, from 0 to 1, and not the breath wave of Add.
        // The back bends between 15 and 17 degrees, once in 5 seconds.
        AddAfter("Camp_Beaten", 5, (pose, breath) =>
        {
            pose.Shift(0, -0.03f, 0).Turn(bones.Spine, 15 + 2 * breath).Turn(bones.Head, 26 + 2 * breath, 6);
            var chest = pose.Chest;
            foreach (int side in new[] { 1, -1 })
                pose.Hold(side > 0 ? bones.RightArm : bones.LeftArm, side > 0 ? bones.RightGrip : bones.LeftGrip,
                    chest + new Vector3(0.44f * side, -0.62f, 0.22f), new(0, -1, 0.25f), new(0, 0.3f, 1), new(side, -0.3f, -0.4f));
            pose.Fingers(60, 30);
        });

        void AddAfter(string name, float length, Action<PersonPose, float> move) =>
            PersonPose.AddClip(model, bones, name, length, true, (moment, time) =>
            {
                // Goes from 0 to 1 at half time and back to 0, and is level at both ends, so the
                // loop has no jerk.
                float up = 0.5f - 0.5f * MathF.Cos(time * MathF.Tau);
                move(moment.Shift(0, -0.05f + 0.05f * up, 0).Stand(), up);
            });

        // Look runs from 0 to 1 and turns the head aside; rub swings between -1 and 1 and slides
        // the hands against each other.
        void Sit(PersonPose pose, float breath, float look, float rub)
        {
            // The head tilts back by 14 degrees against the 8 + 10 + 12 of the joints below it, so
            // the face is not bent down with the back.
            pose.Shift(0, -0.66f, -0.1f).Turn(bones.Body, 8).Turn(bones.Waist, 10).Turn(bones.Spine, 12 + 1.5f * breath - 4 * look, -3 - 8 * look)
                .Turn(bones.Head, -14 - breath - 6 * look, -4 - 32 * look, 3 * look);
            pose.Foot(bones.RightLeg, 0.30f, 0.80f, 12).Foot(bones.LeftLeg, -0.30f, 0.64f, -12);
            var chest = pose.Chest;
            pose.Hold(bones.RightArm, bones.RightGrip, chest + new Vector3(0.02f, -0.40f, 0.74f + 0.02f * rub), new(-0.55f, -0.45f, 0.7f),
                new(0.1f, 1, 0.4f), new(1, -0.6f, -0.2f));
            pose.Hold(bones.LeftArm, bones.LeftGrip, chest + new Vector3(-0.04f, -0.44f, 0.74f - 0.02f * rub), new(0.55f, -0.45f, 0.7f),
                new(-0.1f, 1, 0.4f), new(-1, -0.6f, -0.2f));
            pose.Fingers(40, 40);
        }

        // The weight is on one leg (1: the right one), and moves a little. The head looks to one side, later to the other.
        void Rest(PersonPose pose, float time, float breath, int side)
        {
            // The two looks do not overlap: the first reaches 1, the second -0.8. Shift and look
            // are 0 at both ends of the clip, which closes the loop.
            float shift = Bump(time, 0.35f, 0.45f, 0.85f, 0.97f),
                look = Bump(time, 0.12f, 0.18f, 0.34f, 0.42f) - 0.8f * Bump(time, 0.55f, 0.62f, 0.78f, 0.86f);
            // The third angles cancel out. For side 1 and no look they are -3.2 + 1.5 + 3.6 - 2 =
            // -0.1 at shift 0 and -1.2 + 1.5 + 1.6 - 2 = -0.1 at shift 1, so the head stays level
            // while the hips move. A change to one joint needs a counterpart in another.
            pose.Shift(side * (0.065f - 0.03f * shift), -0.035f + 0.006f * breath, 0).Turn(bones.Body, 0, 5 * side, (2 * shift - 3.2f) * side)
                .Turn(bones.Waist, 0, 0, 1.5f * side).Turn(bones.Spine, 1 + 1.6f * breath, (6 * look) - 4 * side, (3.6f - 2 * shift) * side)
                .Turn(bones.Head, -2 - 1.4f * breath, 20 * look - 3 * side, -2 * side + 3 * look);
            var (standing, resting) = side > 0 ? (bones.RightLeg, bones.LeftLeg) : (bones.LeftLeg, bones.RightLeg);
            pose.Foot(standing, side * 0.21f, -0.04f, side * 14).Foot(resting, side * -0.27f, 0.17f, side * -20);
        }
    }
}
