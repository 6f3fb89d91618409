namespace Vorrelund;

// A unit's seat in a vehicle.
public partial class Unit
{
    private Vehicle? mMount;
    private ushort mSeat;

    public bool IsMounted() => mMount != null;
    public Vehicle? GetMount() => mMount;

    /// <summary>The number of the seat; 0 is the driver's.</summary>
    public ushort GetSeat() => mSeat;

    /// <summary>Takes a seat; false for a wreck, a taken seat or an enemy's vehicle. The reader holds the player's skin for the vehicle.</summary>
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

    /// <summary>
    /// Puts the unit beside the vehicle at once, dead or alive: a body that woke inside would be thrown out. Only its person slides there.
    /// </summary>
    public bool Unmount()
    {
        if (mMount is not { } vehicle) return false;
        SetPosition(vehicle.GetPointPosition(vehicle.GetCollisionData().mUnmountPoints[mSeat]) with { Y = mBattle.GetMap().mHeight }, false);
        vehicle.SetPassenger(mSeat, null);
        (mMount, mSeat) = (null, 0);
        EnableCollider(true);
        mVisual.HandleUnmount(vehicle);
        UnblockOperator();
        Gamepad?.HandlePlayerUnmounted();
        return true;
    }

    /// <summary>Applies the player's skin for the vehicle. Not every server sends one.</summary>
    private static void ApplyVehicleSkin(Vehicle vehicle, NetReader reader)
    {
        if (reader.AtEnd || Vehicle.ReadSkin(reader) is not { } skin) return;
        vehicle.SetSkin(skin);
        vehicle.HandleSkinChanged();
    }

    /// <summary>Moves the unit with its vehicle.</summary>
    public void HandleMountMoved()
    {
        if (mMount?.GetCollisionData() is { } places) SetPosition(mMount.GetPointPosition(places.mSeats[mSeat]), false);
    }

    /// <summary>The seats in reach, each with its distance.</summary>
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
