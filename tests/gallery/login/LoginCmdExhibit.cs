namespace Vorrelund.Gallery;

/// For players whom a web portal or a launcher sends.
public class LoginCmdExhibit : WindowExhibit
{
    protected override void OpenWindows() => GUISystem.Instance.AddEntity<Waiting>();

    /// Without launch arguments it would only complain.
    private class Waiting : GUIEntityLoginCmd
    {
        public override void Begin() { }
    }
}
