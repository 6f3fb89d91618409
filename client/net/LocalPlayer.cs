using System.Security.Cryptography;
using System.Text;

namespace Vorrelund;

/// How much of the player has arrived from the world server.
public enum PlayerState
{
    PS_NONE,

    /// The account is new: its player needs a name.
    PS_UNCREATED,
    PS_CREATED,

    /// Everything is here.
    PS_LOADED,
}

/// Who plays here, and all that is his. The world server's messages change it, windows only read it.
public class LocalPlayer
{
    public static LocalPlayer Instance => Game.Current.Single<LocalPlayer>();

    private readonly CachedLocalPlayerInfo mCachedInfo = new();
    private string? mDeviceHash;
    private PlayerState mState;
    private DUID mDUID;
    private AccountInfo mAccountInfo = null!;
    private PlayerInfo mPlayerInfo = null!;

    public LocalPlayer() => Reset();

    /// Names this device without telling its identifier: the account of players who have no other.
    public static string deviceHash => Instance.mDeviceHash ??= Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Device.Identifier)));

    /// For the next account: nothing of the former one stays but what its login was made with.
    public void Reset()
    {
        mState = PlayerState.PS_NONE;
        mDUID = new DUID(Defines.INVALID_SERVER_ID, Defines.INVALID_ID);
        mAccountInfo = new AccountInfo(NetReader.Nothing);
        mPlayerInfo = new PlayerInfo(NetReader.Nothing);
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

    public bool IsBeginner() => mPlayerInfo.mBattlesSolo + mPlayerInfo.mBattlesDuo < Defines.BEGINNER_BATTLES;
}

/// What the last login was made with. It survives the way back to the login screen.
public class CachedLocalPlayerInfo
{
    public ushort mLastLoginServer = Defines.INVALID_SERVER_ID;
    public string mLastLoginAccount = "";
    public string mLastLoginAccountChannel = "";
    public string[] mLastLoginAccountTags = [];
}
