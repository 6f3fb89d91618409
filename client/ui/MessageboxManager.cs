namespace Vorrelund;

/// The open message boxes, the newest on top.
public class MessageboxManager
{
    public static MessageboxManager Instance => Game.Current.Single<MessageboxManager>();

    private readonly List<Messagebox> mMessageboxes = [];

    /// Who wants the answer listens to the box's HandleResult.
    public Messagebox Show(string message, Messagebox.Buttons buttons)
    {
        var box = new Messagebox(message, buttons);
        mMessageboxes.Add(box);
        return box;
    }

    public void Hide(Messagebox box)
    {
        if (mMessageboxes.Remove(box)) box.Destroy();
    }

    /// Without an answer.
    public void HideAll()
    {
        mMessageboxes.ForEach(box => box.Destroy());
        mMessageboxes.Clear();
    }
}
