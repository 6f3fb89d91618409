/*
 * Holds the limits, prices, tables, names and web addresses that the rest of the game reads from
 * one place. The const values are fixed when the game is built, and the static readonly tables are
 * shared by all readers, who must leave their elements alone. A few properties differ: they ask
 * the settings, or the Changing object that belongs to the current game, on each read. Several
 * tables form one list together and are read by the same index, so an entry added to one needs its
 * partner in the others.
 */
namespace Vorrelund;

/// <summary>The numbers and names that the whole game agrees on. Distances are in world units, times in seconds, angles in degrees.</summary>
public static class Defines
{
    // ---------- build, edition, channels

    public const uint VERSION_SERVER = 85;
    public const uint VERSION_CLIENT = 77;
    /// <summary>
    /// Asked anew on each read, so the settings can choose the edition; without a choice it is
    /// PUB_MB_DEFAULT.
    /// </summary>
    public static Publisher PUBLISHER => Settings.Instance.Edition ?? Publisher.PUB_MB_DEFAULT;
    public const bool OpenAdvert = false;
    /// <summary>
    /// A bare file name, so the system has to find the program. Environment.OpenWindowInPanecraft
    /// starts it with the address as its only argument.
    /// </summary>
    public const string PANECRAFT_PATH = "Panecraft.exe";

    /// <summary>
    /// The channel names become part of account names through CHANNEL_ACCOUNT_FORMAT: "corvi" and
    /// "7" make "corvi_7". Another spelling would therefore name another account.
    /// </summary>
    public const string CHANNEL_PELLGAME = "pellgame";
    public const string CHANNEL_AMBREL = "ambrel";
    public const string CHANNEL_CORVI = "corvi";
    public const string CHANNEL_FENWY = "fenwy";
    public const string CHANNEL_YARL = "yarl";
    public const string CHANNEL_GOOGLE = "google";
    public const string CHANNEL_IOS = "ios";
    public const string CHANNEL_DEBUG = "debug";

    /// <summary>The channel and the user's name there make the account's name.</summary>
    public const string CHANNEL_ACCOUNT_FORMAT = "{0}_{1}";
    public const string CHANNEL_SUFFIX_CORVICRADLET = "";
    public const string CHANNEL_SUFFIX_CORVITINDLE = "_1";

    /// <summary>The launch argument "PID" of players who come from Ambrel.</summary>
    public const string CHANNEL_PELL_AMBREL_PID = "8";
    /// <summary>
    /// Kept in Changing and false until somebody sets it.
    /// </summary>
    public static bool CHANNEL_PELL_AMBREL { get => Now.PellAmbrel; set => Now.PellAmbrel = value; }

    public static string APP_KEY_CORVI => Settings.Instance.CorviKey;
    /// <summary>
    /// A const, so that RECHARGE_URL_CORVI can be put together from it when the game is built.
    /// </summary>
    public const string UNION_ID_CORVI = "40217";

    /// <summary>True if the Corvi portal's own launcher has started the game.</summary>
    public static bool CHANNEL_CORVI_HEARTHPAD { get => Now.CorviHearthpad; set => Now.CorviHearthpad = value; }

    // ---------- web pages: Environment.FillAddress puts values into their places

    private const string PELL_APPLICATION = "61538";

    /// <summary>The platform's web interface, at several addresses.</summary>
    public static readonly string[] API_BASE_URLS =
        ["http://api0.pellgame.example/fcgi/api/", "http://api1.pellgame.example/fcgi/api/", "http://api2.pellgame.example/fcgi/api/"];

    /// <summary>
    /// Needs three values, or string.Format throws. The values 5, 1 and 9 give an end of
    /// "pay|G5|1|9". FillAddress escapes only the values, so the bars written here stay, while a
    /// bar inside a value becomes %7C and cannot start a new field.
    /// </summary>
    public const string RECHARGE_URL_PELLGAME = "http://hall.pellgame.example/social_hall/app/?id=" + PELL_APPLICATION + "&param=pay|G{0}|{1}|{2}";
    /// <summary>
    /// Takes a single value, for the last field; the field between the two bars stays empty.
    /// </summary>
    public const string BLUE_VIP_PURCHASE_URL = "http://hall.pellgame.example/social_hall/app/?id=" + PELL_APPLICATION + "&param=bluevip||{0}";
    public const string BLUE_VIP_WEBSITE_URL = "http://vip.pellgame.example/?from=vip.tovka";

    /// <summary>Joins a group of players by its invitation.</summary>
    public const string GROUP_URL_PELLGAME = "http://group.pellgame.example/?view=1&key={0}";
    public const string ACCOUNT_IDENTIFIED_URL_PELLGAME = "http://id.pellgame.example/user/identify";
    /// <summary>
    /// Takes over the three places of RECHARGE_URL_PELLGAME and adds a fourth, fixed field. A
    /// change to the order there changes this address too.
    /// </summary>
    public const string RECHARGE_URL_AMBREL = RECHARGE_URL_PELLGAME + "|ambrel";
    public const string YELLOW_VIP_PURCHASE_URL = "http://pay.ambrel.example/ambrel/pay?app=" + PELL_APPLICATION;
    public const string YELLOW_VIP_WEBSITE_URL = "https://vip.ambrel.example/";
    public const string FORUM_URL_AMBREL = "http://forum.ambrel.example/forum/36";
    /// <summary>
    /// Has one place only. string.Format ignores surplus values, so the user's name must be the
    /// first value given.
    /// </summary>
    public const string RECHARGE_URL_CORVI = "http://pay.corvi.example/?ac=paygame&unionid=" + UNION_ID_CORVI + "&uname={0}";
    public const string ACCOUNT_IDENTIFIED_URL_CORVI = "http://my.corvi.example/user/realname";
    public const string RECHARGE_URL_FENWY = "http://pay.fenwy.example/tovka?s=1&u={0}";
    /// <summary>
    /// The numbers decide where a value goes, not the order in the address: 5, 1 and 9 give
    /// "item=G5&amp;uid=9&amp;zoneid=1". The zone is the second value although it is written last.
    /// </summary>
    public const string RECHARGE_URL_YARL = "http://yarl.vorrelund.example/fcgi/api_gw/purchase.php?item=G{0}&uid={2}&zoneid={1}";

    // ---------- identity, session, lengths of texts (_WSTR: in UTF-16 units)

    public const ushort INVALID_SERVER_ID = 0;
    /// <summary>
    /// The largest uint, 4294967295, whereas a missing kind is 0. The two marks cannot stand in for
    /// each other: a test of an id against INVALID_KIND would miss this one.
    /// </summary>
    public const uint INVALID_ID = uint.MaxValue;
    public const uint INVALID_KIND = 0;
    public const int MAX_ACCOUNT_WSTR = 64;
    public const int MAX_ACCOUNT_CHANNEL_WSTR = 64;
    public const int NUM_ACCOUNT_TAGS = 3;
    public const int MAX_ACCOUNT_TAG_WSTR = 64;
    /// <summary>
    /// In seconds: 18000 are 5 hours.
    /// </summary>
    public const long MAX_ANTI_ADDICTION_TIME = 18000;
    /// <summary>
    /// Counted in UTF-16 units, so a character outside the basic plane takes two, and eight of
    /// those already fill a name.
    /// </summary>
    public const int MAX_PLAYER_NAME_WSTR = 16;
    public const int MIN_PLAYER_NAME_STR = 3;
    public const int MAX_PLAYER_NAME_STR = 16;
    public const int MAX_CHAT_MESSAGE_WSTR = 128;
    public const uint MAX_FRIEND_PER_PLAYER = 50;
    public const ushort MAX_PARTY_SIZE = 4;
    public const int MAIL_MAX_SUBJECT_WSTR = 64;
    public const int MAIL_MAX_CONTENT_WSTR = 256;
    public const ushort MAIL_MAX_ATTACHMENTS = 5;
    public const ushort REWARD_DATA_SIZE = 2;

    // ---------- battle

    /// <summary>The camera's distance, and how fast it changes; then its distance while one oversees the map, and indoors.</summary>
    public const float BATTLE_SIGHT_DEFAULT = 220;
    /// <summary>
    /// In units per second: going from the default distance of 220 to the 105 of
    /// BATTLE_INDOOR_SIGHT at this speed takes about 0.52 s.
    /// </summary>
    public const float BATTLE_SIGHT_ZOOM_SPEED_DEFAULT = 220;
    public const float BATTLE_OVERSEER_SIGHT_DEFAULT = 260;
    public const float BATTLE_INDOOR_SIGHT = 105;
    public const float UNIT_LAEVE_COMBAT_TIME = 10;
    public const float LOOT_RANGE = 4;
    public const uint ITEM_STACK_SINGLE = 1;
    public const uint MELEE_PUNCH_KIND = 1;
    public const ushort EQUIPMENT_STATS = 5;
    public const ushort THROWABLE_STATS = 5;
    public const ushort ATTACHMENT_STATS = 5;
    public const float REVIVE_DISTANCE = 3.2f;
    public const float REVIVE_TIME = 10;
    public const float OVERSEE_TIME = 5;
    public const float OVERSEE_CD = 30;
    public const float AUTO_AIM_DISTANCE = 45;
    public const float AUTO_AIM_OFFSET = 10;
    public const float AUTO_AIM_ANGLE = 30;
    /// <summary>
    /// A squared distance, 45 x 45 = 2025, to be compared with another squared distance, which
    /// saves the square root. Compared with a plain distance it would let through far too much.
    /// </summary>
    public const float AUTO_AIM_DISTANCE_MAX_THRESHER = AUTO_AIM_DISTANCE * AUTO_AIM_DISTANCE;
    /// <summary>
    /// Squared as well: 10 x 10 = 100. It comes from AUTO_AIM_OFFSET, so a change to that offset
    /// moves this lower bound too.
    /// </summary>
    public const float AUTO_AIM_DISTANCE_MIN_THRESHER = AUTO_AIM_OFFSET * AUTO_AIM_OFFSET;
    public const float VISIBLE_DISTANCE = 40;
    public const float LOOT_VISIBLE_RANGE = 20;
    public const float DOOR_HANDLE_RANGE = 3.5f;
    public const float DOOR_BUSY_TIME = 0.8f;
    public const float MOUNT_RANGE = 2.5f;
    public const float UNMOUNT_MOVE_TIME = 0.1f;
    public const ushort VEHICLE_SEAT_DRIVER = 0;
    public const float UNIT_SPEED_FACTOR = 2;

    /// <summary>The pitch of the battle's camera, in degrees.</summary>
    public const float CAMERA_ANGLE = 45;
    /// <summary>
    /// ThrowableVisual.EndLastingEffect destroys an effect this long after its particles have
    /// stopped. Particles that live longer than 3 s would vanish in mid-air.
    /// </summary>
    public const float BattleEffectDuration = 3;
    /// <summary>
    /// In seconds, which makes about 28.6 steps per second.
    /// </summary>
    public const float ServerFixedUpdateStep = 0.035f;
    /// <summary>
    /// This and the next three are kept in Changing, so they can be set during the game and start
    /// from the values given there.
    /// </summary>
    public static float EnemyVisibleAngle { get => Now.EnemyVisibleAngle; set => Now.EnemyVisibleAngle = value; }
    public static float EnemyVisibleRange { get => Now.EnemyVisibleRange; set => Now.EnemyVisibleRange = value; }
    public static float VisionShadowAlpha { get => Now.VisionShadowAlpha; set => Now.VisionShadowAlpha = value; }
    public static bool IgnoreVisibleRangeWhenCheckFromSelf { get => Now.IgnoreVisibleRange; set => Now.IgnoreVisibleRange = value; }
    public const ushort BATTLE_SCORE_WINNER_RANK = 1;
    public const ushort BATTLE_SCORE_TOP_RANK = 5;
    public const ushort BEGINNER_MATCH_PLAYERNUM = 50;
    public const ushort VETERAN_MATCH_PLAYERNUM = 50;

    /// <summary>Players who have fought fewer solo and duo battles are beginners.</summary>
    public const uint BEGINNER_BATTLES = 8;

    /// <summary>The numbers of kills in a battle that are announced to everybody; beyond the last, every kill is.</summary>
    public static readonly ushort[] BroadcastRequiredKills = [3, 5, 10, 15];
    /// <summary>
    /// Must equal the last entry of BroadcastRequiredKills, where the single numbers end and the
    /// rule for every kill begins: 10 and 15 are announced, 11 to 14 are not, and 16, 17 and so on
    /// are. A higher number here would leave a silent gap after 15.
    /// </summary>
    public const ushort AlwaysBroadcastRequiredKills = 15;
    public const BattleMode PartyPreferedBattleMode = BattleMode.BM_SURVIVAL_SOLO;
    public const uint BATTLE_ZOMBIE_TIMES_LIMIT_DAILY = 30;

    /// <summary>Where battle windows stand among the children of their layer, so that they lie behind later ones.</summary>
    public const int BattleGUILayerBack = 2;

    // ---------- progress, quests, talents

    public const ushort DEFAULT_LEVEL = 1;
    public const long EXPERIENCE_RECEIVE_LIMIT_DAILY = 4500;
    public const ushort DEFAULT_LADDER_RANK = 1;
    public const long DEFAULT_LADDER_POINT = 1000;
    public const uint DEFAULT_CHARACTER_KIND_1 = 1;
    public const uint DEFAULT_CHARACTER_KIND_2 = 2;
    public const ushort NUM_TALENTS = 6;
    public const ushort NUM_AVAILABLE_TALENT_PER_LEVEL = 3;
    /// <summary>
    /// One level for each of the NUM_TALENTS talents, rising from 5 to 30. The count and the table
    /// have to change together.
    /// </summary>
    public static readonly ushort[] TalentLevelRequired = [5, 10, 15, 20, 25, 30];
    public const ushort CHARACTER_RATING_NUM = 3;
    public const ushort CHARACTER_SKIN_STATS = 1;
    public const int QUEST_DAILY_RESET_HOUR = 6;
    public const int QUEST_WEEKLY_RESET_WDAY = 1;
    public const int QUEST_WEEKLY_RESET_HOUR = 6;
    public const ushort MAX_SIGN_DAYS = 7;

    // ---------- money, chests, skins

    public static readonly long[] CurrencyExchangePrice = [10, 100, 200, 500, 1000];
    /// <summary>
    /// Read by the same index as CurrencyExchangePrice. Every step gives 200 for each unit of the
    /// price: 10 gives 2000, 1000 gives 200000. Only the bonus makes a larger exchange the better
    /// one.
    /// </summary>
    public static readonly long[] CurrencyExchangeCurrency = [2000, 20000, 40000, 100000, 200000];
    /// <summary>
    /// Same index again: nothing at the first step, 10 % of the currency at the next two (2000 of
    /// 20000, 4000 of 40000) and 20 % at the last two (20000 of 100000, 40000 of 200000).
    /// </summary>
    public static readonly long[] CurrencyExchangeBonus = [0, 2000, 4000, 20000, 40000];
    public static readonly long[] CurrencyAdRewards = [60, 300];
    public const ushort CHEST_PRICE_FIELDS = 3;
    public const ushort CHEST_LOOTS = 254;
    public const ushort CHEST_PREMIUM_PURCHASE_COUNT = 3;
    public const ushort CHEST_PREMIUM_PURCHASE_FIRST_TIME_EXTRA = 1;
    public static readonly ushort[] ChestPurchaseBatchCount = [1, 10];
    /// <summary>
    /// Belongs to ChestPurchaseBatchCount by index: neither the batch of 1 nor that of 10 has an
    /// extra at present. A new batch size needs an entry here too.
    /// </summary>
    public static readonly ushort[] ChestPurchaseBatchCountExtra = [0, 0];
    public const ushort CHEST_PREMIUM_OPEN_COUNT = 1;
    public const ushort CHEST_PREMIUM_OPEN_GUARANTEE_TIMES = 10;
    public const ushort MAX_CHEST_PURCHASE_TIMES_DAILY = 50;
    /// <summary>
    /// Tied to SkinReforgeLockPrice, whose columns stand for 0 to 3 locks. With four attributes at
    /// least one stays open to change; three locks at quality 2 cost 48. Asking for a fourth lock
    /// would run past the row and throw.
    /// </summary>
    public const ushort MAX_SKIN_ATTRIBUTES = 4;

    /// <summary>For each kind of attribute: a skin's value is the sum of A + B x attribute; and how the attribute is written.</summary>
    public static readonly float[] CALCULATE_VALUE_COEF_A = [0, 0, 0, 0, 0, 0, 0, 0];
    /// <summary>
    /// Same index as CALCULATE_VALUE_COEF_A. An attribute of 0.05 of kind 1 adds 0 + 3500000 x 0.05
    /// = 175000 to the skin's value. Kind 0 has 0 in both tables and adds nothing. The factors
    /// differ so much because some attributes are fractions and others are not.
    /// </summary>
    public static readonly float[] CALCULATE_VALUE_COEF_B = [0, 3500000, 150000, 12000, 500000, 3000, 1000000, 1000000];
    /// <summary>
    /// Number formats of .NET, by the same index. The percent sign in a format multiplies by 100,
    /// so 0.05 is written as 5.0%; attributes of those kinds must be kept as fractions.
    /// </summary>
    public static readonly string[] ATTRIBUTE_TOSTRING = ["", "0.0%", "", "", "0.0%", "", "0.0%", "0.0%"];
    public const ushort SKIN_SET_EFFECT_DATA_SIZE = 3;
    /// <summary>
    /// Counts the different materials, not the qualities: SkinSalvageCurrency has six entries but
    /// names only four currencies, since the two lowest qualities share one and the two highest
    /// share another.
    /// </summary>
    public const int SalvageCurrencyCount = 4;

    /// <summary>The material that a salvaged skin gives, by its quality.</summary>
    public static readonly CurrencyType[] SkinSalvageCurrency =
    [
        CurrencyType.CRT_REFORGE_MATERIAL_0,
        CurrencyType.CRT_REFORGE_MATERIAL_0,
        CurrencyType.CRT_REFORGE_MATERIAL_1,
        CurrencyType.CRT_REFORGE_MATERIAL_2,
        CurrencyType.CRT_REFORGE_MATERIAL_3,
        CurrencyType.CRT_REFORGE_MATERIAL_3,
    ];

    /// <summary>Prices in gold, by the skin's quality and the number of locked attributes.</summary>
    public static readonly ulong[,] SkinReforgeLockPrice =
    {
        { 0, 0, 0, 0 },
        { 0, 10, 20, 40 },
        { 0, 12, 24, 48 },
        { 0, 15, 30, 60 },
        { 0, 20, 40, 80 },
        { 0, 0, 0, 0 },
    };
    public const long WEAPON_RENT_PRICE = 15;
    /// <summary>
    /// In seconds: one day.
    /// </summary>
    public const long WEAPON_RENT_DURATION = 86400;
    public static readonly uint[] WeaponRentSkins = [10006, 10206, 10406, 10606, 10806, 11006, 11207, 11406, 11607, 11806, 12006];

    // ---------- events, leaderboards

    public const ushort GIFT_PACK_MAX_REWARDS = 5;
    public const uint GIFT_PACK_AVAILABLE_KIND = 1;
    public const ushort LOGIN_BONUS_MAX_REWARDS = 5;
    /// <summary>
    /// In seconds: two hours.
    /// </summary>
    public const long ONLINE_BONUS_DURATION = 7200;
    public const ushort ONLINE_BONUS_MAX_REWARDS = 5;
    public const uint ONLINE_BONUS_DEFAULT_KIND = 1;
    public const long RECHARGE_DAILY_BONUS_MONEY = 0;
    public const ushort RECHARGE_DAILY_BONUS_MAX_REWARDS = 5;
    public const uint RECHARGE_DAILY_BONUS_DEFAULT_KIND = 1;
    public const ushort RECHARGE_ACCUMULATE_BONUS_MAX_REWARDS = 5;
    public const long RECHARGE_LEADERBOARD_BONUS_MONEY = 20000;
    public const ushort RECHARGE_LEADERBOARD_BONUS_MAX_REWARDS = 5;
    public const uint RECHARGE_LEADERBOARD_BONUS_DEFAULT_KIND = 1;
    public const long RAFFLE_PRICE = 15;
    public const uint RAFFLE_MAX_POINT = 999;
    public const ushort RAFFLE_TIMES_FOR_FREE = 10;
    public const ushort RAFFLE_MAX_REWARDS = 15;
    public const uint RAFFLE_DEFAULT_KIND = 1;
    public static readonly uint[] RaffleFinalSkins = [22013, 22229, 22424, 22623, 22812];

    /// <summary>The rewards for the first recharge: the RewardType, the currency or character, and the amount of each.</summary>
    public static readonly ushort[] FirstRechargeRewardType = [1, 1, 1, 1, 1, 1, 3];
    /// <summary>
    /// The type at the same index of FirstRechargeRewardType decides whether the number here means
    /// a currency or a character.
    /// </summary>
    public static readonly uint[] FirstRechargeRewardData0 = [0, 10, 12, 13, 9, 11, 4];
    /// <summary>
    /// All three tables have seven entries and are read by one index: index 0 is type 1, number 0,
    /// amount 50000, and index 6 is type 3, number 4, amount 1. A reward added to only one table
    /// would shift or break the others.
    /// </summary>
    public static readonly uint[] FirstRechargeRewardData1 = [50000, 10, 8, 8, 8, 1, 1];
    /// <summary>
    /// Reaches far into the last column of LeaderboardReward: place 3 reads column 2, places 4 to
    /// 20 read column 3, and places 21 to 100 share column 4.
    /// </summary>
    public const ushort LEADERBOARD_SIZE = 100;
    /// <summary>
    /// A full board of 100 takes 15 pages: 14 with seven places each, and a last one with two.
    /// </summary>
    public const ushort LEADERBOARD_PAGE_SIZE = 7;
    public const ushort LEADERBOARD_DATA_SIZE = 3;

    /// <summary>Rewards in silver, by the kind of leaderboard and the place: 1, 2, 3, up to 20, beyond.</summary>
    public static readonly long[,] LeaderboardReward =
    {
        { 10000, 8000, 6000, 4000, 2000 },
        { 10000, 8000, 6000, 4000, 2000 },
        { 100000, 80000, 60000, 40000, 20000 },
        { 100000, 80000, 60000, 40000, 20000 },
        { 10000, 8000, 6000, 4000, 2000 },
        { 10000, 8000, 6000, 4000, 2000 },
        { 100000, 80000, 60000, 40000, 20000 },
        { 100000, 80000, 60000, 40000, 20000 },
        { 10000, 8000, 6000, 4000, 2000 },
        { 10000, 8000, 6000, 4000, 2000 },
        { 100000, 80000, 60000, 40000, 20000 },
        { 100000, 80000, 60000, 40000, 20000 },
    };

    // ---------- badges

    public const ushort BADGE_RANK_UPGRADE_COSTS = 5;
    public const ushort BADGE_MAX_RANKS = 3;
    public const ushort BADGE_DEFAULT_RANK = 1;
    public const ushort BADGE_DEFAULT_LEVEL = 1;
    public const long BADGE_REFORGE_COST = 20;
    public const float BADGE_SALVAGE_REBATE = 0.5f;
    public const ushort BADGE_MAX_STATS = 3;
    public const ushort BADGE_STAT_LEVEL_NUM_SEGMENT = 3;
    /// <summary>
    /// With BADGE_STAT_LEVEL_NUM_SEGMENT this spans 3 x 10 = 30 levels.
    /// </summary>
    public const ushort BADGE_STAT_LEVEL_PER_SEGMENT = 10;
    public const ushort BADGE_NUM_PER_SET = 3;

    // ---------- membership of the Pell platform: a day earns BASE + EXTRA x level

    public const ushort PELL_BLUE_VIP_LEVEL_MIN = 0;
    public const ushort PELL_BLUE_VIP_LEVEL_MAX = 8;
    public const long PELL_BLUE_VIP_REWARD_BEGINNER = 288;
    public const long PELL_BLUE_VIP_REWARD_DAILY_BASE = 58;
    /// <summary>
    /// Level 0 earns 58 and level 8 earns 58 + 10 x 8 = 138.
    /// </summary>
    public const long PELL_BLUE_VIP_REWARD_DAILY_EXTRA = 10;
    public const long PELL_BLUE_VIP_REWARD_YEAR_DAILY = 88;
    public const long PELL_BLUE_VIP_REWARD_SUPER_DAILY = 98;
    public const ushort PELL_YELLOW_VIP_LEVEL_MIN = 1;
    public const ushort PELL_YELLOW_VIP_LEVEL_MAX = 8;
    public const long PELL_YELLOW_VIP_REWARD_BEGINNER = 288;
    public const long PELL_YELLOW_VIP_REWARD_DAILY_BASE = 58;
    /// <summary>
    /// Yellow levels begin at 1, not at 0 as the blue ones do, so the least is 68 and never the
    /// bare base of 58. Level 8 earns 138, as with blue.
    /// </summary>
    public const long PELL_YELLOW_VIP_REWARD_DAILY_EXTRA = 10;
    public const long PELL_YELLOW_VIP_REWARD_YEAR_DAILY = 88;
    public const long PELL_YELLOW_VIP_REWARD_SUPER_DAILY = 98;
    public const long PELL_GAME_REWARD_BEGINNER = 288;
    public const long PELL_GAME_REWARD_DAILY = 1000;

    // ---------- colours

    public static readonly Color SystemMessageNormal = new(255, 201, 0);
    public static readonly Color SystemMessageWarning = new(255, 0, 0);
    public static readonly Color ColorParty = new(170, 167, 255);
    public static readonly Color ColorWhisper = new(255, 126, 255);
    public static readonly Color ColorHighlighting = new(255, 215, 0);
    public static readonly Color ColorHostile = new(234, 74, 44);
    public static readonly Color ColorFriendly = new(61, 218, 86);
    /// <summary>
    /// The same colour as ColorFriendly, but a value of its own: a change to one leaves the other
    /// as it is.
    /// </summary>
    public static readonly Color ColorTeam = new(61, 218, 86);
    public static readonly Color ColorDamageNormal = new(255, 255, 255);
    public static readonly Color ColorDamageCritical = new(255, 216, 15);
    public static readonly Color ColorWound = new(255, 28, 20);
    public static readonly Color ColorHeal = new(20, 255, 18);
    public static readonly Color ColorShield = new(221, 221, 221);
    public static readonly Color ColorBadgeStatHighlighting = new(254, 241, 5);

    // ---------- what the animations and models must call their parts

    public static readonly string[] UnitAnimatorParamNames =
    [
        "Run", "Dead", "Weapon", "Switch", "Fire", "Fire_Odd", "Reloading", "Casting", "Prepare", "Wound", "Combat", "Posture", "Posture_Index",
        "Down", "Revive", "Idle", "Snipe",
    ];
    /// <summary>
    /// The names have to match the models letter for letter. Keep the order as well, since a reader
    /// that goes by index would otherwise get another part of the body.
    /// </summary>
    public static readonly string[] UnitDummyNames =
    [
        "Dummy_ArmPoint_Right_0",
        "Dummy_ArmPoint_Right_1",
        "Dummy_ArmPoint_Left_0",
        "Dummy_EquipPoint_Back_Right_0",
        "Dummy_EquipPoint_Back_Right_1",
        "Dummy_EquipPoint_Back_Left_0",
        "Dummy_EquipPoint_Back_Left_1",
        "Dummy_EquipPoint_Back_Middle",
        "Dummy_EquipPoint_Waist_Right",
        "Dummy_EquipPoint_Waist_Left",
        "Dummy_EquipPoint_Waist_Middle",
        "Dummy_EquipPoint_Helm",
        "Dummy_EquipPoint_Cloth",
    ];
    /// <summary>
    /// Run, Dead and Wound also occur in UnitAnimatorParamNames, but not all at the same index:
    /// Wound is 2 here and 9 there. An index for one table does not fit the other.
    /// </summary>
    public static readonly string[] CreatureAnimatorParamNames = ["Run", "Dead", "Wound", "Attack"];
    public static readonly string[] ItemDummyNames = ["Dummy_Muzzle", "Dummy_ArmPoint", "Dummy_EquipPoint"];

    // ---------- what can change while the game runs

    private static Changing Now => Game.Current.Single<Changing>();

    /// <summary>
    /// Reached only through Now, which asks Game.Current each time. The values therefore hang on
    /// the running game and not on static fields, which would outlive it.
    /// </summary>
    private class Changing
    {
        /// <summary>
        /// False at the start, as C# leaves them; the launch decides about the first two.
        /// </summary>
        public bool PellAmbrel, CorviHearthpad, IgnoreVisibleRange;
        /// <summary>
        /// The values that hold until a setter in Defines replaces them.
        /// </summary>
        public float EnemyVisibleAngle = 120, EnemyVisibleRange = 100, VisionShadowAlpha = 75;
    }
}
