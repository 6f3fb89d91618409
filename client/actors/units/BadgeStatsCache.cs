namespace Vorrelund;

/// <summary>A worn badge, with the values that its rank and level give.</summary>
public class BadgeStatsCache(BadgeStats badge)
{
    public readonly BadgeStatEntryCache[] mStat = [.. badge.mStat.Select(entry => new BadgeStatEntryCache(
        (BadgeStat)entry.mType, BadgeStatDataManager.Instance.CalcStat((BadgeStat)entry.mType, badge.mLevel)))];

    public readonly BadgeAbilityData? mAbility = BadgeAbilityDataManager.Instance.GetData(badge.mAbility);
    public readonly float mAbilityData = BadgeAbilityDataManager.Instance.GetData(badge.mAbility)?.GetValue(badge.mRank) ?? 0;
}

public record struct BadgeStatEntryCache(BadgeStat mType, float mData);
