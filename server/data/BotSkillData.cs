namespace Vorrelund.Server;

/// <summary>How well a bot fights. Times are in seconds.</summary>
internal class BotSkillData(Row row)
{
    public readonly ushort mKind = row.U16();

    /// <summary>How often a bot gets this skill, against the other rows.</summary>
    public readonly float mWeight = row.Float();

    /// <summary>The time from seeing an enemy to the first shot.</summary>
    public readonly float mReaction = row.Float();

    /// <summary>By how many degrees a shot may miss, at most.</summary>
    public readonly float mError = row.Float();
    public readonly float mBurst = row.Float();
    public readonly float mPause = row.Float();

    /// <summary>The share of a weapon's damage that he deals, at the start of a battle and at its end.</summary>
    public readonly float mFirstStrength = row.Float();
    public readonly float mLastStrength = row.Float();

    /// <summary>A bot with less health takes cover.</summary>
    public readonly float mBreakOffHealth = row.Float();
    public readonly float mGrenadePause = row.Float();
}

internal class BotSkillDataManager()
    : DataTable<BotSkillDataManager, ushort, BotSkillData>("A bot skill data with the same kind ", row => new(row), data => data.mKind);
