namespace Vorrelund;

/// <summary>A question or a message to the player, over everything that is open.</summary>
public class Messagebox
{
    public enum Result { None, OK, Cancel }
    public enum Buttons { None, OK, Cancel, OKCancel = None }

    public delegate void ResultHandler(Result res, object? data);
    public event ResultHandler? HandleResult;

    private readonly Node mWindow;
    private readonly Text mMessage;
    private readonly Button mButtonOK, mButtonCancel;
    private object? mData;

    public Messagebox(string message, Buttons buttons)
    {
        mWindow = Utility.OpenWindow("Messagebox", GUISystem.LayerTop);
        mWindow.Index = 0;      // under toasts
        mMessage = mWindow.Get<Text>("Panel/Message");
        mMessage.Content = message;
        BalanceLines(mMessage);
        mWindow.Get("Panel").Height += Math.Max(0, mMessage.PreferredHeight - mMessage.Node.Height);

        mButtonOK = AddButton("Panel/ButtonOK", TextDefines.TEXT_OK, Result.OK);
        mButtonCancel = AddButton("Panel/ButtonCancel", TextDefines.TEXT_CANCEL, Result.Cancel);
        if (buttons != Buttons.OK) return;
        mButtonCancel.Node.Active = false;
        mButtonOK.Node.X = 0;
    }

    public Text GetMessage() => mMessage;

    public void SetButtonCaption(Buttons button, string caption)
    {
        if (button == Buttons.OKCancel) return;
        (button.HasFlag(Buttons.OK) ? mButtonOK : mButtonCancel).Node.Get<Text>("Text").Content = caption;
    }

    /// <summary>HandleResult gets it with the result.</summary>
    public void SetUserData(object data) => mData = data;

    public void SetActive(bool active) => mWindow.Active = active;
    public void Destroy() => mWindow.Destroy();

    /// <summary>Makes the text as narrow as it can be without another line, so that no single word stands in the last one.</summary>
    private static void BalanceLines(Text text)
    {
        const float step = 20;
        float height = text.PreferredHeight;
        while (text.PreferredHeight <= height && text.Node.Width > step) text.Node.Width -= step;
        text.Node.Width += step;
    }

    private Button AddButton(string path, uint caption, Result result)
    {
        var button = mWindow.Get<Button>(path);
        Utility.AssembleStandardButton(button, Utility.GetText(caption));
        button.Clicked += () =>
        {
            // The box covers all windows, so it must close even if a handler fails.
            try { HandleResult?.Invoke(result, mData); }
            finally { MessageboxManager.Instance.Hide(this); }
        };
        return button;
    }
}
