namespace Vorrelund;

/// <summary>The plain battle, without rules of its own.</summary>
public class BattleStandard(uint id, BattleInfo info) : Battle(id, info);
