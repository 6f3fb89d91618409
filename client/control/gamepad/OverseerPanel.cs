namespace Vorrelund;

/// <summary>
/// The button with which one oversees the map in survival battles. It counts down how long that lasts, and then how long one has to wait.
/// Both are only shown: the unit says when they end.
/// </summary>
public class OverseerPanel : GamepadPanel
{
    private const string AvailableSprite = "VL_UI_GamePad_Overseer";
    private const string CancelSprite = "VL_UI_GamePad_Overseer_Cancel", DisabledSprite = "VL_UI_GamePad_Overseer_Disabled";
    private const float mCheckFrequency = 0.2f;

    private readonly Unit mUnit;
    private readonly Image mStateIcon;
    private readonly Text mText, mCountDown;

    /// <summary>The text that counts down now; null if none does.</summary>
    private Text? mCounting;
    private float mRemainTime, mCheckDelta;

    public OverseerPanel(LocalController controller) : base("Observer")
    {
        mUnit = controller.GetUnit()!;
        mStateIcon = mWindow.Get<Image>("StateIcon");
        mText = mWindow.Get<Text>("Text");
        mCountDown = Utility.GetTemplate(AssetBundleNames.GUI, "OverseeCountDown", mWindow.Parent).Get<Text>();
        mWindow.Get<Button>().Clicked += () =>
        {
            if (!controller.StopOversee()) controller.Oversee();
        };
        OverseerCoolDown();
        SetActive(true);
    }

    public override void SetActive(bool active) => base.SetActive(active && mUnit.GetBattle() is BattleSurvival);

    public override void Destroy()
    {
        base.Destroy();
        mCountDown.Node.Destroy();
    }

    public void OverseerStart()
    {
        Count(mCountDown, Defines.OVERSEE_TIME);
        mStateIcon.Sprite = GetSprite(CancelSprite);
    }

    public void OverseerOver() => Count(mText, Defines.OVERSEE_CD);

    /// <summary>Called when the wait is over.</summary>
    public void OverseerCoolDown()
    {
        Count(null, 0);
        RefreshAvailableState();
    }

    public void Update(float deltaTime)
    {
        if (mCounting != null)
        {
            ShowTime(mRemainTime - deltaTime);
            return;
        }
        mCheckDelta += deltaTime;
        if (mCheckDelta > mCheckFrequency) RefreshAvailableState();
    }

    private void Count(Text? text, float seconds)
    {
        mCounting = text;
        mCountDown.Node.Active = text == mCountDown;
        mText.Node.Active = text == mText;
        mStateIcon.Enabled = text != mText;
        ShowTime(seconds);
    }

    private void ShowTime(float seconds)
    {
        mRemainTime = MathF.Max(0, seconds);
        mCounting?.Content = MathF.Ceiling(mRemainTime).ToText("N0");
    }

    private void RefreshAvailableState()
    {
        mCheckDelta = 0;
        mStateIcon.Sprite = GetSprite(mUnit.IsOverseeBlocked() ? DisabledSprite : AvailableSprite);
    }
}
