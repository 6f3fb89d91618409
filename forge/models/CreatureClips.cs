using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>
/// How a creature moves. Speed in its own size; Grounded is the part of a step in which a foot stands;
/// Stoop bends its back, in degrees; Reach tells how far it holds its hands out.
/// </summary>
internal readonly record struct Manner(float Speed, float Stride, float Grounded, float Stoop, float Reach);

/// <summary>The clips of creatures that have the bones of people: standing, running, striking, being hit and falling.</summary>
internal sealed class CreatureClips(Model model, Skeleton bones, Manner manner)
{
    private static readonly (int Side, float Phase)[] sSides = [(1, 0), (-1, 0.5f)];

    public static void AddTo(Model model, Skeleton bones, Manner manner)
    {
        var clips = new CreatureClips(model, bones, manner);
        clips.Add("Idle", 2.8f, true, clips.Idle);
        // The clip's length keeps the feet in step with the ground.
        clips.Add("Run", 2 * manner.Stride / (manner.Speed * manner.Grounded), true, clips.Run);
        clips.Add("Attack", 0.7f, false, clips.Attack);
        clips.Add("Wound", 0.35f, false, clips.Wound);
        clips.Add("Dead", 1.1f, false, clips.Die);
    }

    private void Add(string name, float length, bool loops, Action<PersonPose, float> pose)
        => PersonPose.AddClip(model, bones, name, length, loops, pose);

    private void Idle(PersonPose pose, float time)
    {
        float sway = Wave(time);
        Bend(pose, -0.1f + 0.015f * Wave(2 * time), 5 * sway, 0);
        pose.Stand(0.08f);
        foreach (var (side, phase) in sSides) Grope(pose, side, 0.55f * manner.Reach, 0.06f * Wave(time + phase));
    }

    private void Run(PersonPose pose, float time)
    {
        float swing = Wave(time + 0.25f);
        Bend(pose, -0.18f + 0.05f * Wave(2 * time + 0.2f), -9 * swing, 5 * swing);
        foreach (var (side, phase) in sSides)
        {
            float step = time + phase - MathF.Floor(time + phase), air = MathF.Max(0, (step - manner.Grounded) / (1 - manner.Grounded));
            float z = air == 0 ? manner.Stride * (1 - 2 * step / manner.Grounded) : -manner.Stride * MathF.Cos(MathF.PI * air);
            pose.Foot(side > 0 ? bones.RightLeg : bones.LeftLeg, side * 0.22f, z - 0.12f, side * 8, 0.3f * MathF.Sin(MathF.PI * air),
                50 * Bump(air, 0, 0.2f, 0.3f, 0.9f));
            Grope(pose, side, manner.Reach, 0.22f * Wave(time + phase + 0.75f));
        }
    }

    /// <summary>Both hands go up and come down on whoever stands in front.</summary>
    private void Attack(PersonPose pose, float time)
    {
        float up = Bump(time, 0, 0.3f, 0.36f, 0.52f), down = Bump(time, 0.36f, 0.54f, 0.66f, 1);
        Bend(pose, -0.1f - 0.08f * down, 0, 0, 26 * down - 20 * up);
        pose.Stand(0.1f);
        var chest = pose.Chest;
        foreach (var (side, _) in sSides)
        {
            var rest = chest + new Vector3(side * 0.42f, -0.05f, 0.3f + 0.4f * manner.Reach);
            var at = Vector3.Lerp(Vector3.Lerp(rest, chest + new Vector3(side * 0.4f, 1.2f, 0.15f), up),
                chest + new Vector3(side * 0.2f, 0.12f, 1.3f), down);
            at.Z += 1.2f * down * (1 - down);      // the hand goes round the creature's own face, not through it
            pose.Reach(Arm(side), at, new(side, -1 + 1.2f * up, -0.4f));
        }
    }

    private void Wound(PersonPose pose, float time)
    {
        float hit = Bump(time, 0, 0.2f, 0.25f, 1);
        Bend(pose, -0.1f - 0.05f * hit, 14 * hit, 0, -24 * hit);
        pose.Stand(0.08f);
        foreach (var (side, _) in sSides) Grope(pose, side, 0.5f * manner.Reach, 0.2f * hit);
    }

    /// <summary>The knees give way, and it falls on its face.</summary>
    private void Die(PersonPose pose, float time)
    {
        float sag = Rise(time, 0, 0.4f), fall = Rise(time, 0.25f, 0.75f) + 0.03f * Bump(time, 0.72f, 0.82f, 0.82f, 1);
        pose.Shift(0, -0.55f * sag - 0.86f * fall, 0.25f * fall).Turn(bones.Body, 10 * sag + 76 * fall, 6 * fall)
            .Turn(bones.Spine, manner.Stoop * (1 - fall))
            .Turn(bones.Head, -20 * fall, 34 * fall);
        var hips = pose.Place(bones.Body);
        var chest = pose.Chest;
        foreach (var (side, phase) in sSides)
        {
            pose.Reach(side > 0 ? bones.RightLeg : bones.LeftLeg,
                Vector3.Lerp(new(side * 0.24f, 0.18f, -0.1f - 0.5f * sag), new(side * 0.4f, 0.16f, hips.Z - 1.3f + phase * 0.3f), fall),
                Vector3.Lerp(Vector3.UnitZ, new(side * 0.6f, -0.5f, 0.3f), fall)).Face(side > 0 ? bones.RightLeg.End : bones.LeftLeg.End, 70 * fall);
            pose.Reach(Arm(side), Vector3.Lerp(chest + new Vector3(side * 0.5f, -0.4f, 0.4f),
                new(side * (0.75f + phase * 0.4f), 0.12f, chest.Z + 0.75f - phase), fall),
                new(side, 0.4f, -0.3f));
        }
    }

    private Limb Arm(int side) => side > 0 ? bones.RightArm : bones.LeftArm;

    /// <summary>Lowers the hips and bends the back, with the face still ahead.</summary>
    private void Bend(PersonPose pose, float height, float yaw, float roll, float nod = 0) =>
        pose.Shift(0, height - 0.006f * MathF.Max(0, manner.Stoop), 0).Turn(bones.Body, manner.Stoop * 0.4f, yaw, roll)
            .Turn(bones.Spine, manner.Stoop * 0.6f + nod, -yaw * 1.6f, -roll).Face(bones.Head, 4 + nod * 0.4f, 0, 6);

    private void Grope(PersonPose pose, int side, float reach, float swing)
    {
        var hand = pose.Chest + new Vector3(side * (0.6f - 0.22f * reach), -0.55f + 0.75f * reach + swing * 0.4f, 0.18f + 0.75f * reach + swing);
        pose.Reach(Arm(side), hand, new(side, -0.8f, -0.4f));
    }
}
