namespace Vorrelund.Server;

/// <summary>Things that happen one after the other. Each yields the seconds until the next, 0 for the next step.</summary>
internal sealed class Sequence(IEnumerable<float> steps)
{
    private readonly IEnumerator<float> mSteps = steps.GetEnumerator();
    private float mPause;

    public bool IsOver { get; private set; }

    public void Advance(float seconds)
    {
        mPause -= seconds;
        if (mPause > Interval.Rounding) return;
        IsOver = !mSteps.MoveNext();
        mPause = IsOver ? 0 : mSteps.Current;
    }
}
