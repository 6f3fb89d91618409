namespace Vorrelund.Gallery;

/// <summary>Shows windows in the game, in place of the login window and without servers.</summary>
public abstract class WindowExhibit : Exhibit
{
    public override bool InTheGame => true;

    public sealed override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        OpenWindows();
    }

    protected abstract void OpenWindows();
}
