/*
 * Reads the ranks of the ladder and finds them by mRank. Questions about points go to StepTable,
 * which gets the rank and the points of a record through the two lambdas.
 */
namespace Vorrelund;

public class LadderData(Row row)
{
    public readonly ushort mRank = row.U16();
    public readonly string mName = row.Text();
    public readonly ushort mRankGroup = row.U16();
    public readonly long mPoint = row.Int64();
}

public class LadderDataManager() : StepTable<LadderDataManager, LadderData>("LadderScoreData", "A ladder data with the same rank ",
    row => new(row), ladder => ladder.mRank, ladder => ladder.mPoint)
{
    public ushort GetMaxRank() => Highest;
    /// <summary>
    /// Passes DEFAULT_LADDER_RANK where BattleRatingDataManager passes 0.
    /// </summary>
    public ushort GetRank(long point) => Reached(point, Defines.DEFAULT_LADDER_RANK);
    public long GetRankPoint(ushort rank, long totalPoint) => Within(rank, totalPoint);
    public long GetRankUpgradePoint(ushort rank) => Size(rank);
}
