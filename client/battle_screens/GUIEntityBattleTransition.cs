/*
 * Runs a small state machine that waits, darkens the screen, holds it dark until the battle is
 * running, clears it and then removes itself. Setup has to come before HandleBattlePreload, which
 * reads the battle and starts the sequence; until then Update changes nothing on the screen.
 */
namespace Vorrelund;

/// <summary>Darkens the screen until the battle begins.</summary>
public class GUIEntityBattleTransition : GUIEntity
{
    private const uint TextStarting = 17007;

    public enum State { None, PreFadeIn, FadeIn, Stay, FadeOut, PostFadeOut }

    public static readonly float PreFadeInTime = 1, FadeInTime = 1.5f, FadeOutTime = 0.5f;

    private Battle mBattle = null!;
    private State mState;
    private float mStateDelta, mStateAlpha;

    public override void Initialise()
    {
        Open("BattleTransition");
        mWindow.SetText("Notice", Utility.GetText(TextStarting) + "...");
        mWindow.Get("Notice").Active = false;
        mWindow.Opacity = 0;
    }

    public void Setup(Battle battle) => mBattle = battle;

    public void HandleBattlePreload()
    {
        // If the battle is already past PRELOADED, the screen is not darkened at all.
        if (mBattle.GetState() <= Battle.State.PRELOADED) SetState(State.PreFadeIn);
    }

    /// <summary>
    /// The present opacity is kept as the start of the next fade, so no fade begins with a jump.
    /// </summary>
    private void SetState(State state) => (mState, mStateDelta, mStateAlpha) = (state, 0, mWindow.Opacity);

    /// <summary>
    /// From 0 to 1 in 1.5 seconds, the opacity is 0.5 after 0.75 seconds. The clamp makes the last
    /// step land exactly on the target.
    /// </summary>
    private void Fade(float to, float time) => mWindow.Opacity = float.Lerp(mStateAlpha, to, Math.Clamp(mStateDelta / time, 0, 1));

    public override void Update(float deltaTime)
    {
        mStateDelta += deltaTime;
        switch (mState)
        {
            case State.PreFadeIn when mStateDelta > PreFadeInTime:
                SetState(State.FadeIn);
                mWindow.Get("Notice").Active = true;
                break;
            case State.FadeIn:
                Fade(1, FadeInTime);
                if (mStateDelta > FadeInTime) SetState(State.Stay);
                break;
            // The battle's state is looked at only here, so a battle that starts early still waits
            // for the full darkening.
            case State.Stay when mBattle.GetState() >= Battle.State.RUNNING:
                SetState(State.FadeOut);
                break;
            case State.FadeOut:
                Fade(0, FadeOutTime);
                if (mStateDelta > FadeOutTime) SetState(State.PostFadeOut);
                break;
            case State.PostFadeOut:
                GUISystem.Instance.GetEntity<GUIEntityBattleNotify>()?.HandleBattleBegin();
                GUISystem.Instance.RemoveEntity<GUIEntityBattleTransition>();
                break;
        }
    }
}
