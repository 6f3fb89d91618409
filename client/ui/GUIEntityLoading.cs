namespace Vorrelund;

/// <summary>Covers the screen while a stage loads. It stands in the resources, because it opens before any other bundle is there.</summary>
public class GUIEntityLoading : GUIEntity
{
    private const uint TextLoading = 10084, TextRichest = 10277;

    private Image mLogo, mCricling;
    private Text mText, mTime, mPublisher, mNotice;
    private Node mTooltip, mTopWealthGroup;
    private Deadline mCountdown;

    public override void Initialise()
    {
        mWindow = Bundle.Resources.Get<Node>("Loading").Copy(GUISystem.Instance.GetLayer(GUISystem.LayerForeground));

        mLogo = mWindow.Get<Image>(Settings.Instance.Language.IsChinese() ? "Logo" : "Logo_en");
        mLogo.Node.Active = true;
        mCricling = mWindow.Get<Image>("Circling");
        mCricling.Node.Add(new Circling());

        mText = mWindow.Get<Text>("Text");
        mText.Content = TextDataManager.Instance.GetData(TextLoading, revealKind: false) ?? "";
        mTime = mWindow.Get<Text>("Time");
        mPublisher = mWindow.Get<Text>("Publisher");
        mNotice = mWindow.Get<Text>("Notice");
        mTime.Enabled = mPublisher.Enabled = mNotice.Enabled = false;

        mTooltip = mWindow.Get("Tooltip");
        mTooltip.Active = false;
        var roll = mTooltip.Get<Button>("ButtonRoll");
        roll.Node.Add(new ButtonSoundHandler());
        roll.Clicked += RerollTooltip;

        mTopWealthGroup = mWindow.Get("TopWealth");
        mTopWealthGroup.Active = false;
    }

    public override void Update(float deltaTime)
    {
        if (mTime.Enabled) mTime.Content = mCountdown.SecondsLeft.ToText();
    }

    /// <summary>Fades out: the painted camp turns into the real one behind it.</summary>
    public override void Destroy()
    {
        mWindow.TakesPointer = false;
        new TweenRunner(mWindow).StartTween(new EaseTween(1, 0, 0.5f, value => mWindow.Opacity = value, mWindow.Destroy));
    }

    public void SetBackground(Texture background) => mWindow.Get<Image>().Sprite = background;
    public void ShowLogo(bool show) => mLogo.Node.Active = show;
    public void SetCirclingColor(Color color) => mCricling.Color = color;
    public void SetText(string text) => mText.Content = text;
    public void ShowPublisher(bool show) => mPublisher.Enabled = show;
    public void ShowNotice(bool show) => mNotice.Enabled = show;

    public void ShowCountdown(float time)
    {
        mTime.Enabled = true;
        mCountdown = new Deadline(time);
    }

    public void ShowTooltip(bool show)
    {
        mTooltip.Active = show;
        if (show) RerollTooltip();
    }

    public void RerollTooltip()
        => mTooltip.Get<Text>("Text").Content
            = Utility.GetText((uint)Game.Random.Next((int)TextDefines.TEXT_TIP_BEGIN, (int)TextDefines.TEXT_TIP_END + 1));

    public void ShowTopWealth(Nameplate plate, string name)
    {
        mTopWealthGroup.Active = true;
        var title = mTopWealthGroup.Get<Text>("Title");
        title.Content = Utility.GetText(TextRichest);
        var picture = mTopWealthGroup.Get<Image>("Nameplate");
        picture.Enabled = plate != Nameplate.NP_DEFAULT;
        if (picture.Enabled) picture.Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, $"VL_UI_Nameplate_{(int)plate}");
        else title.Node.Y -= 15;
        picture.Node.Get<Text>("Name").Content = Text.Escape(name);
    }
}
