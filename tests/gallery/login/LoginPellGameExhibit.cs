namespace Vorrelund.Gallery;

/// For players from the Pell platform, while their profile is read.
public class LoginPellGameExhibit : Exhibit
{
    public override bool InTheGame => true;

    public override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        GUISystem.Instance.AddEntity<Waiting>();
    }

    /// Without launch arguments it would only complain.
    private class Waiting : GUIEntityLoginPellGame
    {
        public override void Begin() => mWindow.Get<Text>("Panel/Text").Content = Utility.GetText(10131);
    }
}
