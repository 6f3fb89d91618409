/*
 * Pairs the silver of each membership reward with the NetMessage that belongs to it, so that both
 * memberships can be handled through one shape. Only the daily amount is computed, from the
 * member's level; the other three come straight from constants.
 */
using static Vorrelund.Defines;
using static Vorrelund.NetMessage;

namespace Vorrelund;

/// <summary>What a membership of the Pell platform pays: once, every day, and every day on top for yearly and for super members.</summary>
public record PellPerks(PellPerks.Perk Beginner, PellPerks.Perk Daily, PellPerks.Perk YearDaily, PellPerks.Perk SuperDaily)
{
    public record Perk(long Silver, NetMessage Request);

    public static PellPerks OfBlue(ushort level) => new(
        new(PELL_BLUE_VIP_REWARD_BEGINNER, MSG_PELL_BLUE_VIP_REWARD_BEGINNER_RECEIVE),
        new(GetBlueDaily(level), MSG_PELL_BLUE_VIP_REWARD_DAILY_RECEIVE),
        new(PELL_BLUE_VIP_REWARD_YEAR_DAILY, MSG_PELL_BLUE_VIP_REWARD_YEAR_DAILY_RECEIVE),
        new(PELL_BLUE_VIP_REWARD_SUPER_DAILY, MSG_PELL_BLUE_VIP_REWARD_SUPER_DAILY_RECEIVE));

    public static PellPerks OfYellow(ushort level) => new(
        new(PELL_YELLOW_VIP_REWARD_BEGINNER, MSG_PELL_YELLOW_VIP_REWARD_BEGINNER_RECEIVE),
        new(GetYellowDaily(level), MSG_PELL_YELLOW_VIP_REWARD_DAILY_RECEIVE),
        new(PELL_YELLOW_VIP_REWARD_YEAR_DAILY, MSG_PELL_YELLOW_VIP_REWARD_YEAR_DAILY_RECEIVE),
        new(PELL_YELLOW_VIP_REWARD_SUPER_DAILY, MSG_PELL_YELLOW_VIP_REWARD_SUPER_DAILY_RECEIVE));

    /// <summary>
    /// The level is clamped before it is multiplied, so one below the minimum still earns the
    /// minimum's extra, and one above the maximum earns no more. Were the bounds 1 and 7, level 9
    /// would pay base + 7 * extra.
    /// </summary>
    private static long GetBlueDaily(ushort level) => PELL_BLUE_VIP_REWARD_DAILY_BASE
        + PELL_BLUE_VIP_REWARD_DAILY_EXTRA * Math.Clamp(level, PELL_BLUE_VIP_LEVEL_MIN, PELL_BLUE_VIP_LEVEL_MAX);

    private static long GetYellowDaily(ushort level) => PELL_YELLOW_VIP_REWARD_DAILY_BASE
        + PELL_YELLOW_VIP_REWARD_DAILY_EXTRA * Math.Clamp(level, PELL_YELLOW_VIP_LEVEL_MIN, PELL_YELLOW_VIP_LEVEL_MAX);
}
