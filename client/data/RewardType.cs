namespace Vorrelund;

/// What a player can receive.
public enum RewardType : ushort
{
    RT_NONE,
    RT_MOENY,
    RT_SKIN,
    RT_CHARACTER,
    RT_CHEST,
    RT_BADGE,
    RT_CHIP,
    RT_CHARACTER_SKIN,
    RT_COUNT,
}
