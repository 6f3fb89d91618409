namespace Vorrelund;

/// Opens the panels about other players. So far there is one: who waits for an answer.
public class GUIEntitySocialSwitch : GUIEntity, GUIEntitySystemBar.IFrame
{
    public override void Initialise() => GUISystem.Instance.OpenEntity<GUIEntityNotification>();
    public override void Destroy() => GUISystem.Instance.RemoveEntity<GUIEntityNotification>();
}
