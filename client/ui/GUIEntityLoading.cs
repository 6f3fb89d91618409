namespace Vorrelund;

/// Covers the screen while a stage loads.
public class GUIEntityLoading : GUIEntity
{
    public void SetBackground(Picture background) { }
    public void ShowLogo(bool show) { }
    public void SetCirclingColor(Color color) { }
    public void SetText(string text) { }
    public void ShowCountdown(float time) { }
    public void ShowPublisher(bool show) { }
    public void ShowNotice(bool show) { }
    public void ShowTooltip(bool show) { }
    public void ShowTopWealth(Nameplate plate, string name) { }
}
