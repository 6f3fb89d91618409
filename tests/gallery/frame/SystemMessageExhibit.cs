namespace Vorrelund.Gallery;

public class SystemMessageExhibit : Exhibit
{
    public override bool InTheGame => true;

    public override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        var messages = GUISystem.Instance.OpenEntity<GUIEntitySystemMessage>();
        messages.Pop(Utility.GetText(10234), Defines.SystemMessageWarning, background: false);
        messages.Pop(Utility.GetText(10242), Defines.SystemMessageNormal, background: true);
        messages.Pop(Utility.GetText(10225), Defines.SystemMessageNormal, background: true);
    }
}
