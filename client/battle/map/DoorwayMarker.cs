namespace Vorrelund;

/// An opening of a house, with one or more leaves.
public class DoorwayMarker : Component
{
    public uint id;

    /// The position in the world. Its height counts from the map's ground.
    public Vector3 position;
    public DoorMarker[] doors = [];
}
