/*
 * Turns the state of the clip layers into bone transforms. The layer at 0 fills the whole pose,
 * the hips are twisted in it, the upper layers are laid over it in order, and only then are the
 * bones written. The three poses are working space, made once and filled anew by Apply.
 */
using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Blends the layers' poses, and applies the result to the bones of a model.</summary>
internal sealed class Figure
{
    private readonly Node mModel;
    private readonly Vector3 mCenter;
    private readonly float mReach;
    private readonly Bones mBones;
    private readonly ClipSet mClips;
    private readonly LayerBones[] mLayers;
    private readonly Pose mPose, mOver, mSpare;

    public Figure(Node model, ClipSet clips, AnimationGraph? graph)
    {
        (mModel, mClips) = (model, clips);
        mBones = model.Find<Bones>() ?? new Bones([]);
        var box = model.Bounds;
        // Arms and guns reach out of the shape at rest, and a shadow is longer than its figure.
        mCenter = model.ToLocal(box.Center);
        mReach = box.Size.Length() * 1.5f;
        mPose = clips.NewPose();
        mOver = clips.NewPose();
        mSpare = clips.NewPose();
        mLayers = [.. (graph?.Layers ?? []).Select(layer => new LayerBones(layer, model, mBones, clips))];
    }

    /// <summary>
    /// An empty list counts as seen, which is how PoseUnseen gets its pose. A hidden figure's bones
    /// stay as they were, while its clips go on in Animator.Step.
    /// </summary>
    public bool IsSeen(ReadOnlySpan<(Frustum Frustum, uint Layers)> cameras)
    {
        if (cameras.Length == 0) return true;
        if (mModel.OpacityInScene == 0) return false;
        var center = mModel.ToWorld(mCenter);
        foreach (var (frustum, layers) in cameras)
            if ((layers & mModel.Layer) != 0 && frustum.Sees(center, mReach)) return true;
        return false;
    }

    public void Apply(ClipLayer[] layers, float twist)
    {
        // Without a base clip the upper layers have nothing to lie on, so the bones keep their
        // last transforms.
        if (layers[0].Clip == null) return;
        layers[0].Sample(mPose, mSpare);
        if (twist != 0 && layers.Length > 1) mLayers[1].TwistBelow(mPose, twist);
        for (int i = 1; i < layers.Length; i++)
        {
            if (layers[i] is not { Share: > 0, Clip: { } clip }) continue;
            layers[i].Sample(mOver, mSpare);
            mLayers[i].Lay(mOver, clip.Poses[0], mPose, layers[i].Share);
        }
        for (int i = 0; i < mClips.Rotated.Length; i++) mBones[mClips.Rotated[i]].Rotation = mPose.Rotations[i];
        for (int i = 0; i < mClips.Moved.Length; i++) mBones[mClips.Moved[i]].Position = mPose.Positions[i];
        for (int i = 0; i < mClips.Scaled.Length; i++) mBones[mClips.Scaled[i]].Size = mPose.Scales[i];
        // The writes above go through refs, which Bones cannot notice; this call also makes it
        // compute its world matrices anew.
        mBones.PlaceFollowers();
    }
}
