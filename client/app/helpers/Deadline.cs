namespace Vorrelund;

/// <summary>The end of a countdown that a server runs, too. It goes by real time, so that slow frames do not part the two clocks.</summary>
public readonly struct Deadline(float seconds)
{
    private readonly double mEnd = Game.RealTime + seconds;

    /// <summary>The seconds that are left; below 0 once it has passed.</summary>
    public float Left => (float)(mEnd - Game.RealTime);

    /// <summary>The whole seconds that a countdown shows.</summary>
    public int SecondsLeft => (int)MathF.Ceiling(MathF.Max(Left, 0));
}
