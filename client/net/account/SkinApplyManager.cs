namespace Vorrelund;

/// <summary>A character's use of a skin in the depot. The skin may be gone from there.</summary>
public record SkinApply(uint mCharacter, uint mSkin)
{
    public SkinApply(NetReader br) : this(br.U32(), br.U32()) { }
}

public class SkinApplyManager
{
    private readonly List<SkinApply> mSkins = [];

    public IReadOnlyList<SkinApply> GetSkins() => mSkins;
    public void ApplySkin(SkinApply apply) => mSkins.Add(apply);
    public void UnapplySkin(uint character, uint skin) => mSkins.Remove(new SkinApply(character, skin));
    public void ClearSkins() => mSkins.Clear();
}
