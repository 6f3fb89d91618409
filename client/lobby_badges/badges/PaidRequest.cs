namespace Vorrelund;

/// <summary>Keeps a request that costs something from being sent again before it is answered: the server would charge for both.</summary>
public class PaidRequest
{
    /// <summary>Seconds until an unanswered request counts as lost.</summary>
    private const float Patience = 3;

    private double mLostAt;

    public bool IsUnderWay => Game.Time < mLostAt;
    public void HandleSent() => mLostAt = Game.Time + Patience;
    public void HandleAnswered() => mLostAt = 0;
}
