namespace Vorrelund;

public enum AbilityKind
{
    ABK_NONE, ABK_1, ABK_2, ABK_3, ABK_4, ABK_5, ABK_6, ABK_7, ABK_8, ABK_9, ABK_10, ABK_11,

    // What each of them gives.
    ABK_SHIELD = ABK_1, ABK_HEALTH_RECOVERY = ABK_2, ABK_POISON_RESISTANCE = ABK_3, ABK_AMMO_FOR_SNIPER_KILL = ABK_4, ABK_REVIVING = ABK_5,
    ABK_CONSUMABLES = ABK_6, ABK_RIFLE_DAMAGE_STACKS = ABK_7, ABK_AMMO_FOR_RIFLE_CRITICAL = ABK_8, ABK_SLOWING_HITS = ABK_9,
    ABK_VEHICLE_DURABILITY = ABK_10, ABK_THROW_DISTANCE = ABK_11,
}

/// <summary>The places of an ability's numbers in mData: ABDF_5_1 is the second number of ABK_5.</summary>
public enum AbilityDataField
{
    ABDF_1_0 = 0, ABDF_1_1 = 1, ABDF_1_2 = 2,
    ABDF_2_0 = 0, ABDF_2_1 = 1, ABDF_2_2 = 2,
    ABDF_3_0 = 0,
    ABDF_4_0 = 0,
    ABDF_5_0 = 0, ABDF_5_1 = 1,
    ABDF_6_0 = 0,
    ABDF_7_0 = 0, ABDF_7_1 = 1, ABDF_7_2 = 2,
    ABDF_8_0 = 0,
    ABDF_9_0 = 0, ABDF_9_1 = 1, ABDF_9_2 = 2,
    ABDF_10_0 = 0,
    ABDF_11_0 = 0,
    ABDF_COUNT = 5,
}

/// <summary>A character's innate ability.</summary>
public class AbilityData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mDescription = row.Text();
    public readonly float[] mData = row.Many((uint)AbilityDataField.ABDF_COUNT, row => row.Float());
}

public class AbilityDataManager()
    : DataTable<AbilityDataManager, uint, AbilityData>("An ability data with the same kind ", row => new(row), ability => ability.mKind);
