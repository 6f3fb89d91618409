namespace Vorrelund;

public class BattleRatingData(Row row)
{
    public readonly ushort mRank = row.U16();

    /// <summary>The lowest rating that reaches this rank.</summary>
    public readonly uint mPoint = row.U32();
    public readonly string mIcon = row.Name();
}

/// <summary>How well somebody fights, as a rank with an icon.</summary>
public class BattleRatingDataManager() : StepTable<BattleRatingDataManager, BattleRatingData>("BattleRatingScoreData",
    "A battle rating data with the same rank ", row => new(row), rating => rating.mRank, rating => rating.mPoint)
{
    public ushort GetRank(long point) => Reached(point, 0);
}
