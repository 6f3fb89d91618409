namespace Vorrelund;

/// Offers the nearest seat of a vehicle, if that is free; and the way out to who sits in one.
public class MountPanel : ProximityPanel
{
    private const uint DriveText = 18012, RideText = 18013, UnmountText = 18014;

    private readonly LocalController mController;
    private (Vehicle? Vehicle, ushort Index) mSeat;

    public MountPanel(LocalController controller) : base("MountPanel")
    {
        mController = controller;
        GetButton().Get<Button>().Clicked += HandleClicked;
    }

    public override Node GetButton() => mWindow.Get("Background");

    public void Refresh()
    {
        var unit = mController.GetUnit()!;
        mSeat = unit.IsMounted() ? default : unit.GetSeatsNearby(Defines.MOUNT_RANGE).OrderBy(near => near.Distance).FirstOrDefault().Seat;
        SetActive(unit.IsMounted() || !unit.IsDown() && !mController.IsMountBlocked(mSeat.Vehicle, mSeat.Index));
        if (!IsActive()) return;
        uint caption = unit.IsMounted() ? UnmountText : mSeat.Index == Defines.VEHICLE_SEAT_DRIVER ? DriveText : RideText;
        mWindow.Get<Text>("Background/Text").Content = Utility.GetText(caption);
    }

    protected override void LookAround() => Refresh();

    private void HandleClicked()
    {
        if (!mController.Unmount() && mSeat.Vehicle != null) mController.Mount(mSeat.Vehicle, mSeat.Index);
    }
}
