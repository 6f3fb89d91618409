namespace Vorrelund;

/// <summary>
/// The show around a chest: it trembles and springs open, the server is asked what is in it, and its answer jumps out.
/// Whoever leaves before the server is asked keeps the chest.
/// </summary>
public abstract class ChestOpeningScreen(string template) : GUIEntity, GUIEntity.IModal, GUIEntitySystemBar.IScreen
{
    private const uint TextAboutValue = 15027;
    private const float SoundTime = 1.35f, RequestTime = 1.6f, RevealTime = 0.8f, FadeTime = 0.01f;
    private const float AttributeHeight = 74, AttributeFrame = 144;

    /// <summary>Degrees per second.</summary>
    private const float RaySpeed = 14;

    private static readonly Color sRangeColor = new(198, 199, 198), sPlainLight = new(255, 214, 140);

    private readonly ChestOpen mScene = new();
    private Node mAttributeGroup = null!, mRays = null!;
    private uint? mChestID;

    protected Node mLootGroup = null!;

    private static Depot Depot => LocalPlayer.Instance.GetDepot();

    public static void RequestOpenChest(uint id) => Send(new NetPacket(NetMessage.MSG_CHEST_OPEN).Push(id));

    public override void Initialise()
    {
        mScene.Setup();
        Open(template);
        mLootGroup = mWindow.Get("Loot");
        mRays = mWindow.Get("Loot/Rays");
        mAttributeGroup = mWindow.Get("AttributeGroup");
        AddButton("ButtonBack", HandleButtonBackClicked);
        TooltipTrigger.AddText(mAttributeGroup.Get("Info"), Utility.GetText(TextAboutValue));
        mAttributeGroup.SetText("ValueTitle", Utility.GetText(TextDefines.TEXT_VALUE) + Utility.GetText(TextDefines.TEXT_COLON));
    }

    public override void Destroy()
    {
        mScene.Destroy();
        base.Destroy();
    }

    public override void Update(float deltaTime)
    {
        mScene.Update();
        mRays.LocalRotation *= Quaternion.FromAngles(0, 0, -RaySpeed * deltaTime);
    }

    /// <summary>The answer for a chest that was opened before this one is not shown.</summary>
    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is ChestOpened opened && IsOpening(opened.Chest)) HandleChestOpen(opened.Reward, opened.Goods);
    }

    public bool IsOpening(Chest chest) => chest.GetInstance().mID == mChestID;

    public void Open(Chest chest)
    {
        if (ChestDataManager.Instance.GetData(chest.GetInstance().mKind) is not { } data) return;
        uint id = chest.GetInstance().mID;
        mChestID = id;
        ShowChest(data);
        mScene.Play(data);
        After(SoundTime, () => Utility.PlaySound("VL_Sound_Chest_Open"));
        After(RequestTime, () => RequestOpenChest(id));
    }

    protected abstract void ShowChest(ChestData chest);
    protected abstract void HandleChestOpen(Reward reward, uint[] receives);
    protected abstract void HandleButtonBackClicked();

    /// <summary>The depot's copy of a skin that came out of the chest. Null for other rewards, and if the server has not told of it.</summary>
    protected static Skin? FindSkin(Reward reward, uint[] receives)
        => reward.mType == (int)RewardType.RT_SKIN && receives.Length > 0 ? Depot.GetSkin(receives[0]) : null;

    /// <summary>
    /// Shows the loot, whose icon is in place already. It springs from one point of the screen to another, in the light of its quality.
    /// </summary>
    protected void Reveal(Reward reward, Skin? skin, Vector2 from, Vector2 to)
    {
        mLootGroup.SetText("LootName", Utility.GetRewardCountedName(reward));
        var (hasQuality, quality) = Utility.GetRewardQuality(reward);
        mRays.Get<Image>().Color = hasQuality ? Utility.GetQualityColor(quality) : sPlainLight;
        if (skin != null) HandleGotSkin(skin);

        new TweenRunner(mWindow).StartTween(new EaseTween(0, 1, FadeTime, value => mLootGroup.Opacity = value));
        new TweenRunner(mWindow).StartTween(new EaseTween(0, 1, RevealTime, value =>
        {
            mLootGroup.Scale = new Vector3(value);
            mLootGroup.Offset = from + (to - from) * value;
        }) { ease = Ease.EaseOutElastic });
    }

    private void After(float seconds, Action action) => new TweenRunner(mWindow).StartTween(EaseTween.Wait(seconds, action));

    // ---------- a skin

    private void HandleGotSkin(Skin skin)
    {
        mLootGroup.Get("New").Active = IsSkinNew(skin);
        mLootGroup.Get("WealthUp").Active = IsSkinWealthUp(skin);
        SetAttributePanel(skin);
    }

    private static bool IsSkinNew(Skin skin) => !GetOtherCopies(skin).Any();
    private static bool IsSkinWealthUp(Skin skin) => GetOtherCopies(skin).All(other => other.GetValue() < skin.GetValue());
    private static IEnumerable<Skin> GetOtherCopies(Skin skin) => Depot.GetSkinsByKind(skin.GetInstance().mStats.mKind).Where(other => other != skin);

    private void SetAttributePanel(Skin skin)
    {
        var attributes = RolledAttribute.Of(skin);
        (mAttributeGroup.Active, mAttributeGroup.Height) = (true, attributes.Count * AttributeHeight + AttributeFrame);
        foreach (var (line, attribute) in attributes.Index()) ShowAttribute(line, attribute);

        Utility.GetSkinValue(skin.GetInstance().mStats, out float value, out float min, out float max);
        mAttributeGroup.Get<Text>("ValueTitle").Color = Utility.GetSkinAttributeDataColor(value, min, max);
        mAttributeGroup.SetText("ValueTitle/Value", RolledAttribute.GetValueText(skin));
    }

    private void ShowAttribute(int line, RolledAttribute attribute)
    {
        var range = attribute.Range is var (min, max) ? $" ({attribute.Format(min)}-{attribute.Format(max)})" : "";
        var title = mAttributeGroup.Get($"AttributeTitle{line}");
        title.Active = true;
        title.SetText("", Utility.GetColoredText(attribute.Color, attribute.Name + Utility.GetText(TextDefines.TEXT_COLON)));
        title.SetText($"AttributeData{line}", attribute.ValueText + Utility.GetColoredText(sRangeColor, range));
    }
}
