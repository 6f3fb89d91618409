namespace Vorrelund;

public enum ItemStat
{
    IS_NONE = 0,
    IS_HEALTH = 1,
    IS_MAGAZINE_SIZE = 101,
    IS_RELOAD_TIME = 102,
    IS_SHOT_SIZE = 103,
    IS_FIRE_RECOVERY_TIME = 104,
    IS_DRIFT_MIN = 105,
    IS_DRIFT_MAX = 106,
    IS_RANGE = 108,
    IS_BULLET_SPEED = 109,
    IS_DAMAGE = 110,
    IS_CRITICAL_CHANCE = 111,
    IS_ARMOR_PENETRATION = 112,
    IS_DRIFT_RECOVERY_SPEED = 113,
    IS_EFFECTIVE_RANGE = 114,
    IS_FIRE_DRIFT = 115,
    IS_SNIPE_DRIFT_MIN = 116,
    IS_GUN_SIGHT = 117,
    IS_CAPACITY = 201,
    IS_DURABILITY = 301,
    IS_DAMAGE_REDUCTION = 302,
}

/// <summary>What an item changes, and by how much.</summary>
public class StatData(Row row)
{
    /// <summary>An ItemStat; IS_NONE marks an empty slot.</summary>
    public readonly ushort mType = row.U16();
    public readonly float mValue = row.Float();

    /// <summary>The value of the first entry of this type; 0 if there is none.</summary>
    public static float Get(StatData[] stats, ItemStat type) => Array.Find(stats, stat => stat.mType == (int)type)?.mValue ?? 0;
}
