/*
 * Shows a room's roof and inside by two flags, one for entering and one for hidden sight. Each
 * change of a flag goes through ApplyTransparency, which works out the look from both.
 */
namespace Vorrelund;

/// A shelter with a roof. It is gone while the watched unit is inside, and lets one look through while it hides him.
public class Room : Shelter
{
    private readonly RoomMarker mMarker;
    private readonly Transparency? mRoofTransparency;
    private readonly Battle mBattle;
    private bool mEntered, mSightOccluded;

    public Room(Battle battle, RoomMarker marker) : base(marker)
    {
        (mBattle, mMarker) = (battle, marker);
        // Without a roof this stays null, and only the inside is switched.
        mRoofTransparency = marker.roof?.Add(new Transparency());
        ApplyTransparency();
    }

    public override void HandleEnter(Unit unit) => SetEntered(unit, true);
    public override void HandleLeave(Unit unit) => SetEntered(unit, false);

    public void SetSightOccluded(bool occluded)
    {
        // An unchanged value ends here, so repeated calls cost nothing.
        if (mSightOccluded == occluded) return;
        mSightOccluded = occluded;
        ApplyTransparency();
    }

    private void SetEntered(Unit unit, bool entered)
    {
        _ = (unit, mBattle);
        mEntered = entered;
        ApplyTransparency();
    }

    private void ApplyTransparency()
    {
        // Being entered wins over hidden sight: with both set the roof is invisible, and after
        // leaving it is transparent until the sight is free.
        var state = mEntered ? Transparency.State.Invisible : mSightOccluded ? Transparency.State.Transparent : Transparency.State.Normal;
        mRoofTransparency?.SetState(state);
        mMarker.inside?.Active = state != Transparency.State.Normal;
    }
}
