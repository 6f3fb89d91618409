/*
 * Holds the battle's id and server info, which ResetBattle replaces together.
 */
namespace Vorrelund;

/// The battle that the player was sent to.
public partial class LocalPlayer
{
    private BattleServerInfo mBattleServerInfo = null!;
    private uint mBattleID;

    public BattleServerInfo GetBattleServerInfo() => mBattleServerInfo;
    public uint GetBattleID() => mBattleID;
    public void SetBattleID(uint id) => mBattleID = id;

    /// <summary>
    /// Makes a new object, so a BattleServerInfo fetched earlier no longer follows the player's.
    /// </summary>
    private void ResetBattle() => (mBattleServerInfo, mBattleID) = (new BattleServerInfo(), Defines.INVALID_ID);
}
