namespace Vorrelund.Gallery;

/// <summary>The login window for players whom a web portal or a launcher sends.</summary>
public class LoginCmdExhibit : WindowExhibit
{
    protected override void OpenWindows() => GUISystem.Instance.AddEntity<Waiting>();

    /// <summary>The window without its start: without launch arguments that would only complain.</summary>
    private class Waiting : GUIEntityLoginCmd
    {
        public override void Begin() { }
    }
}
