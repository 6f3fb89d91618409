namespace Vorrelund.Gallery;

/// For who comes for the first time.
public class CreatePlayerExhibit : Exhibit
{
    public override bool InTheGame => true;

    public override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        GUISystem.Instance.AddEntity<GUIEntityCreatePlayer>();
    }
}
