namespace Vorrelund;

/// <summary>The driver's four buttons: the pedals under the left thumb, the wheel under the right one. Several can be held at once.</summary>
public class DriverPanel
{
    private readonly Node mMotionWindow = Utility.OpenWindow("CompassDriveLeft"), mMotionWindowRight = Utility.OpenWindow("CompassDriveRight");

    public DriverPanel(LocalController controller)
    {
        Listen(mMotionWindow.Get("W"), NetMessage.MSG_DRIVE_FORWARD_START, NetMessage.MSG_DRIVE_FORWARD_END);
        Listen(mMotionWindow.Get("S"), NetMessage.MSG_DRIVE_BACK_START, NetMessage.MSG_DRIVE_BACK_END);
        Listen(mMotionWindowRight.Get("A"), NetMessage.MSG_DRIVE_LEFT_START, NetMessage.MSG_DRIVE_LEFT_END);
        Listen(mMotionWindowRight.Get("D"), NetMessage.MSG_DRIVE_RIGHT_START, NetMessage.MSG_DRIVE_RIGHT_END);
        SetActive(false);

        void Listen(Node button, NetMessage start, NetMessage end)
        {
            button.Pressed += _ => controller.DriveVehicle(start);
            button.Released += _ => controller.DriveVehicle(end);
        }
    }

    public void SetActive(bool active) => mMotionWindow.Active = mMotionWindowRight.Active = active;

    public void Destroy()
    {
        mMotionWindow.Destroy();
        mMotionWindowRight.Destroy();
    }
}
