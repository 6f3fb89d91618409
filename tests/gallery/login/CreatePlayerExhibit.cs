namespace Vorrelund.Gallery;

/// <summary>The window in which somebody who comes for the first time chooses a name.</summary>
public class CreatePlayerExhibit : WindowExhibit
{
    protected override void OpenWindows() => GUISystem.Instance.AddEntity<GUIEntityCreatePlayer>();
}
