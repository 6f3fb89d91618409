namespace Vorrelund;

/// A place where the server may put a vehicle.
public class VehicleNodeMarker : Component
{
    public uint kind = 1;
}
