namespace Vorrelund.Gallery;

/// For who comes for the first time.
public class CreatePlayerExhibit : WindowExhibit
{
    protected override void OpenWindows() => GUISystem.Instance.AddEntity<GUIEntityCreatePlayer>();
}
