namespace Vorrelund.Gallery;

/// The queue before a world that is full.
public class LoginQueueExhibit : Exhibit
{
    public override bool InTheGame => true;
    public override void Open() => GUISystem.Instance.AddEntity<GUIEntityLoginQueue>().SetPosition(1204);
}
