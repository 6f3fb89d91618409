namespace Vorrelund.Server;

/// <summary>The numbers that all fights share.</summary>
internal class FightData(Row row)
{
    public static FightData Rules => FightDataManager.Instance.GetData(1)!;

    public readonly ushort mKind = row.U16();

    /// <summary>Shares of the plain damage: of a critical hit, of a bullet at the end of its range, of a blast at its rim.</summary>
    public readonly float mCritical = row.Float();
    public readonly float mFade = row.Float();
    public readonly float mBlastRim = row.Float();

    /// <summary>The share of his speed that a flash takes from somebody.</summary>
    public readonly float mFlashSlowing = row.Float();

    /// <summary>The share of loot nodes at which nothing lies.</summary>
    public readonly float mEmptyNodes = row.Float();

    /// <summary>Seconds until loot is gone, in the modes in which it expires.</summary>
    public readonly float mLootLife = row.Float();

    /// <summary>The share of a map's places for vehicles on which one stands.</summary>
    public readonly float mVehicleNodes = row.Float();

    /// <summary>
    /// Up to this speed a vehicle hurts nobody. Damage for each unit above it: to whom it hits, to who jumps out, to itself at a wall.
    /// </summary>
    public readonly float mHarmlessSpeed = row.Float();
    public readonly float mRamming = row.Float();
    public readonly float mJumping = row.Float();
    public readonly float mCrashing = row.Float();

    /// <summary>
    /// Seconds until a wreck bursts. In the modes that renew vehicles: seconds from then until it goes, and what an empty one mends in a second.
    /// </summary>
    public readonly float mWreckFuse = row.Float();
    public readonly float mWreckLife = row.Float();
    public readonly float mMending = row.Float();
}

internal class FightDataManager()
    : DataTable<FightDataManager, ushort, FightData>("A fight data with the same kind ", row => new(row), data => data.mKind);
