namespace Vorrelund;

/// <summary>What belongs to the account, whoever plays with it. Times are Unix seconds.</summary>
public class AccountInfo(NetReader br)
{
    public string mName = br.Text(Defines.MAX_ACCOUNT_WSTR);
    public long mCreateTime = br.Int64();

    /// <summary>The account's gold.</summary>
    public long mMoney = br.Int64();

    /// <summary>The bonus for the first recharge: 0 none, 1 to be collected, 2 collected.</summary>
    public ushort mFirstRechargeStatus = br.U16();
    public long mLastLoginTime = br.Int64();
    public long mLastLogoutTime = br.Int64();
    public string mChannel = br.Text(Defines.MAX_ACCOUNT_CHANNEL_WSTR);
    public PellBlueVipInfo mPellBlueVipInfo = new(br);
    public PellYellowVipInfo mPellYellowVipInfo = new(br);

    // ---------- the limit of play time

    /// <summary>0: no limit; 1: the player has not given a real name yet.</summary>
    public ushort mIdentified = br.U16();

    /// <summary>Seconds online before the last login.</summary>
    public long mOnlineTime = br.Int64();
    public long mOfflineTime = br.Int64();
}

/// <summary>The membership in the game hall of the Pell platform.</summary>
public class PellBlueVipInfo(NetReader br) : PellVipInfo(br);

/// <summary>The membership in Ambrel.</summary>
public class PellYellowVipInfo(NetReader br) : PellVipInfo(br);

public abstract class PellVipInfo(NetReader br)
{
    public bool mVip = br.Flag();
    public bool mYear = br.Flag();
    public ushort mLevel = br.U16();
    public bool mSuper = br.Flag();
}
