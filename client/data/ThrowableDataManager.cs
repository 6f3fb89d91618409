namespace Vorrelund;

public enum ThrowableType { TT_FRAG_GRENADE, TT_INCENDIARY_GRENADE, TT_SMOKE_GRENADE, TT_FLASH_GRENADE }

public class ThrowableData(Row row) : ItemData(row)
{
    public readonly float mEquipTime = row.From(Own).Float();
    public readonly float mMass = row.Float();
    public readonly Vector3 mSize = row.Vector3();
    public readonly float mThrowPrepareTime = row.Float();
    public readonly float mThrowTossTime = row.Float();
    public readonly float mThrowCompleteTime = row.Float();
    public readonly float mExplodeDelay = row.Float();

    /// <summary>
    /// Frag grenade: range, damage. Incendiary: range, duration, period, damage.
    /// Smoke: range, duration, time between two steps of its growth, their size as a part of the range.
    /// </summary>
    public readonly float[] mStats = row.Many(Defines.THROWABLE_STATS, row => row.Float());
    public readonly uint mDefaultSkin = row.U32();
    public readonly string mEquipSound = row.Name();
    public readonly string mThrowPrepareSound = row.Name();
    public readonly string mThrowTossSound = row.Name();
    public readonly string mExplodeSound = row.Name();
    public readonly string mSkinApplicableIcon = row.Name();
    public readonly string mFlatIcon = row.Name();
}

public class ThrowableDataManager()
    : DataTable<ThrowableDataManager, uint, ThrowableData>("A throwable data with the same kind ", row => new(row), item => item.mKind);
