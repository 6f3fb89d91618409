namespace Vorrelund.Gallery;

/// The world is full.
public class LoginQueueExhibit : Exhibit
{
    public override bool InTheGame => true;
    public override void Open() => GUISystem.Instance.AddEntity<GUIEntityLoginQueue>().SetPosition(1204);
}
