namespace Vorrelund;

/// <summary>A number that moves evenly from one value to another.</summary>
public record FloatTween(float startValue, float targetValue, float duration, Action<float> changed) : ITweenValue
{
    public LoopStyle loopStyle { get; init; }

    public void TweenValue(float floatPercentage) => changed(float.Lerp(startValue, targetValue, Math.Clamp(floatPercentage, 0, 1)));
}
