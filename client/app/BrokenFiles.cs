namespace Vorrelund;

/// Files of the game that are missing or damaged. The player hears of all of them in one box.
public class BrokenFiles
{
    public static BrokenFiles Instance => Game.Current.Single<BrokenFiles>();

    private readonly HashSet<string> mKnown = [];
    private readonly List<string> mUntold = [];

    public void Add(string file, string reason)
    {
        if (!mKnown.Add(file)) return;
        Log.Error(reason);
        mUntold.Add(file);
    }

    /// The game goes on without them. False if it has no windows to go on with: then the loading screen says it.
    public bool Tell()
    {
        if (mUntold.Count == 0) return true;
        var message = Message(TextDefines.TEXT_FILES_BROKEN, "Files of the game are missing or damaged: {0}. Please install it again.");
        if (!HasWindows)
        {
            GUISystem.Instance.GetEntity<GUIEntityLoading>()?.SetText(message);
            return false;
        }
        mUntold.Clear();
        MessageboxManager.Instance.Show(message, Messagebox.Buttons.OK);
        return true;
    }

    /// The game cannot go on without them: the player has them read once more, or leaves.
    public void Ask(Action readAgain)
    {
        if (mUntold.Count == 0) return;
        if (!HasWindows)
        {
            Tell();
            return;
        }
        var message = Message(TextDefines.TEXT_FILES_NEEDED, "The game cannot start without these files: {0}. OK reads them once more, Cancel leaves the game.");
        mUntold.Clear();
        MessageboxManager.Instance.Show(message, Messagebox.Buttons.OKCancel).HandleResult += (result, _) =>
        {
            mKnown.Clear();
            if (result == Messagebox.Result.OK) readAgain();
            else Application.Instance.Quit();
        };
    }

    private static bool HasWindows => AssetBundleManager.Instance.Retrieve(AssetBundleNames.GUI) is { } gui && !gui.IsFailed();

    /// The texts themselves may be what is missing.
    private string Message(uint text, string withoutTexts)
        => string.Format(TextDataManager.Instance.GetData(text, false) ?? withoutTexts, string.Join(", ", mUntold));
}
