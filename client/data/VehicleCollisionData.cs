namespace Vorrelund;

/// A box of a vehicle's body, turned by angles in degrees.
public class CollisionData(Row row)
{
    public readonly Vector3 mPosition = row.NextLine().Vector3();
    public readonly Vector3 mRotation = row.NextLine().Vector3();
    public readonly Vector3 mSize = row.NextLine().Vector3();
}

/// The shape of a vehicle and its places, all as seen from the vehicle.
public class VehicleCollisionData
{
    public readonly CollisionData[] mCollisions;
    public readonly Vector3 mEngine;

    /// For each seat, the driver's first: where a unit stands to get in, where it sits and where it gets out.
    public readonly Vector3[] mMountPoints, mSeats, mUnmountPoints;

    public VehicleCollisionData(Row row)
    {
        mCollisions = row.Many(row.U16(), row => new CollisionData(row));
        mEngine = row.NextLine().Vector3();
        ushort seats = row.NextWholeLine().U16();
        mMountPoints = Points();
        mSeats = Points();
        mUnmountPoints = Points();

        Vector3[] Points() => row.Many(seats, row => row.NextLine().Vector3());
    }
}
