namespace Vorrelund;

public enum BattleMode : ushort
{
    BM_STANDARD,
    BM_SURVIVAL_SOLO,
    BM_SURVIVAL_DUO,
    BM_TUTORIAL,
    BM_DEATHMATCH,
    BM_ZOMBIE,
    BM_SURVIVAL_SQUAD,
    BM_COUNT,
}
