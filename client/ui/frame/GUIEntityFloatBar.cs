namespace Vorrelund;

/// <summary>Shortcuts on the left of the hall. Players see only those that they can use.</summary>
public class GUIEntityFloatBar : GUIEntity, GUIEntitySystemBar.IFrame
{
    private const uint TextGroup = 10136, TextSignIn = 15070, TextPlayTime = 15101;
    private const float First = 35, Step = 95;
    private const int BlinkFrames = 18;

    private readonly List<Node> mItems = [];
    private Node mButtonSign = null!;
    private FrameAnimator mSignEffect = null!;

    public override void Initialise()
    {
        Open("FloatBar");
        bool isChinese = Settings.Instance.Language == Language.ChineseSimplified;
        bool canSign = LocalPlayer.Instance.GetSignStatus() != RewardStatus.RTS_UNRECEIVABLE;
        AddItem("ButtonPellGroup", TextGroup, isChinese && GetGroupKey() != null, HandleButtonPellGroupClicked);
        mButtonSign = AddItem("ButtonSign", TextSignIn, isChinese && canSign, HandleButtonSignClicked);
        AddItem("ButtonAntiAddiction", TextPlayTime, LocalPlayer.Instance.GetAccountInfo().mIdentified != 0, HandleButtonAntiAddictionClicked);

        mSignEffect = FrameAnimator.Add(mButtonSign, "VL_UI_Effect_Blink", BlinkFrames, 0.0667f, loop: true);
        RelocateItems();
        RefreshSign();
        ChangeWatcher.Add(mWindow, LocalPlayer.Instance.GetSignStatus, RefreshSign);
    }

    /// <summary>The sign-in button blinks while there is a reward to collect. After the last day it is hidden until the bar opens again.</summary>
    private void RefreshSign()
    {
        var status = LocalPlayer.Instance.GetSignStatus();
        mSignEffect.SetPlaying(status == RewardStatus.RTS_RECEIVABLE);
        if (status != RewardStatus.RTS_UNRECEIVABLE) return;
        mButtonSign.Active = false;
        RelocateItems();
    }

    public void RelocateItems()
    {
        float x = First;
        foreach (var item in mItems.Where(item => item.Active))
        {
            item.Offset = new Vector2(x, 0);
            x += Step;
        }
    }

    public void HandleButtonPellGroupClicked()
    {
        if (GetGroupKey() is { } key) Environment.Instance.OpenWindow(Environment.FillAddress(Defines.GROUP_URL_PELLGAME, key));
    }

    public void HandleButtonSignClicked() => GUISystem.Instance.OpenEntity<GUIEntitySignReward>();
    public void HandleButtonAntiAddictionClicked() => GUISystem.Instance.OpenEntity<GUIEntityAntiAddiction>();

    // No edition offers these at present: their buttons are hidden.
    public void HandleButtonEventClicked() => GUISystem.Instance.OpenEntity<GUIEntityEvent>();
    public void HandleButtonQuestClicked() => GUISystem.Instance.OpenEntity<GUIEntityQuest>();
    public void HandleButtonFirstRechargeClicked() => GUISystem.Instance.OpenEntity<GUIEntityFirstRecharge>();
    public void HandleButtonPellBlueVipClicked() => GUISystem.Instance.OpenEntity<GUIEntityPellBlueVip>();
    public void HandleButtonPellYellowVipClicked() => GUISystem.Instance.OpenEntity<GUIEntityPellYellowVip>();
    public void HandleButtonPellGameClicked() => GUISystem.Instance.OpenEntity<GUIEntityPellGame>();
    public void HandleButtonGiftPackClicked() => GUISystem.Instance.OpenEntity<GUIEntityGiftPack>();
    public void HandleButtonWeaponRentClicked() => GUISystem.Instance.OpenEntity<GUIEntityWeaponRent>();

    /// <summary>The key of the player group for the player's channel; null if it has none.</summary>
    private static string? GetGroupKey()
    {
        if (Utility.IsPellGamePublisher(Defines.PUBLISHER)) return "8WQMRTB";
        if (Defines.PUBLISHER != Publisher.PUB_MB_UNITED) return null;
        return LocalPlayer.Instance.GetCachedInfo().mLastLoginAccountChannel.ToLowerInvariant() switch
        {
            Defines.CHANNEL_CORVI => "3kvnP9c",
            Defines.CHANNEL_FENWY => "6hrwqLe",
            Defines.CHANNEL_YARL => "2xNm7pF",
            _ => null,
        };
    }

    private Node AddItem(string name, uint label, bool visible, Action clicked)
    {
        var item = AddButton(name, clicked, label).Node;
        item.Active = visible;
        mItems.Add(item);
        return item;
    }
}
