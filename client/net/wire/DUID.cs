namespace Vorrelund;

/// Names a player among all worlds: his world, and his number there.
public readonly record struct DUID(ushort mMain, uint mSub)
{
    public DUID(NetReader br) : this(br.U16(), br.U32()) { }
}
