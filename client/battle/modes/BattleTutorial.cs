namespace Vorrelund;

/// The first steps of a new player, led by its server.
public class BattleTutorial(uint id, BattleInfo info) : BattleWithZone(id, info)
{
    public override bool IsAmmoConsumable() => false;
}
