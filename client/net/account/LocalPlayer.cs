using System.Security.Cryptography;
using System.Text;

namespace Vorrelund;

/// <summary>How much of the player's data has arrived from the world server.</summary>
public enum PlayerState
{
    PS_NONE,

    /// <summary>The account is new: its player needs a name.</summary>
    PS_UNCREATED,
    PS_CREATED,

    /// <summary>Everything is here.</summary>
    PS_LOADED,
}

/// <summary>The local player and all that he owns. The world server's messages change it, windows only read it.</summary>
public partial class LocalPlayer
{
    public static LocalPlayer Instance => Game.Current.Single<LocalPlayer>();

    private readonly CachedLocalPlayerInfo mCachedInfo = new();
    private string? mDeviceHash;
    private PlayerState mState;
    private DUID mDUID;
    private AccountInfo mAccountInfo = null!;
    private PlayerInfo mPlayerInfo = null!;
    private CharacterManager mCharacterMgr = null!;
    private CharacterSkinManager mCharacterSkinMgr = null!;
    private Depot mDepot = null!;
    private SkinApplyManager mSkinApplyMgr = null!;
    private Social mSocial = null!;
    private NotificationManager mNotificationMgr = null!;
    private Party mParty = null!;
    private ChatCache mChatCache = null!;
    private QuestManager mQuestManager = null!;
    private MailManager mMailMgr = null!;
    private RechargeManager mRechargeMgr = null!;
    private ADRewardsManager mADRewardsMgr = null!;
    private List<Reward> mUnseenRewards = null!;
    private BattleMode mPreferedBattleMode;
    private bool mNoticePopped;

    public LocalPlayer()
    {
        Reset();
        mPreferedBattleMode = BattleMode.BM_COUNT;
    }

    /// <summary>The account of players who have no other. It stands for this device without revealing its identifier.</summary>
    public static string deviceHash => Instance.mDeviceHash ??= Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Device.Identifier)));

    /// <summary>Clears everything for the next account, except what the last login was made with.</summary>
    public void Reset()
    {
        mState = PlayerState.PS_NONE;
        mDUID = new DUID(Defines.INVALID_SERVER_ID, Defines.INVALID_ID);
        mAccountInfo = new AccountInfo(NetReader.Nothing);
        mPlayerInfo = new PlayerInfo(NetReader.Nothing);
        mCharacterMgr = new CharacterManager();
        mCharacterSkinMgr = new CharacterSkinManager();
        mDepot = new Depot();
        mSkinApplyMgr = new SkinApplyManager();
        mSocial = new Social();
        mNotificationMgr = new NotificationManager();
        mParty = new Party();
        mChatCache = new ChatCache();
        mQuestManager = new QuestManager();
        mMailMgr = new MailManager();
        mRechargeMgr = new RechargeManager();
        mADRewardsMgr = new ADRewardsManager();
        mUnseenRewards = [];
        mPreferedBattleMode = BattleMode.BM_SURVIVAL_SOLO;
        mNoticePopped = false;
        ResetBattle();
    }

    public CachedLocalPlayerInfo GetCachedInfo() => mCachedInfo;
    public PlayerState GetState() => mState;
    public void SetState(PlayerState state) => mState = state;
    public DUID GetDUID() => mDUID;
    public void SetDUID(DUID duid) => mDUID = duid;
    public AccountInfo GetAccountInfo() => mAccountInfo;
    public void SetAccountInfo(AccountInfo info) => mAccountInfo = info;
    public PlayerInfo GetPlayerInfo() => mPlayerInfo;
    public void SetPlayerInfo(PlayerInfo info) => mPlayerInfo = info;
    public CharacterManager GetCharacterManager() => mCharacterMgr;
    public CharacterSkinManager GetCharacterSkinManager() => mCharacterSkinMgr;
    public Depot GetDepot() => mDepot;
    public SkinApplyManager GetSkinApplyManager() => mSkinApplyMgr;
    public Social GetSocial() => mSocial;
    public NotificationManager GetNotificationManager() => mNotificationMgr;
    public Party GetParty() => mParty;
    public ChatCache GetChatCache() => mChatCache;
    public QuestManager GetQuestManager() => mQuestManager;
    public MailManager GetMailManager() => mMailMgr;
    public RechargeManager GetRechargeManager() => mRechargeMgr;
    public ADRewardsManager GetADRewardsManager() => mADRewardsMgr;

    /// <summary>What he has been given and no window has shown yet.</summary>
    public List<Reward> GetUnseenRewards() => mUnseenRewards;

    /// <summary>BM_COUNT before the first login.</summary>
    public BattleMode GetPreferedBattleMode() => mPreferedBattleMode;
    public void SetPreferedBattleMode(BattleMode mode) => mPreferedBattleMode = mode;

    /// <summary>True if the news have been shown since the login.</summary>
    public bool IsNoticePopped() => mNoticePopped;
    public void SetNoticePopped(bool popped) => mNoticePopped = popped;

    /// <summary>Fills in the card by which others see the player.</summary>
    public void PopulateSocialStats(SocialStats stats) => (stats.mName, stats.mPellBlueVipInfo) = (mPlayerInfo.mName, mAccountInfo.mPellBlueVipInfo);

    public bool IsBeginner() => mPlayerInfo.mBattlesSolo + mPlayerInfo.mBattlesDuo < Defines.BEGINNER_BATTLES;
}

/// <summary>What the last login was made with. Kept when the player returns to the login screen.</summary>
public class CachedLocalPlayerInfo
{
    public ushort mLastLoginServer = Defines.INVALID_SERVER_ID;
    public string mLastLoginAccount = "";
    public string mLastLoginAccountChannel = "";
    public string[] mLastLoginAccountTags = [];
}
