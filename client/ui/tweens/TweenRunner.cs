namespace Vorrelund;

/// <summary>What a runner moves, from its start at 0 to its end at 1.</summary>
public interface ITweenValue
{
    float duration { get; }
    LoopStyle loopStyle { get; }
    void TweenValue(float floatPercentage);
}

public enum LoopStyle { Once, Loop, Pingpong }

/// <summary>Runs one tween at a time: a new one stops the one before. On a node that is not active in the scene a tween ends at once.</summary>
public class TweenRunner(Node host)
{
    private int m_Tween;

    public void StartTween(ITweenValue info)
    {
        StopTween();
        if (host.ActiveInScene) host.Run(Steps(info));
        else info.TweenValue(1);
    }

    /// <summary>Runs several tweens, one after the other.</summary>
    public void StartTweens(params EaseTween[] tweens)
    {
        if (tweens is [var first, .. var rest]) StartTween(first with { completed = first.completed + (() => StartTweens(rest)) });
    }

    /// <summary>The node fades in from the opacity that it has, stays, and fades out. All times in seconds.</summary>
    public void FadeInAndOut(float fadeIn, float hold, float fadeOut, Action? ended = null)
    {
        StartTweens(new EaseTween(host.Opacity, 1, fadeIn * (1 - host.Opacity), Fade), EaseTween.Wait(hold),
            new EaseTween(1, 0, fadeOut, Fade, ended));

        void Fade(float opacity) => host.Opacity = opacity;
    }

    public void StopTween() => m_Tween++;

    private IEnumerable<float> Steps(ITweenValue info)
    {
        int tween = m_Tween;
        float elapsed = 0;
        while (tween == m_Tween)
        {
            if (elapsed >= info.duration && info.loopStyle == LoopStyle.Once)
            {
                info.TweenValue(1);
                yield break;
            }
            elapsed += Game.FrameTime;
            float share = elapsed / info.duration;
            if (info.loopStyle == LoopStyle.Loop) share %= 1;
            if (info.loopStyle == LoopStyle.Pingpong) share = 1 - MathF.Abs(share % 2 - 1);
            if (share < 1) info.TweenValue(share);
            yield return 0;
        }
    }
}
