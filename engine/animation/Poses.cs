using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>Moves all animated figures of a game, after its components and before it is drawn.</summary>
internal sealed class Poses
{
    private readonly List<Animator> mAnimators = [];
    private readonly List<(Frustum Frustum, uint Layers)> mCameras = [];
    private float mPhase;

    /// <summary>The phase at which the next figure begins a looping clip: a different one each time, or a crowd would move as one.</summary>
    public float NextPhase() => mPhase = (mPhase + 0.618f) % 1;

    public void Add(Animator animator)
    {
        if (animator.Listed) return;
        animator.Listed = true;
        mAnimators.Add(animator);
    }

    public void Step(float dt)
    {
        int count = mAnimators.Count;       // animators that start meanwhile, at a mark, wait for the next frame
        for (int i = 0; i < count; i++)
            if (mAnimators[i].Running) mAnimators[i].Step(dt);
        RemoveStopped();

        mCameras.Clear();
        foreach (var camera in Game.Current.Single<Scenery>().Cameras) mCameras.Add((new Frustum(camera.ViewProjection), camera.Layers));
        foreach (var animator in mAnimators) animator.Pose(CollectionsMarshal.AsSpan(mCameras));
    }

    private void RemoveStopped()
    {
        for (int i = mAnimators.Count - 1; i >= 0; i--)
        {
            if (mAnimators[i].Running) continue;
            mAnimators[i].Listed = false;
            mAnimators[i] = mAnimators[^1];
            mAnimators.RemoveAt(mAnimators.Count - 1);
        }
    }
}
