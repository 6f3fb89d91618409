namespace Vorrelund;

/// The end of a time that a server measures, too. Long frames count whole, so both clocks stay together.
public readonly struct Deadline(float seconds)
{
    private readonly double mEnd = Game.RealTime + seconds;

    /// In seconds; below 0 once it has passed.
    public float Left => (float)(mEnd - Game.RealTime);

    /// As countdowns show it.
    public int SecondsLeft => (int)MathF.Ceiling(MathF.Max(Left, 0));
}
