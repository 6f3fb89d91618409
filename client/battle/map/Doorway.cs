namespace Vorrelund;

/// An opening of a house, with its door leaves.
public class Doorway(Battle battle, DoorwayMarker marker)
{
    private readonly Door[] mDoors = [.. marker.doors.Select(door => new Door(battle, door))];

    public Battle GetBattle() => battle;
    public uint GetID() => marker.id;
    public Vector3 GetPosition() => marker.position with { Y = marker.position.Y + battle.GetMap().mHeight };

    /// As long as one leaf is whole.
    public bool IsAlive() => mDoors.Any(door => door.IsAlive());
}
