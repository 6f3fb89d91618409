/*
 * Replaces the usual login window with GUIEntityLoginPellGame, then finds its node on the canvas
 * to write text 10131 into it.
 */
namespace Vorrelund.Gallery;

/// For players from the Pell platform.
public class LoginPellGame : Exhibit
{
    public override bool InTheGame => true;

    public override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        GUISystem.Instance.AddEntity<GUIEntityLoginPellGame>();
        Scene.Canvas.Search("LoginPellGame")!.Get<Text>("Panel/Text").Content = Utility.GetText(10131);
    }
}
