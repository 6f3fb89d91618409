/*
 * Adds the looping clips Idle and Run to a model. Each is a function of a pose and a time that
 * turns the trunk first and then reaches out with legs and arms. The order matters, because the
 * hands aim at points measured from the chest, which Place reads after the trunk has turned. The
 * feet aim at points that do not depend on the body, so they are not carried along when it sways.
 */
using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// How people move.
internal static class PersonClips
{
    public static void AddTo(Model model, Skeleton skeleton)
    {
        var (body, waist, spine, head) = (skeleton.Body, skeleton.Waist, skeleton.Spine, skeleton.Head);

        Add("Idle", 2.8f, (pose, time) =>
        {
            float breath = Wave(time);
            pose.Shift(0, -0.02f + 0.006f * breath, 0).Turn(body, 0, 6, -1.5f).Turn(spine, 1.5f * breath, -3, 2).Turn(head, -1.5f * breath, -5);
            Stand(pose);
            var chest = pose.Place(spine);
            pose.Reach(skeleton.RightArm, chest + new Vector3(0.62f, -0.44f + 0.01f * breath, 0.10f), new Vector3(0.6f, 0, -1));
            pose.Reach(skeleton.LeftArm, chest + new Vector3(-0.60f, -0.44f + 0.01f * breath, 0.06f), new Vector3(-0.6f, 0, -1));
        });
        Add("Run", 0.62f, (pose, time) =>
        {
            float swing = Wave(time + 0.25f);
            pose.Shift(0, -0.10f + 0.045f * MathF.Abs(Wave(time + 0.1f)), 0).Turn(body, 8, -7 * swing).Turn(waist, 5, 8 * swing).Turn(spine, 4, 6 * swing).Face(head, 2);
            Step(pose, skeleton.RightLeg, 1, time);
            // Each foot is down for 0.45 of the cycle and they are half a cycle apart, so both are
            // in the air from 0.45 to 0.5 and from 0.95 to 1.
            Step(pose, skeleton.LeftLeg, -1, time + 0.5f);
            var chest = pose.Place(spine);
            // The hands take swing with opposite signs: at 1 the right one is 0.24 behind the
            // chest and the left one 0.60 ahead.
            pose.Reach(skeleton.RightArm, chest + new Vector3(0.46f, -0.18f, 0.18f - 0.42f * swing), new Vector3(0.5f, -0.4f, -1));
            pose.Reach(skeleton.LeftArm, chest + new Vector3(-0.46f, -0.18f, 0.18f + 0.42f * swing), new Vector3(-0.5f, -0.4f, -1));
        });

        void Add(string name, float length, Action<Pose, float> pose) => model.Clips.Add(Clip.Make(model, name, length, true, pose));

        void Stand(Pose pose)
        {
            pose.Reach(skeleton.RightLeg, new Vector3(0.25f, 0.18f, -0.16f), new Vector3(0.25f, 0, 1)).Face(skeleton.RightLeg.End, 0, 14);
            pose.Reach(skeleton.LeftLeg, new Vector3(-0.25f, 0.18f, 0.12f), new Vector3(-0.2f, 0, 1)).Face(skeleton.LeftLeg.End, 0, -10);
        }

        // On the ground the foot moves back; in the air it swings forward.
        void Step(Pose pose, Limb leg, int side, float time)
        {
            const float Stride = 0.52f, Grounded = 0.45f;
            time -= MathF.Floor(time);
            float swing = MathF.PI * (time - Grounded) / (1 - Grounded);
            // The two parts meet at the ends of the stride: z runs from 0.52 to -0.52 at time
            // 0.45, then returns to 0.52 at 1, with air at its peak at 0.725.
            var (z, air) = time < Grounded ? (Stride * (1 - 2 * time / Grounded), 0) : (-Stride * MathF.Cos(swing), MathF.Sin(swing));
            float push = Rise(-z, Stride * 0.5f, Stride);
            pose.Reach(leg, new Vector3(0.17f * side, 0.18f + 0.42f * air + 0.10f * push, z - 0.08f), Vector3.UnitZ);
            pose.Face(leg.End, 55 * air * (time < 0.75f ? 1 : 0.2f) + 30 * push - 14 * Rise(z, Stride * 0.5f, Stride));
        }
    }
}
