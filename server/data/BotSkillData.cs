namespace Vorrelund.Server;

/// How well a bot fights. Times are in seconds.
internal class BotSkillData(Row row)
{
    public readonly ushort mKind = row.U16();

    /// How often a bot gets this skill, against the other rows.
    public readonly float mWeight = row.Float();

    /// The time from seeing an enemy to the first shot.
    public readonly float mReaction = row.Float();

    /// By how many degrees a shot may miss, at most.
    public readonly float mError = row.Float();
    public readonly float mBurst = row.Float();
    public readonly float mPause = row.Float();

    /// The share of a weapon's damage that he deals, at the begin of a battle and at its end.
    public readonly float mFirstStrength = row.Float();
    public readonly float mLastStrength = row.Float();

    /// A bot with less health takes cover.
    public readonly float mBreakOffHealth = row.Float();
    public readonly float mGrenadePause = row.Float();
}

internal class BotSkillDataManager()
    : DataTable<BotSkillDataManager, ushort, BotSkillData>("A bot skill data with the same kind ", row => new(row), data => data.mKind);
