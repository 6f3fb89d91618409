namespace Vorrelund.Gallery;

/// <summary>The login window as developers see it, with a field for the name.</summary>
public class LoginDefaultExhibit : Exhibit
{
    public override bool InTheGame => true;

    public override void Open()
    {
        Settings.Instance.Edition = Publisher.PUB_MB_DEBUG;
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        GUISystem.Instance.AddEntity<GUIEntityLoginDefault>();
    }
}
