/*
 * Supplies the names, descriptions, colours and icons for battle modes, units, friends, party
 * members, nameplates, events and platform members. Small sets are kept in tables or switches,
 * while longer runs add the enum's number to the first text number, after a check of the range.
 * The methods do not depend on an order of calls, but the side of a unit and the count of zombie
 * battles are read from the current battle and the local player at each call.
 */
namespace Vorrelund;

/// <summary>Names and colours of modes, player states and nameplates.</summary>
public static partial class Utility
{
    /// <summary>
    /// Names of nameplates start at 15043 and their descriptions at 15047, so there is room for
    /// four nameplates before the two runs would overlap.
    /// </summary>
    private const uint TextZombieBattlesToday = 10310, TextFirstMemberStatus = 10212, TextPartyChannel = 10282, TextFirstNameplate = 15043;
    private const uint TextFirstNameplateDescription = 15047, TextFirstEvent = 15128, TextUnranked = 15013;

    // ---------- battles

    private record BattleModeInfo(uint Name, uint Description, ushort PartySize = 0);

    /// <summary>
    /// A party size of 0, the default, marks a mode that is not played in a party.
    /// IsPartyableBattleMode rests on this, so giving a mode a size here also makes it open to
    /// parties.
    /// </summary>
    private static readonly Dictionary<BattleMode, BattleModeInfo> sBattleModes = new()
    {
        [BattleMode.BM_STANDARD] = new(10188, 10191),
        [BattleMode.BM_SURVIVAL_SOLO] = new(10189, 10192),
        [BattleMode.BM_SURVIVAL_DUO] = new(10190, 10193, 2),
        [BattleMode.BM_TUTORIAL] = new(15084, 15085),
        [BattleMode.BM_DEATHMATCH] = new(10293, 10294, 2),
        [BattleMode.BM_ZOMBIE] = new(10299, 10300, 2),
        [BattleMode.BM_SURVIVAL_SQUAD] = new(10316, 10317, 4),
    };

    /// <summary>
    /// The entries are objects, so a missing mode gives null and falls back to TEXT_NONE.
    /// </summary>
    public static uint GetBattleModeName(BattleMode mode) => sBattleModes.GetValueOrDefault(mode)?.Name ?? TextDefines.TEXT_NONE;
    public static uint GetBattleModeDescription(BattleMode mode) => sBattleModes.GetValueOrDefault(mode)?.Description ?? TextDefines.TEXT_NONE;
    public static ushort GetBattleModePartySize(BattleMode mode) => sBattleModes.GetValueOrDefault(mode)?.PartySize ?? 0;
    public static bool IsPartyableBattleMode(BattleMode mode) => GetBattleModePartySize(mode) > 0;
    public static bool IsAvailableBattleMode(BattleMode mode) => true;

    /// <summary>
    /// GetTeamMemberColor counts places from 1 and starts over after the last colour: with these
    /// eight, place 1 gives index (1 + 7) % 8 = 0, and place 9 gives 0 again.
    /// </summary>
    private static readonly Color[] sTeamMemberColors =
    [
        new(33, 202, 45), new(47, 188, 247), new(234, 109, 41), new(231, 82, 187),
        new(184, 204, 3), new(120, 107, 252), new(229, 195, 77), new(109, 173, 191),
    ];

    /// <summary>Places in a team count from 1.</summary>
    public static Color GetTeamMemberColor(int position)
        => sTeamMemberColors[(position + sTeamMemberColors.Length - 1) % sTeamMemberColors.Length];

    /// <summary>The name of a unit's player, escaped for marked-up text; "" for a unit that belongs to nobody.</summary>
    public static string GetEscapedName(Unit unit) => Text.Escape(unit.GetCombatant()?.GetName() ?? "");

    /// <summary>The colour of a unit's side, as the local player sees it.</summary>
    public static Color GetFactionColor(Unit unit)
    {
        // Without a local unit there is no side to compare with, so all units count as hostile.
        // The pattern also gives the next line a local that is not null.
        if (unit.GetBattle().GetLocalUnit() is not { } local || !unit.IsFriendly(local)) return Defines.ColorHostile;
        return unit == local ? Defines.ColorFriendly : Defines.ColorTeam;
    }

    public static uint GetBattleChatChannelName(BattleChatChannel channel) => channel switch
    {
        BattleChatChannel.BCC_TEAM => 10195,
        BattleChatChannel.BCC_ALL => 10196,
        _ => TextDefines.TEXT_NONE,
    };

    /// <summary>Tells how many of today's zombie battles have been fought.</summary>
    public static string GetBattleZombieTimesDaily()
        => GetText(TextZombieBattlesToday, LocalPlayer.Instance.GetBattleZombieTimesDaily(), Defines.BATTLE_ZOMBIE_TIMES_LIMIT_DAILY);

    // ---------- other players

    /// <summary>For each status its weight in a list of friends, where the lowest comes first, and its colour there.</summary>
    private static readonly Dictionary<SocialStatusType, (int Weight, Color Color)> sSocialStates = new()
    {
        [SocialStatusType.SST_ONLINE] = (0, Color.White),
        [SocialStatusType.SST_BATTLE_QUEUE] = (1, new Color(255, 255, 0)),
        [SocialStatusType.SST_BATTLE] = (2, new Color(254, 25, 22)),
        [SocialStatusType.SST_OFFLINE] = (3, new Color(127, 127, 127)),
    };

    /// <summary>
    /// An unknown status gets the default weight 0 and so sorts among those who are online.
    /// </summary>
    public static int GetSocialStatusWeightForSort(SocialStatusType status) => sSocialStates.GetValueOrDefault(status).Weight;
    /// <summary>
    /// TryGetValue tells an unknown status from a known one; the default pair would bring a default
    /// colour instead of white.
    /// </summary>
    public static Color GetSocialStatusColor(SocialStatusType status) => sSocialStates.TryGetValue(status, out var state) ? state.Color : Color.White;

    /// <summary>
    /// The names follow the order of the enum up to PMS_BATTLE: the status with number 0 has text
    /// 10212.
    /// </summary>
    public static uint GetPartyMemberStatusName(PartyMemberStatus status)
        => status <= PartyMemberStatus.PMS_BATTLE ? TextFirstMemberStatus + (uint)status : TextDefines.TEXT_NONE;

    /// <summary>
    /// Ready is tested before the range, so that it gets green and the other statuses up to
    /// PMS_BATTLE get orange.
    /// </summary>
    public static Color GetPartyMemberStatusColor(PartyMemberStatus status) => status switch
    {
        PartyMemberStatus.PMS_READY => new Color(12, 220, 80),
        <= PartyMemberStatus.PMS_BATTLE => new Color(255, 96, 0),
        _ => Color.White,
    };

    /// <summary>Only the party's channel has a name.</summary>
    public static uint GetChatChannelName(ChatChannel channel) => channel == ChatChannel.CC_PARTY ? TextPartyChannel : TextDefines.TEXT_NONE;

    // ---------- events and fame

    public static uint GetNameplateName(Nameplate nameplate)
        => nameplate <= Nameplate.NP_WEALTH_RANK_10 ? TextFirstNameplate + (uint)nameplate : TextDefines.TEXT_NONE;
    public static uint GetNameplateDesc(Nameplate nameplate)
        => nameplate <= Nameplate.NP_WEALTH_RANK_10 ? TextFirstNameplateDescription + (uint)nameplate : TextDefines.TEXT_NONE;

    /// <summary>
    /// Events are counted from ET_LOGIN_BONUS and not from 0, so that one has text 15128 and the
    /// next 15129. Types before it or after ET_RAFFLE have no name.
    /// </summary>
    public static uint GetEventName(EventType type)
        => type is >= EventType.ET_LOGIN_BONUS and <= EventType.ET_RAFFLE
            ? TextFirstEvent + (uint)(type - EventType.ET_LOGIN_BONUS) : TextDefines.TEXT_NONE;

    /// <summary>
    /// Rank 0 means that the player is not on the board, and shows a text instead of a number.
    /// </summary>
    public static string GetLeaderboardRank(ushort rank) => rank == 0 ? GetText(TextUnranked) : rank.ToText();

    /// <summary>A rank's column in Defines.LeaderboardReward.</summary>
    public static int GetLeaderboardBand(ushort rank) => rank switch { 1 => 0, 2 => 1, 3 => 2, <= 20 => 3, _ => 4 };

    // ---------- members of the Pell platform; the picture of others is ""

    public static string GetPellBlueVipIcon(PellBlueVipInfo vip)
        => GetVipIcon("VL_UI_BlueVip_Icon_", vip, Defines.PELL_BLUE_VIP_LEVEL_MIN, Defines.PELL_BLUE_VIP_LEVEL_MAX);

    public static string GetPellYellowVipIcon(PellYellowVipInfo vip)
        => GetVipIcon("VL_UI_YellowVip_Icon_", vip, Defines.PELL_YELLOW_VIP_LEVEL_MIN, Defines.PELL_YELLOW_VIP_LEVEL_MAX);

    /// <summary>
    /// Shared by both kinds of membership, which differ only in the start of the name and in their
    /// limits.
    /// </summary>
    private static string GetVipIcon(string name, PellVipInfo vip, ushort lowest, ushort highest)
    {
        // The other fields matter only for a member, so this test comes first.
        if (!vip.mVip) return "";
        var super = vip.mSuper ? "Super_" : "";
        var year = vip.mYear ? "Year_" : "";
        // The parts must stand in this order to match the picture names: a blue member with super,
        // year and level 3 gets VL_UI_BlueVip_Icon_Super_Year_3. Clamping keeps a level outside
        // the limits on the nearest picture that they allow.
        return name + super + year + Math.Clamp(vip.mLevel, lowest, highest).ToText();
    }
}
