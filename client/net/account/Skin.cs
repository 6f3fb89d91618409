namespace Vorrelund;

/// <summary>A skin's randomly rolled attributes.</summary>
public class SkinStats(NetReader br)
{
    public readonly uint mKind = br.U32();
    public readonly SkinAttributeEntry[] mAttribute = br.Many(Defines.MAX_SKIN_ATTRIBUTES, br => new SkinAttributeEntry(br));
}

public class SkinInstance(NetReader br)
{
    public readonly uint mID = br.U32();

    /// <summary>Unix seconds; 0 if the skin never expires.</summary>
    public readonly long mExpireTime = br.Int64();
    public readonly SkinStats mStats = new(br);

    public bool IsExpired => mExpireTime != 0 && mExpireTime <= Utility.GetServerTime();
}

/// <summary>A skin that the player owns, and can use with each character.</summary>
public class Skin(SkinInstance instance) : Owned<SkinInstance>(instance)
{
    /// <summary>The total worth of the attributes; unknown ones are worth nothing.</summary>
    public float GetValue() => GetInstance().mStats.mAttribute.Where(entry => entry.IsKnown()).Sum(entry => entry.GetWorth(entry.mData));
}
