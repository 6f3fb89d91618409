using System.Numerics;

namespace Vorrelund.Engine;

/// What an upper layer moves: one bone and all below it.
internal sealed class LayerBones
{
    private readonly Bones mBones;
    private readonly bool mAdded;
    private readonly int mTop;
    private readonly int[] mTurned, mPlaced, mSized;
    private readonly (int Turned, int Bone)[] mAbove;

    public LayerBones(AnimationGraph.GraphLayer layer, Node figure, Bones bones, ClipSet clips)
    {
        const int Figure = -1;        // what all bones hang on
        int? top = layer.Bone == null ? Figure : bones.Find(layer.Bone);
        if (top == null) Log.Once($"{figure.Name} has no {layer.Bone} for a layer of its graph");
        (mBones, mAdded) = (bones, layer.Added);
        mTurned = Below(clips.Turned);
        mPlaced = Below(clips.Placed);
        mSized = Below(clips.Sized);
        mTop = top == null ? -1 : Array.IndexOf(clips.Turned, top.Value);
        var above = new List<(int, int)>();
        for (int bone = top is >= 0 ? bones[top.Value].Above : Figure; bone != Figure; bone = bones[bone].Above)
            above.Add((Array.IndexOf(clips.Turned, bone), bone));
        mAbove = [.. above];

        int[] Below(int[] moved) => [.. Enumerable.Range(0, moved.Length).Where(i => IsBelow(moved[i]))];
        bool IsBelow(int bone) => bone == top || bone != Figure && IsBelow(bones[bone].Above);
    }

    public void Lay(Pose over, Pose first, Pose pose, float share)
    {
        if (mAdded)
        {
            foreach (int i in mTurned)
                pose.Turns[i] *= Pose.Mix(Quaternion.Identity, Quaternion.Conjugate(first.Turns[i]) * over.Turns[i], share);
            return;
        }
        // The part keeps the bearing that its own clip gives it, however the hips below it turn: a runner still aims ahead.
        if (mTop >= 0) over.Turns[mTop] = Quaternion.Conjugate(Bearing(pose)) * Bearing(over) * over.Turns[mTop];
        foreach (int i in mTurned) pose.Turns[i] = Pose.Mix(pose.Turns[i], over.Turns[i], share);
        foreach (int i in mPlaced) pose.Places[i] = Vector3.Lerp(pose.Places[i], over.Places[i], share);
        foreach (int i in mSized) pose.Sizes[i] = Vector3.Lerp(pose.Sizes[i], over.Sizes[i], share);
    }

    /// Turns the legs to one side. The layer's own part stays as it is, and the joints between share the twist.
    public void TwistBelow(Pose pose, float degrees)
    {
        int hips = Array.FindLastIndex(mAbove, above => above.Turned >= 0);
        if (mTop < 0 || hips < 0) return;
        var before = Bearing(pose);
        for (int i = 0; i <= hips; i++)
        {
            if (mAbove[i].Turned < 0) continue;
            float share = i == hips ? degrees : -degrees / (hips + 1);
            ref var turn = ref pose.Turns[mAbove[i].Turned];
            turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, share * MathF.PI / 180) * turn;
        }
        pose.Turns[mTop] = Quaternion.Conjugate(Bearing(pose)) * before * pose.Turns[mTop];
    }

    private Quaternion Bearing(Pose pose)
    {
        var bearing = Quaternion.Identity;
        foreach (var (turned, bone) in mAbove) bearing = (turned >= 0 ? pose.Turns[turned] : mBones[bone].Turn) * bearing;
        return bearing;
    }
}
