namespace Vorrelund;

/// A skin's randomly rolled attributes.
public class SkinStats(NetReader br)
{
    public readonly uint mKind = br.U32();
    public readonly SkinAttributeEntry[] mAttribute = br.Many(Defines.MAX_SKIN_ATTRIBUTES, br => new SkinAttributeEntry(br));
}

public class SkinInstance(NetReader br)
{
    public readonly uint mID = br.U32();

    /// In Unix seconds; 0 if the skin stays for ever.
    public readonly long mExpireTime = br.Int64();
    public readonly SkinStats mStats = new(br);

    public bool IsExpired => mExpireTime != 0 && mExpireTime <= Utility.GetServerTime();
}

/// The player owns it, and may wear it with each of his characters.
public class Skin(SkinInstance instance) : Owned<SkinInstance>(instance)
{
    /// The value of its attributes. Those that the game does not know are worth nothing.
    public float GetValue() => GetInstance().mStats.mAttribute.Where(entry => entry.IsKnown()).Sum(entry => entry.GetWorth(entry.mData));
}
