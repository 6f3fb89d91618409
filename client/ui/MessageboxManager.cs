namespace Vorrelund;

/// The open message boxes. The player sees the newest, and answers one after the other.
public class MessageboxManager
{
    public static MessageboxManager Instance => Game.Current.Single<MessageboxManager>();

    private readonly List<Messagebox> mMessageboxes = [];

    public bool IsAsking() => mMessageboxes.Count > 0;

    /// Opens a box. Its HandleResult brings the answer.
    public Messagebox Show(string message, Messagebox.Buttons buttons)
    {
        var box = new Messagebox(message, buttons);
        mMessageboxes.Add(box);
        ShowNewest();
        return box;
    }

    /// A question with OK and Cancel, of which Cancel does nothing.
    public void Confirm(string question, Action agreed) => Show(question, Messagebox.Buttons.OKCancel).HandleResult += (result, _) =>
    {
        if (result == Messagebox.Result.OK) agreed();
    };

    public void Hide(Messagebox box)
    {
        if (mMessageboxes.Remove(box)) box.Destroy();
        ShowNewest();
    }

    /// Closes all boxes without an answer.
    public void HideAll()
    {
        mMessageboxes.ForEach(box => box.Destroy());
        mMessageboxes.Clear();
    }

    private void ShowNewest()
    {
        foreach (var box in mMessageboxes) box.SetActive(box == mMessageboxes[^1]);
    }
}
