namespace Vorrelund.Gallery;

/// <summary>The queue before a world that is full.</summary>
public class LoginQueueExhibit : Exhibit
{
    public override bool InTheGame => true;
    public override void Open() => GUISystem.Instance.AddEntity<GUIEntityLoginQueue>().SetPosition(1204);
}
