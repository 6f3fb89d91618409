namespace Vorrelund;

/// <summary>What the game tells a person's Animator. The names are those of content/unit/unit.graph.</summary>
public enum UnitAnimatorParam
{
    Run, Dead, Weapon, Switch, Fire, Fire_Odd, Reloading, Casting, Prepare, Wound, Combat, Posture, Posture_Index, Down, Revive, Idle, Snipe,
    Count,
}
