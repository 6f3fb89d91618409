namespace Vorrelund.Gallery;

/// The window in which somebody who comes for the first time chooses a name.
public class CreatePlayerExhibit : WindowExhibit
{
    protected override void OpenWindows() => GUISystem.Instance.AddEntity<GUIEntityCreatePlayer>();
}
