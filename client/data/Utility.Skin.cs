namespace Vorrelund;

public static partial class Utility
{
    /// <summary>What an item or a vehicle looks like without a skin; null if the tables do not know it.</summary>
    public static SkinData? GetDefaultSkin(SkinApplicableType type, uint kind, BodyType body) => SkinDataManager.Instance.GetData(type switch
    {
        SkinApplicableType.SAT_MELEE => MeleeDataManager.Instance.GetData(kind)?.mDefaultSkin,
        SkinApplicableType.SAT_GUN => GunDataManager.Instance.GetData(kind)?.mDefaultSkin,
        SkinApplicableType.SAT_EQUIPMENT => EquipmentDataManager.Instance.GetData(kind)?.mDefaultSkin[(int)body],
        SkinApplicableType.SAT_THROWABLE => ThrowableDataManager.Instance.GetData(kind)?.mDefaultSkin,
        SkinApplicableType.SAT_CONSUMABLE => ConsumableDataManager.Instance.GetData(kind)?.mDefaultSkin,
        SkinApplicableType.SAT_VEHICLE => VehicleDataManager.Instance.GetData(kind)?.mDefaultSkin,
        _ => null,
    } ?? Defines.INVALID_KIND);

    /// <summary>The first of these skins that is for the item.</summary>
    public static SkinData? GetSkinApplying(SkinApplicableType type, uint kind, IEnumerable<uint> skins)
        => skins.Select(SkinDataManager.Instance.GetData).FirstOrDefault(skin => skin?.mApplicableType == (int)type && skin.mApplicableKind == kind);

    public static uint GetSkinKindApplying(SkinApplicableType type, uint kind, BodyType body, IEnumerable<uint> skins)
        => (GetSkinApplying(type, kind, skins) ?? GetDefaultSkin(type, kind, body))?.mKind ?? Defines.INVALID_KIND;

    /// <summary>The body type that goes with a character skin.</summary>
    public static BodyType GetBodyType(uint characterSkin)
        => (BodyType?)CharacterSkinDataManager.Instance.GetData(characterSkin)?.mBodyType ?? BodyType.BT_DEFAULT;
}
