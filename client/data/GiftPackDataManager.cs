/*
 * Reads the gift packs and finds them by mKind.
 */
namespace Vorrelund;

/// <summary>Several things for one price in gold.</summary>
public class GiftPackData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly long mCost = row.Int64();
    /// <summary>
    /// Each pack reads the same number of rewards, so the columns have to provide for
    /// GIFT_PACK_MAX_REWARDS of them.
    /// </summary>
    public readonly Reward[] mRewards = row.Many(Defines.GIFT_PACK_MAX_REWARDS, row => new Reward(row));
}

public class GiftPackDataManager()
    : DataTable<GiftPackDataManager, uint, GiftPackData>("A gift pack data with the same kind ", row => new(row), bonus => bonus.mKind);
