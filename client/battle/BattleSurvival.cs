namespace Vorrelund;

/// Everybody against everybody, alone or in teams, while the safe zone closes.
public class BattleSurvival(uint id, BattleInfo info) : Battle(id, info)
{
    public override bool NeedPreload() => true;
}
