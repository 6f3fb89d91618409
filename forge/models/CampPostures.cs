using System.Numerics;
using Vorrelund.Engine;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>Gestures that people in the camp make now and then. Only the upper body moves, so that they fit whoever stands or sits.</summary>
internal static class CampPostures
{
    public static void AddTo(Model model, Skeleton bones)
    {
        Add("Camp_Stretch", 3.4f, (pose, time) =>
        {
            float up = Bump(time, 0.05f, 0.35f, 0.65f, 0.95f), reach = Bump(time, 0.3f, 0.5f, 0.55f, 0.75f);
            pose.Turn(bones.Spine, -9 * up, 0, 5 * Wave(time) * up).Turn(bones.Head, -14 * up);
            foreach (int side in new[] { 1, -1 })
                Raise(pose, side, up, new(0.6f * side, 1.2f + 0.05f * reach, 0), new(0.3f * side, 1, 0), new(-side, 0, 0.4f));
            pose.Fingers(60, 60);
        });
        // A hand over the eyes.
        Add("Camp_Look", 3.6f, (pose, time) =>
        {
            float up = Bump(time, 0.05f, 0.2f, 0.82f, 0.97f), round = Wave(Rise(time, 0.2f, 0.85f)) * up;
            pose.Turn(bones.Spine, 5 * up, 16 * round).Turn(bones.Head, -3 * up, 26 * round);
            var brow = pose.Place(bones.Head) + Vector3.Transform(new Vector3(0.2f, 0.56f, 0.36f), Quaternion.FromAngles(0, 42 * round, 0));
            Raise(pose, 1, up, brow - pose.Chest, new(-1, 0.1f, 0.25f), new(0, 0.2f, 1));
            Raise(pose, -1, 0, default, default, default);
            pose.Fingers(5, 40);
        });
        Add("Camp_Wave", 2.8f, (pose, time) =>
        {
            float up = Bump(time, 0.04f, 0.22f, 0.78f, 0.96f), wave = Wave(4 * time) * up;
            pose.Turn(bones.Spine, -2 * up, -4 * up, 3 * up).Turn(bones.Head, -4 * up, 0, -5 * up);
            Raise(pose, 1, up, new(0.62f + 0.13f * wave, 1.02f, 0.18f), new(0.1f + 0.45f * wave, 1, 0), new(-1, 0, 0.1f));
            Raise(pose, -1, 0, default, default, default);
            pose.Fingers(-5, 40);
        });
        // The most splendid skins show off: down, up with wide arms, and once more.
        Add("Camp_Roar", 3.6f, (pose, time) =>
        {
            float crouch = Bump(time, 0.02f, 0.16f, 0.20f, 0.30f), up = Bump(time, 0.20f, 0.32f, 0.80f, 0.97f);
            float shake = Wave(9 * time) * Bump(time, 0.3f, 0.4f, 0.7f, 0.8f);
            pose.Turn(bones.Spine, 22 * crouch - 14 * up, 2 * shake).Turn(bones.Head, 16 * crouch - 16 * up, 5 * shake);
            foreach (int side in new[] { 1, -1 })
                Raise(pose, side, up, new(0.98f * side, 0.34f + 0.02f * shake, 0.22f), new(0.7f * side, 0.5f, 0.5f), new(0, 1, -0.4f));
            pose.Fingers(70 - 60 * up, 70 - 60 * up);
        });

        void Add(string name, float length, Action<PersonPose, float> pose) =>
            PersonPose.AddClip(model, bones, name, length, false, (moment, time) =>
            {
                moment.Stand().Blink(time, length, length * 0.3f);
                pose(moment, time);
            });

        // Moves a hand from the hip, in a bow past the body, to a place as seen from the chest. Side: 1 for the right hand, -1 for the left.
        void Raise(PersonPose pose, int side, float share, Vector3 position, Vector3 direction, Vector3 up)
        {
            var bow = new Vector3(0.25f * side, 0, 0.28f) * (4 * share * (1 - share));
            pose.Hold(side > 0 ? bones.RightArm : bones.LeftArm, side > 0 ? bones.RightGrip : bones.LeftGrip,
                pose.Chest + bow + Vector3.Lerp(new(0.42f * side, -0.42f, 0.13f), position, share),
                Vector3.Lerp(new(0, -1, 0.3f), direction, share), Vector3.Lerp(new(0, 0.3f, 1), up, share), new(side, -0.3f, -0.1f));
        }
    }
}
