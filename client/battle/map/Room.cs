namespace Vorrelund;

/// A shelter with a roof. It is gone while the watched unit is inside, and lets one look through while it hides him.
public class Room : Shelter
{
    private readonly RoomMarker mMarker;
    private readonly Transparency? mRoofTransparency;
    private bool mEntered, mSightOccluded;

    public Room(RoomMarker marker) : base(marker)
    {
        mMarker = marker;
        mRoofTransparency = marker.roof?.Add(new Transparency());
        ApplyTransparency();
    }

    /// By the unit that the player watches.
    public void SetEntered(bool entered) => Set(ref mEntered, entered);

    /// It stands between the camera and that unit.
    public void SetSightOccluded(bool occluded) => Set(ref mSightOccluded, occluded);

    private void Set(ref bool fact, bool value)
    {
        if (fact == value) return;
        fact = value;
        ApplyTransparency();
    }

    private void ApplyTransparency()
    {
        var state = mEntered ? Transparency.State.Invisible : mSightOccluded ? Transparency.State.Transparent : Transparency.State.Normal;
        mRoofTransparency?.SetState(state);
        mMarker.inside?.Active = state != Transparency.State.Normal;
    }
}
