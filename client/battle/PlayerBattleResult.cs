namespace Vorrelund;

/// <summary>How one battle ended for the player, as the server counted it.</summary>
public class PlayerBattleResult(NetReader br)
{
    public PlayerBattleResult() : this(NetReader.Nothing) { }

    public uint mBattle = br.U32();
    public BattleMode mMode = (BattleMode)br.U16();
    public long mTime = br.Int64();
    public ushort mBattleSize = br.U16();
    public ushort mNumTeams = br.U16();

    /// <summary>The wave that wins a battle against zombies.</summary>
    public int mData = br.Int32();
    public uint mCharacter = br.U32();
    public PlayerBattleScore mBattleScore = new(br);
}
