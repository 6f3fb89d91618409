namespace Vorrelund.Server;

/// What a unit does with one item, from drawing it until he takes another.
internal abstract class ServerOperator(ServerUnit owner, float drawTime)
{
    /// How long a click that came too early waits for the weapon.
    private const float Patience = 0.3f;

    private float mDrawing = drawTime;

    protected ServerUnit Owner => owner;
    protected ServerBattle Battle => owner.Battle;

    public bool IsDrawn => mDrawing < 0;
    public bool IsPulled { get; set; }
    protected bool IsWorking => IsDrawn && IsPulled;

    /// When it first did its work since he pulled.
    protected float? WorkedAt { get; set; }
    public bool HasWorked => WorkedAt != null;

    /// How long it stays pulled after that: a client that hears of both within one frame would show nothing.
    protected virtual float ShowTime => 0.1f;

    public virtual bool MayRelease(float waited)
        => !IsPulled || (WorkedAt is { } time ? Battle.Time - time >= ShowTime - Interval.Rounding : waited > Patience);

    /// Called when he lets go. Without an aim he has called it off.
    public virtual void Release(Aim? aim) => (IsPulled, WorkedAt) = (false, null);

    public virtual void Block() => Release(null);

    /// The clients go on drawing it while he is blocked.
    public void Step(float seconds)
    {
        mDrawing -= seconds;
        if (!Owner.Operators.IsBlocked) Work(seconds);
    }

    protected abstract void Work(float seconds);
}
