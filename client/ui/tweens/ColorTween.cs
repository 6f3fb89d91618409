namespace Vorrelund;

/// <summary>A tween of a colour.</summary>
public record ColorTween(Color startColor, Color targetColor, float duration, Action<Color> changed) : ITweenValue
{
    /// <summary>The parts of the colour that change; the others keep their start.</summary>
    public enum ColorTweenMode { All, RGB, Alpha }

    public ColorTweenMode tweenMode { get; init; }
    public LoopStyle loopStyle { get; init; }

    public void TweenValue(float floatPercentage)
    {
        var color = Color.Mix(startColor, targetColor, floatPercentage);
        changed(tweenMode switch
        {
            ColorTweenMode.RGB => color with { A = startColor.A },
            ColorTweenMode.Alpha => startColor with { A = color.A },
            _ => color,
        });
    }
}
