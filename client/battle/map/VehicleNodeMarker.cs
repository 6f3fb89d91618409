namespace Vorrelund;

/// <summary>A place where the server may put a vehicle.</summary>
public class VehicleNodeMarker : Component
{
    public uint kind = 1;
}
