namespace Vorrelund;

/// <summary>A shelter with a roof. The roof is gone while the watched unit is inside, and transparent while it hides that unit.</summary>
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

    /// <summary>Sets whether the watched unit is inside.</summary>
    public void SetEntered(bool entered) => Set(ref mEntered, entered);

    /// <summary>Sets whether the roof is between the camera and the watched unit.</summary>
    public void SetSightOccluded(bool occluded) => Set(ref mSightOccluded, occluded);

    private void Set(ref bool fact, bool value)
    {
        if (fact == value) return;
        fact = value;
        ApplyTransparency();
    }

    private void ApplyTransparency()
    {
        var state = Transparency.State.Normal;
        if (mEntered) state = Transparency.State.Invisible;
        else if (mSightOccluded) state = Transparency.State.Transparent;
        mRoofTransparency?.SetState(state);
        mMarker.inside?.Active = state != Transparency.State.Normal;
    }
}
