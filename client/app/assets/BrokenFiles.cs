namespace Vorrelund;

/// <summary>Files of the game that are missing or damaged. The player hears of all of them in one box.</summary>
public class BrokenFiles
{
    public static BrokenFiles Instance => Game.Current.Single<BrokenFiles>();

    private readonly HashSet<string> mKnown = [];
    private readonly List<string> mUntold = [];

    /// <summary>Kept until the player has answered: a lost connection takes the question away, and the next login must ask it again.</summary>
    private readonly List<string> mNeeded = [];

    public void Add(string file, string reason)
    {
        if (!mKnown.Add(file)) return;
        Log.Error(reason);
        mUntold.Add(file);
    }

    /// <summary>
    /// Tells the player of broken files that the game can do without. False if the windows are among them: then only the loading screen says it.
    /// </summary>
    public bool Report()
    {
        if (mUntold.Count == 0) return true;
        var message = Word(TextDefines.TEXT_FILES_BROKEN, "Missing or damaged files: {0}. Please install the game again.");
        if (HasWindows) Show(message, mUntold, Messagebox.Buttons.OK);
        else GUISystem.Instance.GetEntity<GUIEntityLoading>()?.SetText(string.Format(message, string.Join(", ", mUntold)));
        return HasWindows;
    }

    /// <summary>Tells the player of broken files that the game cannot start without, and asks whether to read them once more or to quit.</summary>
    public void Ask(Action readAgain)
    {
        if (!HasWindows)
        {
            Report();
            return;
        }
        mNeeded.AddRange(mUntold);
        mUntold.Clear();
        if (mNeeded.Count == 0 || MessageboxManager.Instance.IsAsking()) return;

        var question = Word(TextDefines.TEXT_FILES_NEEDED, "The game cannot start without these files: {0}. Read them once more?");
        var box = Show(question, mNeeded, Messagebox.Buttons.OKCancel);
        box.SetButtonCaption(Messagebox.Buttons.OK, Word(TextDefines.TEXT_OK, "OK"));
        box.SetButtonCaption(Messagebox.Buttons.Cancel, Word(TextDefines.TEXT_CANCEL, "Cancel"));
        box.HandleResult += (result, _) =>
        {
            mKnown.Clear();
            mNeeded.Clear();
            if (result == Messagebox.Result.OK) readAgain();
            else Application.Instance.Quit();
        };
    }

    private Messagebox Show(string message, List<string> files, Messagebox.Buttons buttons)
    {
        var box = MessageboxManager.Instance.Show(string.Format(message, string.Join(", ", files)), buttons);
        mUntold.Clear();
        return box;
    }

    private static bool HasWindows => AssetBundleManager.Instance.Retrieve(AssetBundleNames.GUI) is { } gui && !gui.IsFailed();

    /// <summary>The texts themselves may be what is missing.</summary>
    private static string Word(uint text, string withoutTexts) => TextDataManager.Instance.GetData(text, false) ?? withoutTexts;
}
