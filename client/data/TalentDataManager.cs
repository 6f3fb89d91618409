/*
 * Defines the talents, the layout of their numbers and the table that loads them by kind.
 * TalentDataField gives the index into a talent's mData, which has the same length for every
 * talent.
 */
namespace Vorrelund;

public enum TalentKind
{
    /// <summary>
    /// The values follow from the order, TK_1 = 1 up to TK_18 = 18, so a name inserted in between
    /// would shift those after it and their aliases below.
    /// </summary>
    TK_NONE, TK_1, TK_2, TK_3, TK_4, TK_5, TK_6, TK_7, TK_8, TK_9, TK_10, TK_11, TK_12, TK_13, TK_14, TK_15, TK_16, TK_17, TK_18,

    // What each of them improves.
    TK_HEALTH = TK_1, TK_DAMAGE_REDUCTION = TK_2, TK_DOWNED_DAMAGE_REDUCTION = TK_3, TK_SIGHT = TK_4, TK_STORAGE = TK_5, TK_SPEED = TK_6,
    TK_PISTOLS = TK_7, TK_SUBMACHINE_GUNS = TK_8, TK_SHOTGUNS = TK_9, TK_RIFLES = TK_10, TK_SNIPER_RIFLES = TK_11,
    TK_LIGHT_MACHINE_GUNS = TK_12, TK_MELEE = TK_13, TK_GRENADES = TK_14, TK_VEHICLES = TK_15, TK_CONSUMABLES = TK_16,
    TK_REVIVED_DAMAGE_REDUCTION = TK_17, TK_SPEED_AFTER_KILL = TK_18,
}

/// <summary>The places of a talent's numbers in mData: TDF_7_1 is the second number of TK_7.</summary>
public enum TalentDataField
{
    TDF_1_0 = 0, TDF_2_0 = 0, TDF_3_0 = 0, TDF_4_0 = 0, TDF_5_0 = 0, TDF_6_0 = 0,
    TDF_7_0 = 0, TDF_7_1 = 1,
    TDF_8_0 = 0, TDF_8_1 = 1,
    TDF_9_0 = 0, TDF_9_1 = 1,
    TDF_10_0 = 0, TDF_10_1 = 1,
    TDF_11_0 = 0, TDF_11_1 = 1,
    TDF_12_0 = 0, TDF_12_1 = 1,
    TDF_13_0 = 0, TDF_13_1 = 1,
    TDF_14_0 = 0, TDF_14_1 = 1,
    TDF_15_0 = 0, TDF_15_1 = 1,
    TDF_16_0 = 0,
    TDF_17_0 = 0, TDF_17_1 = 1,
    TDF_18_0 = 0, TDF_18_1 = 1,
    /// <summary>
    /// Set explicitly, since counting on from TDF_18_1 would give 2. It is the length of mData and
    /// has to stay above the highest index.
    /// </summary>
    TDF_COUNT = 5,
}

/// <summary>A talent. Players choose some as they gain levels.</summary>
public class TalentData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();
    public readonly string mDescription = row.Text();

    /// <summary>One of Defines.TalentLevelRequired.</summary>
    public readonly ushort mLevelRequired = row.U16();
    /// <summary>
    /// Reads columns 4 to 8 even if the talent uses fewer numbers, so that the icon is found at
    /// column 9.
    /// </summary>
    public readonly float[] mData = row.Many((uint)TalentDataField.TDF_COUNT, row => row.Float());
    public readonly string mIcon = row.Name();
}

public class TalentDataManager()
    : DataTable<TalentDataManager, uint, TalentData>("A talent data with the same kind ", row => new(row), talent => talent.mKind);
