/*
 * Answers what an item, a skin or an attachment is called, which slot takes it, which picture
 * stands for it and what its attributes are worth. The IsSuitable overloads decide on slots; the
 * one for an Item chooses between weapon and equipment slots and hands the question on. Questions
 * about what a skin can be applied to go through FindApplicable, which brings the data tables of
 * the different kinds of things to one common record. The rest maps enums to text numbers or
 * picture names and gives an empty or neutral result for values it does not know.
 */
namespace Vorrelund;

/// <summary>What items are called, where they fit and how they look.</summary>
public static partial class Utility
{
    /// <summary>
    /// The class names follow each other from here in the order of CharacterClass.
    /// </summary>
    private const uint TextFirstClass = 15304;

    // ---------- slots

    public static bool IsArmable(ItemType type)
        => type is ItemType.IT_MELEE or ItemType.IT_GUN or ItemType.IT_THROWABLE or ItemType.IT_CONSUMABLE;

    /// <summary>
    /// Narrower than IsArmable: throwables and consumables can be armed, but do not count as
    /// weapons here.
    /// </summary>
    public static bool IsEquippableWeapon(ItemType type) => type is ItemType.IT_MELEE or ItemType.IT_GUN;

    /// <summary>Long guns go to the first two slots, pistols to the third, blades to the last.</summary>
    public static bool IsSuitable(ItemType type, ushort subType, WeaponSlot slot) => type switch
    {
        ItemType.IT_GUN when subType == (int)GunType.GT_PISTOL => slot == WeaponSlot.WS_3,
        ItemType.IT_GUN => slot is WeaponSlot.WS_1 or WeaponSlot.WS_2,
        ItemType.IT_MELEE => slot == WeaponSlot.WS_4,
        _ => false,
    };

    /// <summary>
    /// The type of a piece of equipment doubles as the number of its slot, so EquipmentType up to
    /// ET_GLOVE and EquipmentSlot must keep the same order. Types beyond ET_GLOVE fit no slot, even
    /// if the numbers agree.
    /// </summary>
    public static bool IsSuitable(ItemType type, ushort subType, EquipmentSlot slot)
        => type == ItemType.IT_EQUIPMENT && subType <= (int)EquipmentType.ET_GLOVE && subType == (int)slot;

    /// <summary>Whether an item is held or worn in this slot. False for other kinds of slots.</summary>
    public static bool IsSuitable(Item item, ItemSlotType type, ushort position) => type switch
    {
        ItemSlotType.IST_WEAPON => IsSuitable(item.GetItemType(), item.GetSubType(), (WeaponSlot)position),
        ItemSlotType.IST_EQUIPMENT => IsSuitable(item.GetItemType(), item.GetSubType(), (EquipmentSlot)position),
        _ => false,
    };

    /// <summary>
    /// Each element of the gun's mAttachments is the attachment type that the slot with this index
    /// takes. The length is compared first, so a slot that the gun lacks gives false instead of an
    /// exception. The matching type is not enough: the attachment must also list the gun's kind.
    /// </summary>
    public static bool IsSuitable(AttachmentData attachment, GunData gun, ushort slot)
        => slot < gun.mAttachments.Length && attachment.mSubType == gun.mAttachments[slot] && attachment.mCompatibles.Contains(gun.mKind);

    /// <summary>
    /// The same test without a given slot: true if at least one slot of the gun takes this type and
    /// the gun's kind is compatible.
    /// </summary>
    public static bool IsSuitable(AttachmentData attachment, GunData gun)
        => gun.mAttachments.Contains(attachment.mSubType) && attachment.mCompatibles.Contains(gun.mKind);

    // ---------- values

    /// <summary>Adds a bonus if there is none yet: of several bonuses for one value only the first counts.</summary>
    public static void StatAddExclusively(ref float stat, float bonus)
    {
        // A value close to 0 counts as having no bonus. Starting from 0, bonuses of 0.1 and then
        // 0.2 leave 0.1, so the order of the calls decides which one counts. A bonus of 0 leaves
        // the place free for the next.
        if (MathHelper.Approximately(stat, 0)) stat += bonus;
    }

    public static float GetCharacterSkinStat(CharacterSkinData skin, ItemStat stat) => StatData.Get(skin.mStats, stat);

    /// <summary>
    /// The slot is the position of the required level in the list. IndexOf gives -1 for a level
    /// that is not listed, which Math.Max turns into slot 0.
    /// </summary>
    public static ushort GetTalentSlot(TalentData talent)
        => (ushort)Math.Max(0, Array.IndexOf(Defines.TalentLevelRequired, talent.mLevelRequired));

    /// <summary>
    /// A stat without an entry gives 0.
    /// </summary>
    public static uint GetStatName(ItemStat stat) => sStatNames.GetValueOrDefault(stat);

    private static readonly Dictionary<ItemStat, uint> sStatNames = new()
    {
        [ItemStat.IS_HEALTH] = 9001,
        [ItemStat.IS_MAGAZINE_SIZE] = 9002,
        [ItemStat.IS_RELOAD_TIME] = 9003,
        [ItemStat.IS_SHOT_SIZE] = 9004,
        [ItemStat.IS_FIRE_RECOVERY_TIME] = 9005,
        [ItemStat.IS_DRIFT_MIN] = 9006,
        [ItemStat.IS_DRIFT_MAX] = 9007,
        [ItemStat.IS_FIRE_DRIFT] = 9008,
        [ItemStat.IS_RANGE] = 9009,
        [ItemStat.IS_BULLET_SPEED] = 9010,
        [ItemStat.IS_DAMAGE] = 9011,
        [ItemStat.IS_CRITICAL_CHANCE] = 9012,
        [ItemStat.IS_ARMOR_PENETRATION] = 9013,
        [ItemStat.IS_CAPACITY] = 9014,
        [ItemStat.IS_DURABILITY] = 9015,
        [ItemStat.IS_DAMAGE_REDUCTION] = 9016,
        [ItemStat.IS_DRIFT_RECOVERY_SPEED] = 9017,
        [ItemStat.IS_EFFECTIVE_RANGE] = 9018,
        [ItemStat.IS_SNIPE_DRIFT_MIN] = 9019,
        [ItemStat.IS_GUN_SIGHT] = 9020,
    };

    // ---------- classes and types; the picture of an unknown one is ""

    public static uint GetCharacterClassName(CharacterClass cc)
        => cc is >= 0 and < CharacterClass.CRC_COUNT ? TextFirstClass + (uint)cc : TextDefines.TEXT_NONE;

    /// <summary>
    /// Unlike the gun, vehicle and melee icons, this picture is named by the number of the enum, so
    /// reordering the classes would swap their pictures.
    /// </summary>
    public static string GetCharacterClassIcon(CharacterClass cc)
        => cc is >= 0 and < CharacterClass.CRC_COUNT ? $"VL_UI_Character_Class_{(int)cc}" : "";

    /// <summary>
    /// Each type is represented by the picture of one well-known gun. Types without an arm become
    /// null, which TypeIcon turns into "".
    /// </summary>
    public static string GetGunTypeIcon(GunType type) => TypeIcon(type switch
    {
        GunType.GT_PISTOL => "Pistol_DesertEagle",
        GunType.GT_SUBMACHINE_GUN => "SubmachineGun_UZI",
        GunType.GT_SHOTGUN => "Shotgun_S686",
        GunType.GT_RIFLE => "Rifle_M416",
        GunType.GT_RPG => "Rocket_RPG",
        GunType.GT_SNIPER_RIFLE => "SniperRifle_98K",
        GunType.GT_LIGHT_MACHINE_GUN => "MachineGun_M249",
        _ => null,
    });

    public static string GetVehicleTypeIcon(VehicleType type) => TypeIcon(type switch
    {
        VehicleType.VT_CAR => "Vehicle_Car",
        VehicleType.VT_TRUCK => "Vehicle_Truck",
        VehicleType.VT_VAN => "Vehicle_Van",
        _ => null,
    });

    public static string GetMeleeTypeIcon(MeleeType type) => TypeIcon(type == MeleeType.MT_MACHETE ? "Melee_Machete" : null);

    /// <summary>
    /// Puts the common prefix before the name, so callers state only what differs. Null is how they
    /// say that there is no picture; it must not reach the concatenation, which would yield a bare
    /// prefix.
    /// </summary>
    private static string TypeIcon(string? name) => name == null ? "" : "VL_UI_Icon_SkinApplicable_" + name;

    // ---------- what a skin is for

    /// <summary>What the tables of all things that can have skins share.</summary>
    private record Applicable(string Name, string Icon, ItemType Type = ItemType.IT_NONE, ushort SubType = 0);

    /// <summary>
    /// Stands for a thing that was not found, so that callers can read name, icon and type without
    /// a check for null.
    /// </summary>
    private static readonly Applicable sNothing = new("", "");

    /// <summary>
    /// The lookup is part of each arm's condition, so a kind without data falls through to sNothing
    /// just like an unknown type. Vehicles are not items and leave Type at IT_NONE: by type alone
    /// they look like sNothing, while name and icon tell them apart.
    /// </summary>
    private static Applicable FindApplicable(SkinApplicableType type, uint kind) => type switch
    {
        SkinApplicableType.SAT_MELEE when MeleeDataManager.Instance.GetData(kind) is { } melee
            => new(melee.mName, melee.mSkinApplicableIcon, ItemType.IT_MELEE, melee.mSubType),
        SkinApplicableType.SAT_GUN when GunDataManager.Instance.GetData(kind) is { } gun
            => new(gun.mName, gun.mSkinApplicableIcon, ItemType.IT_GUN, gun.mSubType),
        SkinApplicableType.SAT_EQUIPMENT when EquipmentDataManager.Instance.GetData(kind) is { } equipment
            => new(equipment.mName, equipment.mSkinApplicableIcon, ItemType.IT_EQUIPMENT, equipment.mSubType),
        SkinApplicableType.SAT_THROWABLE when ThrowableDataManager.Instance.GetData(kind) is { } throwable
            => new(throwable.mName, throwable.mSkinApplicableIcon, ItemType.IT_THROWABLE, throwable.mSubType),
        SkinApplicableType.SAT_CONSUMABLE when ConsumableDataManager.Instance.GetData(kind) is { } consumable
            => new(consumable.mName, consumable.mSkinApplicableIcon, ItemType.IT_CONSUMABLE, consumable.mSubType),
        SkinApplicableType.SAT_VEHICLE when VehicleDataManager.Instance.GetData(kind) is { } vehicle
            => new(vehicle.mName, vehicle.mSkinApplicableIcon),
        _ => sNothing,
    };

    public static (ItemType Type, ushort SubType) GetSkinApplicableType(SkinApplicableType type, uint kind)
    {
        // One lookup serves both values, so type and subtype come from the same entry; (IT_NONE,
        // 0) means a vehicle or nothing found.
        var applicable = FindApplicable(type, kind);
        return (applicable.Type, applicable.SubType);
    }

    public static string GetSkinApplicableName(SkinApplicableType type, uint kind) => FindApplicable(type, kind).Name;
    public static string GetSkinApplicableIcon(SkinApplicableType type, uint kind) => FindApplicable(type, kind).Icon;

    /// <summary>The picture of a slot in which nothing is worn; "" for a slot without one.</summary>
    public static string GetSkinEmptyIcon(SkinApplicableType type, uint kind) => GetSkinApplicableType(type, kind) switch
    {
        (ItemType.IT_EQUIPMENT, (ushort)EquipmentType.ET_HAT) => "VL_UI_Icon_Hat_Empty",
        (ItemType.IT_EQUIPMENT, (ushort)EquipmentType.ET_GLOVE) => "VL_UI_Icon_Glove_Empty",
        _ => "",
    };

    /// <summary>True if the skin is a default one of the item, but for another body type.</summary>
    public static bool IsUnmatchedDefaultSkin(SkinApplicableType type, uint kind, BodyType body, uint skin)
        => GetDefaultSkin(type, kind, body)?.mKind != skin
            && Enumerable.Range(0, (int)BodyType.BT_COUNT).Any(other => GetDefaultSkin(type, kind, (BodyType)other)?.mKind == skin);

    /// <summary>An item with its default skin goes by its own name.</summary>
    public static (Quality Quality, string Name) GetSkinAppliedName(SkinApplicableType type, uint kind, SkinData? skin)
    {
        // No skin counts as the default, and so does the default of either body, whichever body
        // the character has. The test for null comes first, so a missing default skin is compared
        // only with a skin that exists.
        bool isDefault = skin == null
            || skin == GetDefaultSkin(type, kind, BodyType.BT_MALE) || skin == GetDefaultSkin(type, kind, BodyType.BT_FEMALE);
        // The skin cannot be null in the second case, because null has already counted as default.
        // An item under its own name is shown as common, whatever quality its default skin has.
        return isDefault ? (Quality.QT_COMMON, GetSkinApplicableName(type, kind)) : ((Quality)skin!.mQuality, skin.mName);
    }

    /// <summary>
    /// Takes the pair that the other overload returns and puts the name in the colour of the
    /// quality.
    /// </summary>
    public static string GetSkinAppliedName((Quality Quality, string Name) name) => GetQulityText(name.Quality, name.Name);

    // ---------- what a skin adds

    public static uint GetSkinAttributeName(SkinAttribute attribute) => attribute switch
    {
        SkinAttribute.SA_MONEY_BONUS => 15025,
        SkinAttribute.SA_CAPACITY => 15026,
        SkinAttribute.SA_DURABILITY => 9015,
        SkinAttribute.SA_DAMAGE => 10328,
        SkinAttribute.SA_HEALTH => 10329,
        SkinAttribute.SA_VEHICLE_DAMAGE => 10330,
        SkinAttribute.SA_VEHICLE_DURABILITY => 10331,
        _ => TextDefines.TEXT_NONE,
    };

    /// <summary>The rounds in the unit's bag that fit the gun, or the sign for infinity where none are used up.</summary>
    public static string GetReserveText(Unit unit, ItemGun gun) => unit.GetBattle().IsAmmoConsumable() && unit.GetCombatant() is Player
        ? unit.GetInventory().GetStorageItemTotalCount(ItemType.IT_AMMUNITION, gun.GetData().mAmmunition).ToText()
        : GetText(TextDefines.TEXT_INFINITY);

    /// <summary>
    /// The array may hold unused places, marked by SA_INVALID, so its length would count too many.
    /// </summary>
    public static int GetSkinNumAttributes(SkinStats skin) => skin.mAttribute.Count(entry => entry.mType != (int)SkinAttribute.SA_INVALID);

    /// <summary>
    /// Entries of the same attribute add up: 0.05 and 0.1 give 0.15. Without a matching entry the
    /// sum is 0.
    /// </summary>
    public static float GetSkinAttribute(SkinStats skin, SkinAttribute attribute)
        => skin.mAttribute.Where(entry => entry.mType == (int)attribute).Sum(entry => entry.mData);

    /// <summary>
    /// The total worth of the skin's attributes, and the lowest and highest that it could be. Unknown attributes are worth nothing.
    /// </summary>
    public static void GetSkinValue(SkinStats skin, out float skinValue, out float skinValueMin, out float skinValueMax)
    {
        (skinValue, skinValueMin, skinValueMax) = (0, 0, 0);
        // The three results are already 0 at this point, and stay so for a skin whose kind has no
        // data.
        if (SkinDataManager.Instance.GetData(skin.mKind) == null) return;
        foreach (var entry in skin.mAttribute)
        {
            // Skipping before all three sums keeps them over the same entries; otherwise the
            // limits would include attributes that the value leaves out.
            if (!entry.IsKnown()) continue;
            // The rolled value and its two limits are converted by the same GetWorth of the same
            // entry. That makes attributes with different units addable, and the total comparable
            // with the lowest and highest total.
            skinValue += entry.GetWorth(entry.mData);
            skinValueMin += entry.GetWorth(AttributeRandomDataManager.Instance.GetDataMin(entry.mType));
            skinValueMax += entry.GetWorth(AttributeRandomDataManager.Instance.GetDataMax(entry.mType));
        }
    }

    /// <summary>The colour for an attribute, by how high its value is between min and max.</summary>
    public static Color GetSkinAttributeDataColor(float data, float min, float max) => GetQualityColor(((data - min) / (max - min)) switch
    {
        < 0.25f => Quality.QT_UNCOMMON,
        < 0.5f => Quality.QT_RARE,
        < 0.75f => Quality.QT_EPIC,
        _ => Quality.QT_LEGENDARY,
    });

    /// <summary>Shows whether the value is better than before, worse or the same.</summary>
    public static void SetCompareArrow(float current, float prev, Image arrow)
    {
        // Better and worse share one picture, which points up as drawn and is turned over below.
        // The comparison is exact, so even a tiny difference shows an arrow.
        arrow.Sprite = GetAsset<Texture>(AssetBundleNames.GUI, current == prev ? "VL_UI_Reforge_Equal" : "VL_UI_Reforge_Arrow");
        // The rotation is set in every case, so an image that showed a worse value before is
        // turned upright again when it is reused.
        arrow.Node.LocalRotation = Quaternion.FromAngles(0, 0, current < prev ? 180 : 0);
        // Green for better, red for worse and yellow for the same. A higher number counts as
        // better, so for a stat where less is better the caller has to allow for that.
        if (current > prev) arrow.Color = new Color(25, 199, 55);
        else if (current < prev) arrow.Color = new Color(188, 49, 30);
        else arrow.Color = new Color(216, 234, 41);
    }
}
