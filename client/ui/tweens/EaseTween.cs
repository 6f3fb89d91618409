namespace Vorrelund;

/// <summary>An eased tween of a number: `new EaseTween(0, 1, 0.2f, value => item.Opacity = value)`.</summary>
public record EaseTween(float startValue, float targetValue, float duration, Action<float>? changed = null, Action? completed = null) : ITweenValue
{
    public Ease ease { get; init; }
    public LoopStyle loopStyle { get; init; }

    public static EaseTween Wait(float seconds, Action? then = null) => new(0, 1, seconds, completed: then);

    public void TweenValue(float floatPercentage)
    {
        changed?.Invoke(Equations.ChangeFloat(floatPercentage, startValue, targetValue - startValue, 1, ease));
        if (floatPercentage == 1) completed?.Invoke();
    }
}
