/*
 * Pops three messages at one entity within a single call, so no frame passes between the warning
 * without a background and the two normal ones with it.
 */
namespace Vorrelund.Gallery;

public class SystemMessageExhibit : WindowExhibit
{
    protected override void OpenWindows()
    {
        var messages = GUISystem.Instance.OpenEntity<GUIEntitySystemMessage>();
        messages.Pop(Utility.GetText(10234), Defines.SystemMessageWarning, background: false);
        messages.Pop(Utility.GetText(10242), Defines.SystemMessageNormal, background: true);
        messages.Pop(Utility.GetText(10225), Defines.SystemMessageNormal, background: true);
    }
}
