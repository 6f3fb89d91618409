namespace Vorrelund;

/// All together against waves of creatures.
public class BattleZombie(uint id, BattleInfo info) : Battle(id, info)
{
    public override bool IsLootExpireEnabled() => true;
    public override bool IsAmmoConsumable() => false;
    public override bool IsVehicleExpireEnabled() => true;
}
