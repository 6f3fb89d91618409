namespace Vorrelund;

public class ReloadPanel : GamepadPanel
{
    public ReloadPanel(LocalController controller) : base("ReloadPanel") => mWindow.Get<Button>().Clicked += controller.Reload;
}
