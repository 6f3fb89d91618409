namespace Vorrelund.Gallery;

/// For players whom a web portal or a launcher sends.
public class LoginCmdExhibit : Exhibit
{
    public override bool InTheGame => true;

    public override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        GUISystem.Instance.AddEntity<Waiting>();
    }

    /// Without launch arguments it would only complain.
    private class Waiting : GUIEntityLoginCmd
    {
        public override void Begin() { }
    }
}
