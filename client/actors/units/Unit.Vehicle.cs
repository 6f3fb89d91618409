namespace Vorrelund;

/// Its seat in a vehicle.
public partial class Unit
{
    private Vehicle? mMount;
    private ushort mSeat;

    public bool IsMounted() => mMount != null;
    public Vehicle? GetMount() => mMount;

    /// 0 is the driver's.
    public ushort GetSeat() => mSeat;

    /// Not into a wreck, a taken seat or an enemy's vehicle. Behind the message stands the skin that it brings for the vehicle.
    public bool Mount(Vehicle vehicle, ushort seat, NetReader reader)
    {
        if (IsMounted() || !vehicle.IsAlive() || !vehicle.IsValidSeat(seat) || vehicle.GetPassenger(seat) != null) return false;
        if (vehicle.GetPassenger() is { } passenger && IsHostile(passenger)) return false;
        (mMount, mSeat) = (vehicle, seat);
        vehicle.SetPassenger(seat, this);
        EnableCollider(false);
        mVisual.HandleMount();
        StopMove();
        BlockOperator();
        StopOversee();
        ApplyVehicleSkin(vehicle, reader);
        return true;
    }

    /// Slides from its seat to the ground beside the vehicle.
    public bool Unmount()
    {
        if (mMount is not { } vehicle || vehicle.GetCollisionData() is not { } places) return false;
        var seat = vehicle.GetPointPosition(places.mSeats[mSeat]);
        var exit = vehicle.GetPointPosition(places.mUnmountPoints[mSeat]);
        SetPosition(seat, false);
        ApplyExtraImpulse((exit - seat) / Defines.UNMOUNT_MOVE_TIME, Defines.UNMOUNT_MOVE_TIME);
        vehicle.SetPassenger(mSeat, null);
        (mMount, mSeat) = (null, 0);
        EnableCollider(true);
        mVisual.HandleUnmount();
        UnblockOperator();
        Gamepad?.HandlePlayerUnmounted();
        return true;
    }

    /// Not every server sends one.
    private static void ApplyVehicleSkin(Vehicle vehicle, NetReader reader)
    {
        if (reader.AtEnd || !reader.Flag()) return;
        vehicle.SetSkin(new SkinStats(reader));
        vehicle.HandleSkinChanged();
    }

    /// Where the vehicle goes, its passengers go.
    public void HandleMountMoved()
    {
        if (mMount?.GetCollisionData() is { } places) SetPosition(mMount.GetPointPosition(places.mSeats[mSeat]), false);
    }

    /// Each with its distance.
    public List<((Vehicle Vehicle, ushort Index) Seat, float Distance)> GetSeatsNearby(float range)
    {
        var seats = new List<((Vehicle, ushort), float)>();
        foreach (var vehicle in mBattle.GetVehicles())
        {
            if (!vehicle.IsAlive() || vehicle.GetCollisionData() is not { } places) continue;
            for (ushort seat = 0; seat < places.mMountPoints.Length; seat++)
            {
                float distance = Vector3.Distance(vehicle.GetPointPosition(places.mMountPoints[seat]), mPosition);
                if (distance <= range) seats.Add(((vehicle, seat), distance));
            }
        }
        return seats;
    }
}
