namespace Vorrelund;

/// Teams that count their kills. Who dies comes back.
public class BattleDeathmatch(uint id, BattleInfo info) : Battle(id, info)
{
    public override bool IsLootExpireEnabled() => true;
    public override bool IsAmmoConsumable() => false;
    public override bool IsKnockdownEnabled() => false;
    public override bool IsVehicleExpireEnabled() => true;
    public override bool IsSpectateEnabled() => false;
}
