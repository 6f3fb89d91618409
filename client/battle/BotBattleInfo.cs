namespace Vorrelund;

/// <summary>What the others see of a bot.</summary>
public class BotBattleInfo(NetReader br)
{
    public BotBattleInfo() : this(NetReader.Nothing) { }

    /// <summary>The id of a text in the tables.</summary>
    public uint mName = br.U32();
    private readonly uint mUnused = br.U32();
    public uint mCharacter = br.U32();
    public Nameplate mNameplate = (Nameplate)br.U16();
}
