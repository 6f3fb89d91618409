namespace Vorrelund;

/// How strong a unit is: what it has now, and the values that its character, talents, badges and equipment give it.
public class UnitStats
{
    public float mHealth, mMaxHealth;
    public float mShield, mMaxShield;

    /// On foot, before what its state adds or takes.
    public float mSpeed;

    /// These shorten a revive that it performs, a revive of it, and the use of a bandage: 0.2 by a fifth.
    public float mRevive, mRevived, mMedic;
}

/// What auras change while they last.
public class UnitStatsModifier
{
    /// A part of its character's speed.
    public float mSpeed;
}
