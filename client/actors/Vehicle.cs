namespace Vorrelund;

public class Vehicle(Battle battle, uint id, uint kind)
{
    public enum State { ALIVE, DESTROYED, EXPLODING, EXPLODED }

    public Battle GetBattle() => battle;
    public uint GetID() => id;
    public VehicleData? GetData() => VehicleDataManager.Instance.GetData(kind);
    public State GetState() => default;
    public bool IsAlive() => GetState() == State.ALIVE;
    public VehicleVisual GetVisual() => null!;
    public Vector3 GetPosition() => default;
    public Quaternion GetRotation() => Quaternion.Identity;

    /// The place of a point of the vehicle.
    public Vector3 GetPointPosition(Vector3 point) => default;

    public void ReadStats(NetReader br) { }
    public void ReadStatus(NetReader br) { }
    public void Load() { }
    public void Update(float deltaTime) { }
    public void Destroy() { }

    public void SetSkin(SkinStats? skin) { }
    public void HandleSkinChanged() { }
    public VehicleCollisionData? GetCollisionData() => null;

    public bool IsValidSeat(ushort seat) => false;
    public void SetPassenger(ushort seat, Unit? unit) { }
    public Unit? GetPassenger(ushort seat) => null;
    public Unit? GetPassenger() => null;
    public Unit? GetDriver() => null;
    public bool IsDriver(Unit unit) => GetDriver() == unit;
    public void UnmountPassengers() { }
}
