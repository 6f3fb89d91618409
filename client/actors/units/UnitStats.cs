namespace Vorrelund;

/// How strong a unit is: what it has now, and the values that its character, talents, badges and equipment give it.
public class UnitStats
{
    public float mHealth, mMaxHealth;
    public float mShield, mMaxShield;

    /// The speed on foot, before what the unit's state adds or takes.
    public float mSpeed;

    /// These shorten a revive that it performs, a revive of it, and the use of a bandage: 0.2 by a fifth.
    public float mRevive, mRevived, mMedic;
}

/// What auras change while they last.
public class UnitStatsModifier
{
    /// The change of speed, as a share of the character's.
    public float mSpeed;
}
