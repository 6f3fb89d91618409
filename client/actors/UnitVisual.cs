namespace Vorrelund;

/// Shows a unit: its person glides to where the unit is and moves, sounds and flashes with what it does.
public class UnitVisual(Unit unit)
{
    public enum InterpolationMode { Smooth, None }

    private readonly UnitEntity mEntity = new();

    public UnitEntity GetEntity() => mEntity;
    public Vector3 GetFirePosition() => mEntity.GetPosition() + Vector3.Transform(new Vector3(0, unit.GetData().mFireHeight, 0), mEntity.GetRotation());
    public void SetInterpolationMode(InterpolationMode mode) { }
    public void SetEquipmentsLocked(bool locked) { }

    public void Prepare() { }
    public void Load() { }
    public void Update(float deltaTime) { }
    public void SyncImmediately() { }
    public void Destroy() { }

    public static void ApplyArmedWeapon(Unit unit, UnitEntity entity) { }
    public static void ApplyWeapons(Unit unit, UnitEntity entity) { }
    public static void ApplyEquipments(Unit unit, UnitEntity entity) { }

    public void HandleDown() { }
    public void HandleRevived() { }
    public void HandleDeath() { }
    public void HandleRespawn() { }
    public void HandleReviveBegin() { }
    public void HandleReviveInterrupt() { }
    public void HandleReviveCancel() { }
    public void HandleReviveEnd() { }
    public void HandleMove() { }
    public void HandleStopMove() { }
    public void HandleMount() { }
    public void HandleUnmount() { }
    public void HandleItemsChanged() { }
    public void HandleWeaponSwitched() { }
    public void HandleMelee() { }
    public void HandleSnipeBegin() { }
    public void HandleSnipeEnd() { }
    public void HandleFire() { }
    public void HandleReload() { }
    public void HandleReloadStop() { }
    public void HandleReloaded() { }
    public void HandlePrepareToss() { }
    public void HandleBeginToss() { }
    public void HandleToss() { }
    public void HandleCancelToss() { }
    public void HandleExitToss() { }
    public void HandleCast() { }
    public void HandleCastStop() { }
    public void HandleHitByMelee(Unit attacker) { }

    /// The point is as seen from the person.
    public void HandleHitByBullet(Unit attacker, Vector3 point) { }
    public void HandleHitByVehicle(Vehicle vehicle) { }
    public void HandleHitByCreatureMelee(Creature attacker) { }
    public void HandleInsertAura(Aura aura) { }
    public void HandleRemoveAura(AuraType type) { }
    public void HandleVisibilityChanged() { }
    public void HandleStep() { }
    public void HandleShieldChanged() { }
    public void HandleOperatorSwitch() { }
    public void HandleOperatorSwitched() { }
}
