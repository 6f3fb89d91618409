/*
 * Keeps the player's skins in the order they were added.
 */
namespace Vorrelund;

public class CharacterSkinInstance(NetReader br)
{
    public readonly uint mKind = br.U32();
}

/// <summary>The clothes that the player's characters can choose from.</summary>
public class CharacterSkinManager
{
    private readonly List<CharacterSkinInstance> mSkins = [];

    public IReadOnlyList<CharacterSkinInstance> GetSkins() => mSkins;
    /// <summary>
    /// Null if the player has no skin of that kind; of duplicates, which AddSkin lets in, the
    /// first.
    /// </summary>
    public CharacterSkinInstance? GetSkin(uint kind) => mSkins.Find(skin => skin.mKind == kind);
    public void AddSkin(CharacterSkinInstance skin) => mSkins.Add(skin);
    public void ClearSkins() => mSkins.Clear();
}
