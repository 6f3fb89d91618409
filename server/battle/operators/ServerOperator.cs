namespace Vorrelund.Server;

/// <summary>What a unit does with one item, from drawing it until he takes another.</summary>
internal abstract class ServerOperator(ServerUnit owner, float drawTime)
{
    /// <summary>How long a click that came too early waits for the weapon, once that is drawn.</summary>
    private const float Patience = 0.3f;

    private float mDrawing = drawTime;

    protected ServerUnit Owner => owner;
    protected ServerBattle Battle => owner.Battle;

    public bool IsDrawn => mDrawing < 0;
    public bool IsPulled { get; set; }
    protected bool IsWorking => IsDrawn && IsPulled;

    /// <summary>When it first did its work since he pulled.</summary>
    protected float? WorkedAt { get; set; }
    public bool HasWorked => WorkedAt != null;

    /// <summary>How long it stays pulled after that: a client that hears of both within one frame would show nothing.</summary>
    protected virtual float ShowTime => 0.1f;

    public virtual bool MayRelease(float waited)
        => !IsPulled || (WorkedAt is { } time ? Battle.Time - time >= ShowTime - Interval.Rounding : IsDrawn && waited > Patience);

    /// <summary>Called when he lets go. Without an aim he has called it off.</summary>
    public virtual void Release(Aim? aim) => (IsPulled, WorkedAt) = (false, null);

    public virtual void Block() => Release(null);

    /// <summary>The clients go on drawing it while he is blocked.</summary>
    public void Step(float seconds)
    {
        mDrawing -= seconds;
        if (!Owner.Operators.IsBlocked) Work(seconds);
    }

    protected abstract void Work(float seconds);
}
