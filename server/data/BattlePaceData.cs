namespace Vorrelund.Server;

/// <summary>How fast a battle runs. Times are in seconds.</summary>
internal class BattlePaceData(Row row)
{
    public const ushort Normal = 1;

    public readonly ushort mKind = row.U16();
    public readonly float mQueueTime = row.Float();
    public readonly float mLoadingTime = row.Float();
    public readonly float mChoiceTime = row.Float();
    public readonly float mLandingTime = row.Float();
    public readonly float mClosingTime = row.Float();

    /// <summary>The time from the landing of supplies until more are announced.</summary>
    public readonly float mSupplyTime = row.Float();

    /// <summary>Seconds from the start until bots attack by themselves.</summary>
    public readonly float mCalmTime = row.Float();

    /// <summary>How many times faster than written the safe zone narrows and the clock runs.</summary>
    public readonly float mTempo = row.Float();
}

internal class BattlePaceDataManager()
    : DataTable<BattlePaceDataManager, ushort, BattlePaceData>("A battle pace data with the same kind ", row => new(row), data => data.mKind);
