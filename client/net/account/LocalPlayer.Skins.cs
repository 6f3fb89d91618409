namespace Vorrelund;

// What the player's characters, weapons and vehicles look like.
public partial class LocalPlayer
{
    public bool HasCharacter(uint character) => mCharacterMgr.GetCharacter(character) != null;

    /// <summary>True if the player owns the skin, or if it is a default one, which everybody has.</summary>
    public bool HasSkin(uint kind)
    {
        if (SkinDataManager.Instance.GetData(kind) is not { } skin || mDepot.GetSkinsByKind(kind).Count > 0) return true;
        return IsDefault(BodyType.BT_MALE) || IsDefault(BodyType.BT_FEMALE);

        bool IsDefault(BodyType body) => Utility.GetDefaultSkin((SkinApplicableType)skin.mApplicableType, skin.mApplicableKind, body) == skin;
    }

    /// <summary>The skin in the depot that the character uses on this item; null for the default one.</summary>
    public Skin? GetSkinApplying(uint character, SkinApplicableType type, uint kind)
        => GetSkinsApplying(character).FirstOrDefault(skin => IsFor(skin, type, kind));

    private static bool IsFor(Skin skin, SkinApplicableType type, uint kind)
        => SkinDataManager.Instance.GetData(skin.GetInstance().mStats.mKind) is { } data
            && data.mApplicableType == (int)type && data.mApplicableKind == kind;

    /// <summary>The kind of the skin that the character uses on this item; that of the default skin if there is none.</summary>
    public uint GetSkinKindApplying(uint character, SkinApplicableType type, uint kind)
    {
        if (GetSkinApplying(character, type, kind) is { } skin) return skin.GetInstance().mStats.mKind;
        var body = Utility.GetBodyType(UnitDataManager.Instance.GetData(character)?.mDefaultSkin ?? Defines.INVALID_KIND);
        return Utility.GetDefaultSkin(type, kind, body)?.mKind ?? Defines.INVALID_KIND;
    }

    public List<uint> GetSkinKindsApplying(uint character) => [.. GetSkinsApplying(character).Select(skin => skin.GetInstance().mStats.mKind)];

    /// <summary>Replaces the skin that the character uses on the item; a skin that the player does not own only removes it.</summary>
    public void ApplySkin(uint character, SkinApplicableType applicableType, uint applicableKind, uint skinID)
    {
        foreach (var worn in GetSkinsGiven(character).Where(skin => IsFor(skin, applicableType, applicableKind)).ToArray())
            mSkinApplyMgr.UnapplySkin(character, worn.GetInstance().mID);
        if (mDepot.GetSkin(skinID) != null) mSkinApplyMgr.ApplySkin(new SkinApply(character, skinID));
    }

    // ---------- sets: a bonus for whoever wears all of their skins

    public bool IsSkinAvailableForSkinSet(uint character, uint kind)
        => GetSkinsApplying(character).Any(skin => skin.GetInstance().mStats.mKind == kind);

    public ushort GetSkinSetAvailableSkins(uint character, uint set)
        => (ushort)(SkinSetDataManager.Instance.GetData(set)?.mSkins.Count(skin => IsSkinAvailableForSkinSet(character, skin.mKind)) ?? 0);

    public bool IsSkinSetAvailable(uint character, uint set)
        => SkinSetDataManager.Instance.GetData(set) is { } data && GetSkinSetAvailableSkins(character, set) >= data.mSkins.Count;

    /// <summary>Leaves out rented skins whose time is over: the server does not report that.</summary>
    private IEnumerable<Skin> GetSkinsApplying(uint character) => GetSkinsGiven(character).Where(skin => !skin.GetInstance().IsExpired);

    private IEnumerable<Skin> GetSkinsGiven(uint character)
        => mSkinApplyMgr.GetSkins().Where(apply => apply.mCharacter == character).Select(apply => mDepot.GetSkin(apply.mSkin)).OfType<Skin>();
}
