namespace Vorrelund;

/// An opening of a house, with one or more leaves.
public class DoorwayMarker : Component
{
    public uint id;

    /// In the world, its height above the map's ground.
    public Vector3 position;
    public DoorMarker[] doors = [];
}
