namespace Vorrelund;

/// <summary>How far a stage has loaded. Each step weighs its share of the whole.</summary>
public class Progress(params float[] steps)
{
    private int mStep;

    public void NextStep() => mStep++;

    /// <summary>The finished steps, and the given part of the present one.</summary>
    public float GetProgress(float stepProgress)
    {
        float sum = steps.Take(mStep).Sum();
        return mStep < steps.Length ? sum + steps[mStep] * stepProgress : sum;
    }
}
