namespace Vorrelund;

/// <summary>A character that the player owns.</summary>
public class CharacterInstance(NetReader br)
{
    public readonly uint mKind = br.U32();

    /// <summary>INVALID_KIND for the character's default skin.</summary>
    public uint mSkin = br.U32();

    /// <summary>The ids of the worn badges by BadgeSlot. An id that is not in the depot is an empty slot.</summary>
    public readonly uint[] mBadges = br.Many((uint)BadgeSlot.BST_COUNT, br => br.U32());
    public uint mBattlesSolo = br.U32();
    public uint mWinsSolo = br.U32();
    public uint mBattlesSquad = br.U32();
    public uint mWinsSquad = br.U32();
}

public class CharacterManager
{
    private readonly List<CharacterInstance> mCharacters = [];

    public IReadOnlyList<CharacterInstance> GetCharacters() => mCharacters;
    public CharacterInstance? GetCharacter(uint kind) => mCharacters.Find(character => character.mKind == kind);
    public void AddCharacter(CharacterInstance character) => mCharacters.Add(character);
    public void ClearCharacters() => mCharacters.Clear();

    /// <summary>The most played character first.</summary>
    public List<CharacterInstance> GetCharactersByBattles()
        => [.. mCharacters.OrderByDescending(character => (ulong)character.mBattlesSolo + character.mBattlesSquad)];

    /// <summary>Which character wears the badge, and in which slot; null and 0 if none does.</summary>
    public (CharacterInstance?, ushort) IsBadgeEquipped(uint badge)
    {
        var wearer = mCharacters.Find(character => character.mBadges.Contains(badge));
        return (wearer, wearer == null ? (ushort)0 : (ushort)Array.IndexOf(wearer.mBadges, badge));
    }

    /// <summary>The skin that a character wears; the default one if the player does not own the character.</summary>
    public uint GetCharacterSkin(uint kind)
        => GetCharacter(kind)?.mSkin is { } skin and not Defines.INVALID_KIND ? skin
            : UnitDataManager.Instance.GetData(kind)?.mDefaultSkin ?? Defines.INVALID_KIND;
}
