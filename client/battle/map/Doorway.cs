namespace Vorrelund;

/// <summary>An opening of a house, with its door leaves. It is closed until the server opens it.</summary>
public class Doorway
{
    public const string OpenSound = "VL_Sound_Door_Open", CloseSound = "VL_Sound_Door_Close";

    private readonly Battle mBattle;
    private readonly DoorwayMarker mMarker;
    private readonly Door[] mDoors;
    private bool mOpen;

    public Doorway(Battle battle, DoorwayMarker marker)
    {
        (mBattle, mMarker) = (battle, marker);
        mDoors = [.. marker.doors.Select(door => new Door(this, door))];
    }

    public Battle GetBattle() => mBattle;
    public uint GetID() => mMarker.id;
    public IReadOnlyList<Door> GetDoors() => mDoors;
    public Vector3 GetPosition() => mMarker.position with { Y = mMarker.position.Y + mBattle.GetMap().mHeight };

    /// <summary>True as long as one leaf is whole.</summary>
    public bool IsAlive() => Array.Exists(mDoors, door => door.IsAlive());
    public bool IsOpen() => mOpen;

    public void Open() => SetOpen(true);
    public void Close() => SetOpen(false);

    private void SetOpen(bool open)
    {
        mOpen = open;
        foreach (var door in mDoors)
            if (open) door.Open();
            else door.Close();
        Battle.PlaySound(open ? OpenSound : CloseSound, GetPosition());
        GUISystem.Instance.GetEntity<GUIEntityGamepad>()?.GetDoorPanel().HandleDoorStatusChanged(GetID());
    }
}
