namespace Vorrelund.Gallery;

/// The login window for players whom a web portal or a launcher sends.
public class LoginCmdExhibit : WindowExhibit
{
    protected override void OpenWindows() => GUISystem.Instance.AddEntity<Waiting>();

    /// The window without its start: without launch arguments that would only complain.
    private class Waiting : GUIEntityLoginCmd
    {
        public override void Begin() { }
    }
}
