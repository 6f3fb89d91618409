namespace Vorrelund.Server;

/// How fast a battle runs. Times are in seconds.
internal class BattlePaceData(Row row)
{
    public const ushort Normal = 1;

    public readonly ushort mKind = row.U16();
    public readonly float mQueueTime = row.Float();
    public readonly float mLoadingTime = row.Float();
    public readonly float mChoiceTime = row.Float();
    public readonly float mLandingTime = row.Float();
    public readonly float mClosingTime = row.Float();

    /// The time from the landing of supplies until more are announced.
    public readonly float mSupplyTime = row.Float();

    /// Seconds from the start until bots attack by themselves.
    public readonly float mCalmTime = row.Float();

    /// How many times faster than written the safe zone narrows and the clock runs.
    public readonly float mTempo = row.Float();
}

internal class BattlePaceDataManager()
    : DataTable<BattlePaceDataManager, ushort, BattlePaceData>("A battle pace data with the same kind ", row => new(row), data => data.mKind);
