using System.Collections;

namespace Vorrelund;

/// <summary>States for any StateMachine.</summary>
public static class UtilityStates
{
    public static IEnumerable Delay(float delayTime) => CountDown(delayTime, StateMachine.InnerState.OnExit);
    public static IEnumerable DelayExecute(float delayTime, IEnumerable state) => CountDown(delayTime, state);

    private static IEnumerable CountDown(float seconds, object last)
    {
        while (seconds > 0)
        {
            seconds -= Game.FrameTime;
            yield return StateMachine.InnerState.OnUpdate;
        }
        yield return last;
    }
}
