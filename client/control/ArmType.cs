namespace Vorrelund;

/// <summary>What the player can ask to have in hand.</summary>
public enum ArmType { AT_WEAPON_1, AT_WEAPON_2, AT_WEAPON_3, AT_MELEE, AT_THROWABLE, AT_CONSUMABLE }
