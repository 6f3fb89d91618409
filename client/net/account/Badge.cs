namespace Vorrelund;

/// <summary>One of a badge's bonuses; its size depends on the badge's level.</summary>
public class BadgeStatEntry(NetReader br)
{
    public readonly ushort mType = br.U16();
}

public class BadgeStats(NetReader br)
{
    public readonly uint mKind = br.U32();
    public readonly ushort mRank = br.U16();
    public readonly ushort mLevel = br.U16();

    /// <summary>Experience towards the next level.</summary>
    public readonly long mExperience = br.Int64();
    public readonly BadgeStatEntry[] mStat = br.Many(Defines.BADGE_MAX_STATS, br => new BadgeStatEntry(br));
    public uint mAbility = br.U32();
}

public class BadgeInstance(NetReader br)
{
    public readonly uint mID = br.U32();
    public readonly BadgeStats mStats = new(br);
}

public class Badge(BadgeInstance instance) : Owned<BadgeInstance>(instance)
{
    public uint ID => GetInstance().mID;
    public BadgeStats Stats => GetInstance().mStats;

    /// <summary>The highest level that the badge's present rank allows.</summary>
    public ushort MaxLevel => Utility.GetBadgeMaxLevel(Stats.mRank);

    // The badge's rows in the tables; null where a table has none.
    public BadgeData? Data => BadgeDataManager.Instance.GetData(Stats.mKind);
    public BadgeSetData? Set => Data is { } data ? BadgeSetDataManager.Instance.GetData(data.mSet) : null;
    public BadgeRankUpgradeData? NextRank
        => Data is { } data ? BadgeRankUpgradeDataManager.Instance.GetData(data.mQuality, data.mSlot, (ushort)(Stats.mRank + 1)) : null;
}
