namespace Vorrelund;

/// <summary>A box of a vehicle's body, turned by angles in degrees.</summary>
public class CollisionData(Row row)
{
    public readonly Vector3 mPosition = row.NextLine().Vector3();
    public readonly Vector3 mRotation = row.NextLine().Vector3();
    public readonly Vector3 mSize = row.NextLine().Vector3();
}

/// <summary>The shape of a vehicle and its places, all as seen from the vehicle.</summary>
public class VehicleCollisionData
{
    public readonly CollisionData[] mCollisions;
    public readonly Vector3 mEngine;

    /// <summary>For each seat, the driver's first: where a unit stands to get in, where it sits and where it gets out.</summary>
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
