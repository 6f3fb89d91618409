namespace Vorrelund.Engine;

/// Moves all animated figures of a game, after its components and before it is drawn.
internal sealed class Poses
{
    private readonly List<Animator> mAnimators = [];
    private float mCourse;

    /// Where in its course the next figure begins a clip that goes round: each somewhere else, or a crowd would move as one.
    public float NextCourse() => mCourse = (mCourse + 0.618f) % 1;

    public void Add(Animator animator)
    {
        if (animator.Listed) return;
        animator.Listed = true;
        mAnimators.Add(animator);
    }

    public void Step(float dt)
    {
        for (int i = 0; i < mAnimators.Count; i++)
        {
            var animator = mAnimators[i];
            if (animator.Running)
            {
                animator.Step(dt);
                continue;
            }
            animator.Listed = false;
            mAnimators[i--] = mAnimators[^1];
            mAnimators.RemoveAt(mAnimators.Count - 1);
        }
    }
}
