/*
 * Lays an upper layer's pose over the figure's, and holds that layer's part steady while the hips
 * turn. The constructor resolves the bones once into indices of the pose arrays, and Lay and
 * TwistBelow work on those. Both compare bearings, the joined rotations of the bones above the
 * layer's top bone, to keep the direction of that bone within the figure.
 */
using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>What an upper layer moves: one bone and all below it.</summary>
internal sealed class LayerBones
{
    private readonly Bones mBones;
    private readonly bool mAdded;
    private readonly int mTop;
    private readonly int[] mRotated, mMoved, mScaled;
    /// <summary>
    /// Runs from the parent of the top bone up to the root. Rotated is -1 where the clips do not
    /// turn the bone.
    /// </summary>
    private readonly (int Rotated, int Bone)[] mAbove;

    public LayerBones(AnimationGraph.GraphLayer layer, Node figure, Bones bones, ClipSet clips)
    {
        const int Figure = -1;        // what all bones hang on
        int? top = layer.Bone == null ? Figure : bones.Find(layer.Bone);
        if (top == null) Log.Once($"{figure.Name} has no {layer.Bone} for a layer of its graph");
        (mBones, mAdded) = (bones, layer.Added);
        mRotated = Below(clips.Rotated);
        mMoved = Below(clips.Moved);
        mScaled = Below(clips.Scaled);
        mTop = top == null ? -1 : Array.IndexOf(clips.Rotated, top.Value);
        var above = new List<(int, int)>();
        for (int bone = top is >= 0 ? bones[top.Value].Above : Figure; bone != Figure; bone = bones[bone].Above)
            above.Add((Array.IndexOf(clips.Rotated, bone), bone));
        mAbove = [.. above];

        int[] Below(int[] moved) => [.. Enumerable.Range(0, moved.Length).Where(i => IsBelow(moved[i]))];
        // Climbs until it meets the top bone or the figure. Without a bone name top is -1 and
        // every bone counts; with an unknown name top is null and none does.
        bool IsBelow(int bone) => bone == top || bone != Figure && IsBelow(bones[bone].Above);
    }

    public void Lay(Pose over, Pose first, Pose pose, float share)
    {
        if (mAdded)
        {
            // Adds only the turn away from the clip's first pose: if that went from 10 to 16
            // degrees, a share of 0.5 turns 40 into 43 about the same axis.
            foreach (int i in mRotated)
                pose.Rotations[i] *= Pose.Mix(Quaternion.Identity, Quaternion.Conjugate(first.Rotations[i]) * over.Rotations[i], share);
            return;
        }
        // The part keeps the bearing that its own clip gives it, however the hips below it turn: a runner still aims ahead.
        if (mTop >= 0) over.Rotations[mTop] = Quaternion.Conjugate(Bearing(pose)) * Bearing(over) * over.Rotations[mTop];
        foreach (int i in mRotated) pose.Rotations[i] = Pose.Mix(pose.Rotations[i], over.Rotations[i], share);
        foreach (int i in mMoved) pose.Positions[i] = Vector3.Lerp(pose.Positions[i], over.Positions[i], share);
        foreach (int i in mScaled) pose.Scales[i] = Vector3.Lerp(pose.Scales[i], over.Scales[i], share);
    }

    /// <summary>Turns the legs to one side. The layer's own part stays as it is, and the joints between share the twist.</summary>
    public void TwistBelow(Pose pose, float degrees)
    {
        int hips = Array.FindLastIndex(mAbove, above => above.Rotated >= 0);
        if (mTop < 0 || hips < 0) return;
        var before = Bearing(pose);
        for (int i = 0; i <= hips; i++)
        {
            if (mAbove[i].Rotated < 0) continue;
            // With three turning joints above and 60 degrees, the hips get 60, the two below them
            // -20 each, and the top bone takes the last -20 after the loop.
            float share = i == hips ? degrees : -degrees / (hips + 1);
            ref var rotation = ref pose.Rotations[mAbove[i].Rotated];
            rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, share * MathF.PI / 180) * rotation;
        }
        pose.Rotations[mTop] = Quaternion.Conjugate(Bearing(pose)) * before * pose.Rotations[mTop];
    }

    private Quaternion Bearing(Pose pose)
    {
        var bearing = Quaternion.Identity;
        // The list begins at the nearest bone, so each higher one is multiplied on the left.
        foreach (var (rotated, bone) in mAbove) bearing = (rotated >= 0 ? pose.Rotations[rotated] : mBones[bone].Rotation) * bearing;
        return bearing;
    }
}
