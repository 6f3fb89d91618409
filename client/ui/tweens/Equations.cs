namespace Vorrelund;

/// <summary>The easing curves, each from 0 to 1 over a share of the time from 0 to 1.</summary>
public static class Equations
{
    private static readonly Func<float, float>[] methods =
    [
        t => t,
        .. Family(t => t * t),
        .. Family(t => t * t * t),
        .. Family(t => t * t * t * t),
        .. Family(t => t * t * t * t * t),
        .. Family(t => 1 - MathF.Cos(t * MathF.PI / 2)),
        .. Family(EaseInExpo, EaseOutExpo, EaseInOutExpo),
        .. Family(t => 1 - MathF.Sqrt(1 - t * t)),
        .. Family(t => Elastic(t, 0.3f), both: Both(t => Elastic(t, 0.45f))),
        .. Family(t => Back(t, 1.70158f), both: Both(t => Back(t, 1.70158f * 1.525f))),
        .. Family(Mirrored(EaseOutBounce)),
    ];

    /// <summary>The value t seconds after the start at b, on a way of d seconds that changes it by c.</summary>
    public static float ChangeFloat(float t, float b, float c, float d, Ease ease) => b + c * methods[(int)ease](t / d);

    /// <summary>In, Out, InOut and OutIn; what is not given follows from the first.</summary>
    private static Func<float, float>[] Family(Func<float, float> start, Func<float, float>? end = null, Func<float, float>? both = null)
    {
        end ??= Mirrored(start);
        return [start, end, both ?? Halves(start, end), Halves(end, start)];
    }

    private static Func<float, float> Mirrored(Func<float, float> curve) => t => 1 - curve(1 - t);
    private static Func<float, float> Both(Func<float, float> start) => Halves(start, Mirrored(start));

    private static Func<float, float> Halves(Func<float, float> first, Func<float, float> second)
        => t => t < 0.5f ? first(2 * t) / 2 : 0.5f + second(2 * t - 1) / 2;

    private static float EaseInExpo(float t) => t == 0 ? 0 : MathF.Pow(2, 10 * (t - 1)) - 0.001f;
    private static float EaseOutExpo(float t) => t == 1 ? 1 : 1.001f * (1 - MathF.Pow(2, -10 * t));

    private static float EaseInOutExpo(float t)
    {
        if (t is 0 or 1) return t;
        float u = 2 * t - 1;
        return u < 0 ? MathF.Pow(2, 10 * u) / 2 - 0.0005f : 1.0005f / 2 * (2 - MathF.Pow(2, -10 * u));
    }

    private static float Elastic(float t, float period)
        => t is 0 or 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - period / 4) * 2 * MathF.PI / period);

    private static float Back(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    private static float EaseOutBounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
        _ => 7.5625f * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
    };
}
