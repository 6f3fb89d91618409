namespace Vorrelund.Server;

/// <summary>Tells when something is due that happens every so many seconds.</summary>
internal sealed class Interval(float length)
{
    /// <summary>The tolerance for sums of ticks, which do not add up to round numbers exactly.</summary>
    public const float Rounding = 0.001f;

    private float mPassed;

    public bool Passes(float seconds)
    {
        mPassed += seconds;
        if (mPassed < length - Rounding) return false;
        mPassed -= length;
        return true;
    }
}
