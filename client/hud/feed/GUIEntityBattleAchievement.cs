namespace Vorrelund;

/// <summary>Banners for the first kill of a battle and for kill streaks, one after the other.</summary>
public class GUIEntityBattleAchievement : GUIEntity
{
    private const uint TextFirstBlood = 18006, TextUnstoppable = 18011;
    private const float Inteval = 0.05f;

    /// <summary>The effect's pictures are played once, and their second half again. Meanwhile the text opens from its middle.</summary>
    private const int Pictures = 20, MaxFrame = 30, TextAppears = 2, TextOpensFor = 6;

    /// <summary>The text for each of Defines.BroadcastRequiredKills.</summary>
    private static readonly uint[] AchievementTextList = [18007, 18008, 18009, 18010];

    private readonly Queue<string> mContentQueue = [];
    private Texture[] mFrames = [];
    private float mTimeDelta;
    private int mCurrentFrame;

    public override void Initialise()
    {
        Open("BattleAchievement");
        mWindow.Active = false;
        mFrames = [.. Enumerable.Range(0, Pictures).Select(i => Utility.GetAsset<Texture>(AssetBundleNames.GUI, $"VL_UI_Effect_Achievement_{i}"))];
    }

    public void HandleFirstBlood(Unit unit) => Show(Utility.GetText(TextFirstBlood, Utility.GetEscapedName(unit)));

    public void HandleUnitAchieveKills(Unit unit, ushort kills)
    {
        string name = Utility.GetEscapedName(unit);
        if (kills > Defines.AlwaysBroadcastRequiredKills) Show(Utility.GetText(TextUnstoppable, name));
        else if (Array.IndexOf(Defines.BroadcastRequiredKills, kills) is >= 0 and var streak)
            Show(Utility.GetText(AchievementTextList[streak], name, kills));
    }

    public void Show(string content) => mContentQueue.Enqueue(content);

    public override void Update(float deltaTime)
    {
        if (!mWindow.Active)
        {
            if (mContentQueue.TryDequeue(out var content)) Display(content);
            return;
        }
        mTimeDelta += deltaTime;
        if (mTimeDelta <= Inteval) return;
        mTimeDelta = 0;
        if (mCurrentFrame + 1 < MaxFrame) EnterFrame(mCurrentFrame + 1);
        else mWindow.Active = false;
    }

    private void Display(string content)
    {
        mWindow.Get<Text>("Content").Content = content;
        EnterFrame(0);
        mWindow.Active = true;
    }

    private void EnterFrame(int frame)
    {
        mCurrentFrame = frame;
        mWindow.Get<Image>("Effect").Sprite = mFrames[frame < Pictures ? frame : frame - (MaxFrame - Pictures)];
        var text = mWindow.Get<Text>("Content");
        text.Enabled = frame > TextAppears;
        if (text.Enabled) text.Node.Scale = new Vector3(Math.Min(1, (frame - TextAppears) / (float)TextOpensFor), 1, 1);
    }
}
