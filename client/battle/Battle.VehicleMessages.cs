namespace Vorrelund;

// Messages about vehicles: where they are, who sits in them and steers them, what they run into, and how they end.
public abstract partial class Battle
{
    private static GUIEntityVehicleNameBoard? VehicleBoards => GUISystem.Instance.GetEntity<GUIEntityVehicleNameBoard>();

    // ---------- they come, move and go

    private void HandleVehiclesSpawn(NetReader br)
    {
        br.Skip(sizeof(uint));
        for (uint count = br.U32(); count > 0; count--) HandleVehicleSpawn(br);
    }

    private void HandleVehicleSpawn(NetReader br)
    {
        uint id = br.U32();
        uint kind = br.U32();
        if (AddVehicle(id, kind) is not { } vehicle)
        {
            Vehicle.ReadSkin(br);
            br.Skip(Vehicle.StatusSize);
            return;
        }
        vehicle.ReadStats(br);
        vehicle.ReadStatus(br);
        vehicle.Load();
        vehicle.GetVisual().Load();
        VehicleBoards?.HandleVehicleSpawn(vehicle);
    }

    private void HandleVehiclesStatus(NetReader br)
    {
        for (int count = br.U16(); count > 0; count--)
        {
            if (GetVehicle(br.U32()) is { } vehicle) vehicle.ReadStatus(br);
            else br.Skip(Vehicle.StatusSize);
        }
    }

    private void HandleVehicleExpire(NetReader br)
    {
        if (GetVehicle(br.U32()) is not { } vehicle) return;
        RemoveVehicle(vehicle.GetID());
        VehicleBoards?.HandleVehicleExpire(vehicle);
    }

    private void HandleVehicleRecover(NetReader br)
    {
        var vehicle = GetVehicle(br.U32());
        float amount = br.Float();
        vehicle?.Recover(amount);
    }

    // ---------- seats

    private void HandleMountVehicle(NetReader br)
    {
        var unit = GetUnit(br.U32());
        var vehicle = GetVehicle(br.U32());
        ushort seat = br.U16();
        if (vehicle == null || unit?.Mount(vehicle, seat, br) != true || unit != GetLocalUnit()) return;
        OwnWindows.CloseInventory();
        var gamepad = GUISystem.Instance.GetEntity<GUIEntityGamepad>();
        if (vehicle.IsDriver(unit)) gamepad?.HandlePlayerMountedAsDriver();
        else gamepad?.HandlePlayerMountedAsPassenger();
    }

    private void HandleUnmountVehicle(NetReader br) => GetUnit(br.U32())?.Unmount();
    private void HandleDriveVehicle(NetReader br, Vehicle.Controls control, bool held) => GetVehicle(br.U32())?.SetControls(control, held);

    // ---------- what they run into

    private void HandleVehicleHitObstacle(NetReader br)
    {
        var vehicle = GetVehicle(br.U32());
        var obstacle = GetObstacle(br.U32());
        br.Skip(3 * sizeof(float));      // where they met
        float damage = br.Float();
        obstacle?.GetDestroyable()?.TakeDamage(damage);
        if (vehicle != null) obstacle?.HitByVehicle(vehicle);
    }

    private void HandleVehicleHitUnit(NetReader br)
    {
        var vehicle = GetVehicle(br.U32());
        var victim = GetUnit(br.U32());
        float health = br.Float();
        var point = br.Vector3();
        float damage = br.Float();
        var impulse = br.Vector3();
        float duration = br.Float();
        if (victim == null) return;
        vehicle?.GetVisual().HandleHit(point);
        victim.GetVisual().HandleHitByVehicle();
        victim.ApplyExtraImpulse(impulse, duration);
        HitUnit(Attack.Of(vehicle, vehicle?.GetDriver()), victim, health, damage, 0);
        NameBoard?.HandleHitUnit(vehicle?.GetDriver(), victim, damage);
    }

    private void HandleVehicleHitVehicle(NetReader br)
    {
        var first = GetVehicle(br.U32());
        var second = GetVehicle(br.U32());
        var point = br.Vector3();
        float damage = br.Float();
        if (first == null || second == null) return;
        first.GetVisual().HandleHit(point);
        if (first.IsAlive()) HandleVehicleDamaged(second.GetDriver(), first, damage);
        if (second.IsAlive()) HandleVehicleDamaged(first.GetDriver(), second, damage);
    }

    private void HandleVehicleHitCreature(NetReader br)
    {
        var vehicle = GetVehicle(br.U32());
        var creature = GetCreature(br.U32());
        var point = br.Vector3();
        float damage = br.Float();
        var impulse = br.Vector3();
        float duration = br.Float();
        if (creature == null) return;
        vehicle?.GetVisual().HandleHit(point);
        creature.GetVisual().HandleHitByVehicle();
        creature.ApplyExtraImpulse(impulse, duration);
        HitCreature(vehicle?.GetDriver(), creature, damage);
    }

    // ---------- wrecks that explode: the damage counts for whoever destroyed them

    private void HandleVehicleExplode(NetReader br) => GetVehicle(br.U32())?.Explode();

    private void HandleVehicleExplosionHitUnit(NetReader br)
    {
        var wreck = GetVehicle(br.U32());
        ReadUnitHit(Attack.Of(wreck, wreck?.GetDestroyer()) with { IsWreck = wreck != null }, br);
    }

    private void HandleVehicleExplosionHitVehicle(NetReader br) => ReadVehicleHit(GetVehicle(br.U32())?.GetDestroyer(), br);
    private void HandleVehicleExplosionHitCreature(NetReader br) => ReadCreatureHit(GetVehicle(br.U32())?.GetDestroyer(), br);
}
