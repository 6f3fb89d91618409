/*
 * Loads raffles with the chance of each reward and, once the table is filled, checks that the
 * chances of each raffle add up to one.
 */
namespace Vorrelund;

public class RaffleRewardData(Row row)
{
    public readonly float mChance = row.Float();
    public readonly Reward mReward = new(row);
}

public class RaffleData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly RaffleRewardData[] mRewards = row.Many(Defines.RAFFLE_MAX_REWARDS, row => new RaffleRewardData(row));
}

public class RaffleDataManager()
    : DataTable<RaffleDataManager, uint, RaffleData>("A raffle data with the same kind ", row => new(row), raffle => raffle.mKind)
{
    protected override void Parse(IEnumerable<Row> rows)
    {
        base.Parse(rows);
        foreach (var raffle in GetDataList().Values)
        {
            float total = 0;
            foreach (var reward in raffle.mRewards) total += reward.mChance;
            // Float sums may miss 1 by a rounding error, hence the tolerance. A total of 0.9 is
            // only logged, and the raffle stays in the table.
            if (!MathHelper.Approximately(total, 1))
                Log.Warning($"Raffle data rewards total chance is not equal to one: {raffle.mKind}, {total.ToText()}.");
        }
    }
}
