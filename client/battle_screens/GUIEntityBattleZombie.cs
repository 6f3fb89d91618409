/*
 * Drives the wave counter and one line of notice with two uses: a countdown while a wave is
 * prepared, and the announcement of the wave. WavePreparing starts the first, WaveCountdown the
 * second, and Update ends each when its time is up. SetBattle must come before WaveCountdown,
 * which reads the wave from the battle.
 */
namespace Vorrelund;

/// <summary>Counts the waves, counts down to the next one, and announces it.</summary>
public class GUIEntityBattleZombie : GUIEntity
{
    public enum WaveNotifyState { NONE, PREPARING, COUNTDOWN }

    private const uint TextWaveComes = 10303, TextPrepare = 10304, TextWave = 10305;
    private const float AnnounceTime = 5;

    private readonly GUIEntityBattleScore.Item mWave = new(TextWave);
    private Text mWaveNotifyText = null!;
    private TweenRunner mWaveNotifyTweenRunner = null!;
    private WaveNotifyState mWaveNotifyState;
    private float mWaveNotifyStateDelta;
    private Deadline mPrepareTime;
    private BattleZombie mBattle = null!;

    public override void Initialise()
    {
        Open("ZombieWave");
        mWaveNotifyText = mWindow.Get<Text>("Text");
        mWaveNotifyTweenRunner = new TweenRunner(mWaveNotifyText.Node);
        mWave.SetVisible(true);
    }

    public override void Destroy()
    {
        // The counter is a window of its own, so the base class does not remove it with this one.
        mWave.Destroy();
        base.Destroy();
    }

    public void SetBattle(BattleZombie battle)
    {
        mBattle = battle;
        RefreshWave();
    }

    /// <summary>
    /// Waves are counted from 0 in the battle and from 1 on the screen: wave 0 is shown as 1.
    /// </summary>
    private void RefreshWave() => mWave.SetScore((mBattle.GetWave() + 1).ToText());

    // ---------- the notice

    public void WavePreparing(float time)
    {
        mPrepareTime = new Deadline(time);
        WaveNotifyFadeIn(WaveNotifyState.PREPARING);
    }

    public void WavePrepared()
    {
        // Both the caller and Update may end the preparation. The check lets only the first of
        // them fade the notice, and keeps a late call from hiding an announcement.
        if (mWaveNotifyState == WaveNotifyState.PREPARING) WaveNotifyFadeOut(0.5f);
    }

    public void WaveCountdown()
    {
        RefreshWave();
        mWaveNotifyText.Content = Utility.GetText(TextWaveComes, mBattle.GetWave() + 1);
        WaveNotifyFadeIn(WaveNotifyState.COUNTDOWN);
    }

    public override void Update(float deltaTime)
    {
        mWaveNotifyStateDelta += deltaTime;
        if (mWaveNotifyState == WaveNotifyState.COUNTDOWN && mWaveNotifyStateDelta > AnnounceTime) WaveNotifyFadeOut(1);
        if (mWaveNotifyState != WaveNotifyState.PREPARING) return;
        if (mPrepareTime.SecondsLeft is > 0 and var left) mWaveNotifyText.Content = Utility.GetText(TextPrepare, left.ToText("N0"));
        else WavePrepared();
    }

    private void WaveNotifyFadeIn(WaveNotifyState state) => Fade(state, 0, 1, 0.1f);
    private void WaveNotifyFadeOut(float time) => Fade(WaveNotifyState.NONE, 1, 0, time);

    /// <summary>
    /// A fade-out sets the state to NONE at its start, so Update no longer touches the text while
    /// it vanishes, and the fade is not started again in the next frame.
    /// </summary>
    private void Fade(WaveNotifyState state, float from, float to, float time)
    {
        (mWaveNotifyState, mWaveNotifyStateDelta) = (state, 0);
        mWaveNotifyTweenRunner.StartTween(new EaseTween(from, to, time, value => mWaveNotifyText.Node.Opacity = value));
    }
}
