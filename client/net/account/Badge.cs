namespace Vorrelund;

/// One of a badge's bonuses. How much it is follows from the badge's level.
public class BadgeStatEntry(NetReader br)
{
    public readonly ushort mType = br.U16();
}

public class BadgeStats(NetReader br)
{
    public readonly uint mKind = br.U32();
    public readonly ushort mRank = br.U16();
    public readonly ushort mLevel = br.U16();

    /// Towards the next level.
    public readonly long mExperience = br.Int64();
    public readonly BadgeStatEntry[] mStat = br.Many(Defines.BADGE_MAX_STATS, br => new BadgeStatEntry(br));
    public uint mAbility = br.U32();
}

public class BadgeInstance(NetReader br)
{
    public readonly uint mID = br.U32();
    public readonly BadgeStats mStats = new(br);
}

public class Badge(BadgeInstance instance) : Owned<BadgeInstance>(instance);
