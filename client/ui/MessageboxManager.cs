namespace Vorrelund;

/// <summary>The open message boxes. The player sees the newest, and answers one after the other.</summary>
public class MessageboxManager
{
    public static MessageboxManager Instance => Game.Current.Single<MessageboxManager>();

    private readonly List<Messagebox> mMessageboxes = [];

    public bool IsAsking() => mMessageboxes.Count > 0;

    /// <summary>Opens a box. Its HandleResult brings the answer.</summary>
    public Messagebox Show(string message, Messagebox.Buttons buttons)
    {
        var box = new Messagebox(message, buttons);
        mMessageboxes.Add(box);
        ShowNewest();
        return box;
    }

    /// <summary>A question with OK and Cancel, of which Cancel does nothing.</summary>
    public void Confirm(string question, Action agreed) => Show(question, Messagebox.Buttons.OKCancel).HandleResult += (result, _) =>
    {
        if (result == Messagebox.Result.OK) agreed();
    };

    public void Hide(Messagebox box)
    {
        if (mMessageboxes.Remove(box)) box.Destroy();
        ShowNewest();
    }

    /// <summary>Closes all boxes without an answer.</summary>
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
