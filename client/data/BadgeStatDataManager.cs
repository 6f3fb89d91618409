/*
 * Reads how badge stats grow, and works out and formats the bonus for a level. CalcStat adds up
 * the factors of the record that GetData finds for the stat, and FormatStat turns the sum into
 * text with the pattern of the same record.
 */
namespace Vorrelund;

/// <summary>
/// The numbers are the keys of the table. Range and critical chance of one weapon lie 10 apart,
/// such as 14 and 24 for rifles. The order is not that of GunType, where GT_RPG comes before
/// GT_SNIPER_RIFLE.
/// </summary>
public enum BadgeStat
{
    BS_NONE = 0,
    BS_HEALTH = 1,
    BS_SIGHT = 2,
    BS_RESILIENCE = 3,
    BS_SPEED = 4,
    BS_RANGE_PISTOL = 11,
    BS_RANGE_SUBMACHINE_GUN = 12,
    BS_RANGE_SHOTGUN = 13,
    BS_RANGE_RIFLE = 14,
    BS_RANGE_SNIPER_RIFLE = 15,
    BS_RANGE_LIGHT_MACHINE_GUN = 16,
    BS_CRITICAL_CHANCE_PISTOL = 21,
    BS_CRITICAL_CHANCE_SUBMACHINE_GUN = 22,
    BS_CRITICAL_CHANCE_SHOTGUN = 23,
    BS_CRITICAL_CHANCE_RIFLE = 24,
    BS_CRITICAL_CHANCE_SNIPER_RIFLE = 25,
    BS_CRITICAL_CHANCE_LIGHT_MACHINE_GUN = 26,
    BS_MONEY_BONUS = 31,
}

/// <summary>How a badge's bonus grows with its level.</summary>
public class BadgeStatData(Row row)
{
    public readonly ushort mStat = row.U16();
    public readonly string mName = row.Text();

    /// <summary>The gain for each level from 1 to 10, from 11 to 20 and from 21 to 30.</summary>
    public readonly float[] mFactor = row.Many(Defines.BADGE_STAT_LEVEL_NUM_SEGMENT, row => row.Float());

    /// <summary>A pattern such as "0.#%".</summary>
    public readonly string mDisplayFormat = row.Text();
}

public class BadgeStatDataManager()
    : DataTable<BadgeStatDataManager, ushort, BadgeStatData>("A badge stat data with the same stat ", row => new(row), data => data.mStat)
{
    public float CalcStat(BadgeStat stat, ushort level)
    {
        float sum = 0;
        int remaining = level;
        // Each factor takes up to one segment of the levels that remain. With ten levels a
        // segment, level 25 gives 10, 10 and 5 levels times their factors. Levels beyond the last
        // segment add nothing, and an unknown stat gives 0.
        foreach (float factor in GetData((ushort)stat)?.mFactor ?? [])
        {
            int levels = Math.Min(remaining, Defines.BADGE_STAT_LEVEL_PER_SEGMENT);
            sum += levels * factor;
            remaining -= levels;
        }
        return sum;
    }

    /// <summary>
    /// The level has to be a ushort: an int variable would pick the overload below and be shown as
    /// a finished value.
    /// </summary>
    public string FormatStat(BadgeStat stat, ushort level) => FormatStat(stat, CalcStat(stat, level));
    public string FormatStat(BadgeStat stat, float value) => value.ToText(GetData((ushort)stat)?.mDisplayFormat ?? "");
}
