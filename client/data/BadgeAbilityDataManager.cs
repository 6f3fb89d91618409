/*
 * Reads the badge abilities and says what each is worth at a rank. BadgeAbilityDataManager turns
 * each row into a BadgeAbilityData and keeps it under mKind, and GetValue then looks the rank up
 * in the numbers of that record.
 */
namespace Vorrelund;

public enum BadgeAbilityKind
{
    /// <summary>
    /// Numbered from 0 without gaps, so BAK_11 is 11. The names below share these numbers, and a
    /// value put in between would shift all that follow it.
    /// </summary>
    BAK_NONE, BAK_1, BAK_2, BAK_3, BAK_4, BAK_5, BAK_6, BAK_7, BAK_8, BAK_9, BAK_10, BAK_11,
    BAK_12, BAK_13, BAK_14, BAK_15, BAK_16, BAK_17, BAK_18, BAK_19, BAK_20, BAK_21, BAK_22,

    // What each of them improves.
    BAK_ARMOR_DURABILITY = BAK_1, BAK_THORNS = BAK_2, BAK_POISON_RESISTANCE = BAK_3, BAK_FIRE_RESISTANCE = BAK_4,
    BAK_EXPLOSION_RESISTANCE = BAK_5, BAK_MELEE_RESISTANCE = BAK_6, BAK_CONSUMABLES = BAK_7, BAK_REVIVING = BAK_8,
    BAK_VEHICLE_RESISTANCE = BAK_9, BAK_DOWNED_DAMAGE_REDUCTION = BAK_10, BAK_FIRST_SHOT_DAMAGE = BAK_11, BAK_THROW_DISTANCE = BAK_12,
    BAK_GRENADE_DURATION = BAK_13, BAK_RAMMING_DAMAGE = BAK_14, BAK_VEHICLE_HANDLING = BAK_15, BAK_RELOAD_PISTOL = BAK_16,
    BAK_RELOAD_SUBMACHINE_GUN = BAK_17, BAK_RELOAD_SHOTGUN = BAK_18, BAK_RELOAD_RIFLE = BAK_19, BAK_RELOAD_LIGHT_MACHINE_GUN = BAK_20,
    BAK_RELOAD_SNIPER_RIFLE = BAK_21, BAK_RELOAD_RPG = BAK_22,
}

public class BadgeAbilityData(Row row)
{
    /// <summary>
    /// Ranks 0 to 5 stand in mData[4] to mData[9]. Rank 2 reads mData[6]; rank 6 would be place 10,
    /// past the ten numbers, and gives 0.
    /// </summary>
    private const int PlaceOfRankZero = 4;

    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();

    /// <summary>A pattern with a place for the value.</summary>
    public readonly string mDescription = row.Text();

    public readonly float[] mData = row.Many(10, row => row.Float());

    /// <summary>What the ability is worth on a badge of this rank.</summary>
    public float GetValue(int rank) => mData.ElementAtOrDefault(PlaceOfRankZero + rank);
}

public class BadgeAbilityDataManager()
    : DataTable<BadgeAbilityDataManager, uint, BadgeAbilityData>(
        "A badge ability data with the same kind ", row => new(row), ability => ability.mKind);
