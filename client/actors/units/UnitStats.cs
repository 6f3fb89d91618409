namespace Vorrelund;

/// <summary>How strong a unit is: what it has now, and the values that its character, talents, badges and equipment give it.</summary>
public class UnitStats
{
    public float mHealth, mMaxHealth;
    public float mShield, mMaxShield;

    /// <summary>The speed on foot, before what the unit's state adds or takes.</summary>
    public float mSpeed;

    /// <summary>These shorten a revive that it performs, a revive of it, and the use of a bandage: 0.2 by a fifth.</summary>
    public float mRevive, mRevived, mMedic;
}

/// <summary>What auras change while they last.</summary>
public class UnitStatsModifier
{
    /// <summary>The change of speed, as a share of the character's.</summary>
    public float mSpeed;
}
