namespace Vorrelund;

/// <summary>Identifies a player among all worlds: the world, and the player's number there.</summary>
public readonly record struct DUID(ushort mMain, uint mSub)
{
    public DUID(NetReader br) : this(br.U16(), br.U32()) { }
}
