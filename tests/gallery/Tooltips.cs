namespace Vorrelund.Gallery;

/// Each general kind beside its widget, as if a pointer rested on all of them.
public class Tooltips : Exhibit
{
    public override bool InTheGame => true;

    public override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        Sample.Point(new Vector2(-500, 0), TextTooltip.Name, (TextTooltip.DataText, Utility.GetText(10239, Utility.GetText(10093))));
        Sample.Point(new Vector2(0, 0), StandardTooltip.Name,
            (StandardTooltip.DataTitle, Utility.GetText(10316)), (StandardTooltip.DataDescription, Utility.GetText(10317)));
        Sample.Point(new Vector2(500, 0), PellGroupTooltip.Name, (PellGroupTooltip.DataText, Utility.GetText(10136)));
    }
}
