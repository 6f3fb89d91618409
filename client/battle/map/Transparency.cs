namespace Vorrelund;

/// <summary>Fades its node and all below, such as the roof over the player. The way back is immediate.</summary>
public class Transparency : Component
{
    public enum State { Normal, Transparent, Invisible }

    public float NormalAlpha = 0.85f, TransparentAlpha = 0.5f;

    /// <summary>The change of alpha per second.</summary>
    public float TransitionSpeed = 1.5f;

    private State mState;
    private float mAlpha;
    private bool mTransition;

    public void SetState(State state)
    {
        if (state == mState) return;
        mState = state;
        if (!mTransition) Scene.World.Run(Transition());
    }

    protected override void OnAdded() => mAlpha = NormalAlpha;

    /// <summary>A routine and no Update: a town has hundreds of roofs, and hardly ever does one of them fade.</summary>
    private IEnumerable<float> Transition()
    {
        mTransition = true;
        while (mTransition)
        {
            yield return 0;
            float goal = mState switch { State.Invisible => 0, State.Transparent => TransparentAlpha, _ => NormalAlpha };
            float step = Game.FrameTime * TransitionSpeed;
            mAlpha = mState == State.Normal ? goal : Math.Clamp(goal, mAlpha - step, mAlpha + step);
            mTransition = mAlpha != goal;
            Node.Opacity = mState == State.Normal ? 1 : mAlpha;
        }
    }
}
