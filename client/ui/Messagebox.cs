namespace Vorrelund;

/// A question or a message to the player, over everything that is open.
public class Messagebox
{
    public enum Result { None, OK, Cancel }
    public enum Buttons { None, OK, Cancel, OKCancel = None }

    public delegate void ResultHandler(Result res, object? data);
    public event ResultHandler? HandleResult;

    private object? mData;

    public Messagebox(string message, Buttons buttons) { }

    public void SetButtonCaption(Buttons button, string caption) { }

    /// Comes back with the result.
    public void SetUserData(object data) => mData = data;

    public void Destroy() { }

    private void Answer(Result result)
    {
        HandleResult?.Invoke(result, mData);
        MessageboxManager.Instance.Hide(this);
    }
}
