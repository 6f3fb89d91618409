namespace Vorrelund;

/// <summary>Calculates a badge's way to its cap, the last level of its rank. Experience counts within a level.</summary>
public static class BadgeLevels
{
    /// <summary>The experience from this level to the next; 0 for a level that the table lacks.</summary>
    public static long GetNeed(ushort level) => BadgeLevelUpgradeDataManager.Instance.GetData(level)?.mExperience ?? 0;

    /// <summary>How full the level is, from 0 to 1. A level that needs nothing is full.</summary>
    public static float GetProgress(ushort level, long experience)
        => GetNeed(level) is > 0 and var need ? Math.Clamp((float)experience / need, 0, 1) : 1;

    /// <summary>The experience that the badge can still take before its cap.</summary>
    public static long GetExperienceCapacity(BadgeStats badge)
    {
        long sum = 0;
        for (ushort level = badge.mLevel; level < Utility.GetBadgeMaxLevel(badge.mRank); level++) sum += GetNeed(level);
        return Math.Max(0, sum - badge.mExperience);
    }

    /// <summary>The badge's level and experience after a gain. What goes beyond the cap is lost.</summary>
    public static (ushort Level, long Experience) CalcDestExperience(BadgeStats badge, long gain)
    {
        ushort level = badge.mLevel;
        long experience = badge.mExperience + gain;
        ushort cap = Utility.GetBadgeMaxLevel(badge.mRank);
        while (level < cap && experience >= GetNeed(level))
        {
            experience -= GetNeed(level);
            level++;
        }
        return (level, level >= cap ? 0 : experience);
    }
}
