namespace Vorrelund;

/// <summary>An opening of a house, with one or more leaves.</summary>
public class DoorwayMarker : Component
{
    public uint id;

    /// <summary>The position in the world. Its height counts from the map's ground.</summary>
    public Vector3 position;
    public DoorMarker[] doors = [];
}
