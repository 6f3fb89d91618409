namespace Vorrelund.Engine;

/// <summary>
/// How windows and messages come: they fade in while they rise a little, fast at first.
/// Only the picture moves: place and opacity of the node are the game's.
/// </summary>
internal sealed class Appear : Component
{
    private const double Seconds = 0.18;
    private const float Rise = 16;

    private double mStarted;

    internal override void OnStarted() => mStarted = Game.Time;

    /// <summary>The share of its way that is left, from 1 to 0, and how far below its place it still is.</summary>
    public (float Left, float Below) Now
    {
        get
        {
            double passed = Math.Clamp((Game.Time - mStarted) / Seconds, 0, 1);
            float left = MathF.Pow(1 - (float)passed, 3);
            return (left, left * Rise);
        }
    }

    internal override Component Copy() => Same<Appear>();
}
