namespace Vorrelund;

/// <summary>A purchase of gold.</summary>
public class RechargeInfo(NetReader br)
{
    public readonly long mTime = br.Int64();
    public readonly long mMoney = br.Int64();
}

public class RechargeManager
{
    private readonly List<RechargeInfo> mRecharges = [];

    public IReadOnlyList<RechargeInfo> GetRecharges() => mRecharges;
    public void AddRecharge(RechargeInfo recharge) => mRecharges.Add(recharge);
    public void Clear() => mRecharges.Clear();

    public long GetTotalRecharge() => mRecharges.Sum(recharge => recharge.mMoney);

    /// <summary>Includes what was paid exactly at the begin and at the end.</summary>
    public long GetTotalRecharge(long begin, long end)
        => mRecharges.Where(recharge => recharge.mTime >= begin && recharge.mTime <= end).Sum(recharge => recharge.mMoney);
}
