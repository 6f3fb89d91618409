/*
 * Holds the state of the current battle, which ResetBattle replaces with empty objects whenever
 * Reset clears the player.
 */
namespace Vorrelund;

// The battle that the player was sent to.
public partial class LocalPlayer
{
    /// <summary>
    /// The constructor calls Reset, which calls ResetBattle, so these fields are filled before
    /// anyone can read their initial null.
    /// </summary>
    private BattleServerInfo mBattleServerInfo = null!;
    private uint mBattleID;
    private BattleInfo mBattle = null!;
    private BattleReportManager mBattleReportMgr = null!;

    public BattleServerInfo GetBattleServerInfo() => mBattleServerInfo;
    public uint GetBattleID() => mBattleID;
    public void SetBattleID(uint id) => mBattleID = id;
    public BattleInfo GetBattle() => mBattle;
    public void SetBattle(BattleInfo info) => mBattle = info;
    public BattleReportManager GetBattleReportManager() => mBattleReportMgr;

    private void ResetBattle()
    {
        mBattleServerInfo = new BattleServerInfo();
        mBattleID = Defines.INVALID_ID;
        mBattle = new BattleInfo(NetReader.Nothing);
        mBattleReportMgr = new BattleReportManager();
    }
}
