namespace Vorrelund.Gallery;

/// <summary>The login window for players from the Pell platform, while their profile is read.</summary>
public class LoginPellGameExhibit : WindowExhibit
{
    protected override void OpenWindows() => GUISystem.Instance.AddEntity<Waiting>();

    /// <summary>The window without its start: without launch arguments that would only complain.</summary>
    private class Waiting : GUIEntityLoginPellGame
    {
        public override void Begin() => mWindow.Get<Text>("Panel/Text").Content = Utility.GetText(10131);
    }
}
