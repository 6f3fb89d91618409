namespace Vorrelund;

/// The plain battle, without rules of its own.
public class BattleStandard(uint id, BattleInfo info) : Battle(id, info);
