namespace Vorrelund;

/// <summary>How long the player has played today, and why that is limited. Players who have not given their real name yet can do so here.</summary>
public class GUIEntityAntiAddiction : GUIEntity
{
    private const uint TextRegistration = 15098, TextPlayTime = 15099, TextLimitedUntilRegistered = 10279, TextDailyLimit = 15100, TextRule = 15097;
    private const uint TextRegister = 10280, TextPlayedAndRested = 15096, TextAtNextLogin = 15091;

    private Text mTime;

    private static AccountInfo Account => LocalPlayer.Instance.GetAccountInfo();
    private static bool IsUnknown => Account.mIdentified == 1;

    public override void Initialise()
    {
        Open("AntiAddiction");
        mTime = mWindow.Get<Text>("Panel/Time");
        mWindow.SetText("Panel/Title", Utility.GetText(IsUnknown ? TextRegistration : TextPlayTime));
        mWindow.SetText("Panel/Title0", Utility.GetText(IsUnknown ? TextLimitedUntilRegistered : TextDailyLimit));
        mWindow.SetText("Panel/Rule", Utility.GetText(TextRule));

        var buttonOK = mWindow.Get<Button>("Panel/ButtonOK");
        Utility.AssembleStandardButton(buttonOK, Utility.GetText(IsUnknown ? TextRegister : TextDefines.TEXT_OK));
        buttonOK.Clicked += HandleButtonOKClicked;
        var buttonCancel = mWindow.Get<Button>("Panel/ButtonCancel");
        Utility.AssembleStandardButton(buttonCancel, Utility.GetText(TextDefines.TEXT_CANCEL));
        buttonCancel.Clicked += HandleButtonCancelClicked;
        Refresh();
    }

    public void Refresh()
    {
        long played = Account.mOnlineTime + Math.Max(0, Utility.GetServerTime() - Account.mLastLoginTime);
        mTime.Content = Utility.GetText(TextPlayedAndRested, Utility.GetTimeString(played), Utility.GetTimeString(Account.mOfflineTime));
    }

    public override void Update(float deltaTime) => Refresh();

    public void HandleButtonOKClicked()
    {
        if (IsUnknown)
        {
            if (RegistrationPage is { } page) Environment.Instance.OpenWindow(page);
            MessageboxManager.Instance.Show(Utility.GetText(TextAtNextLogin), Messagebox.Buttons.OK);
        }
        GUISystem.Instance.RemoveEntity(this);
    }

    public void HandleButtonCancelClicked() => GUISystem.Instance.RemoveEntity(this);

    /// <summary>Null for channels that have none.</summary>
    private static string? RegistrationPage
    {
        get
        {
            if (Utility.IsPellGamePublisher(Defines.PUBLISHER)) return Defines.ACCOUNT_IDENTIFIED_URL_PELLGAME;
            bool isCorvi = Defines.PUBLISHER == Publisher.PUB_MB_UNITED
                && Utility.IsChannel(LocalPlayer.Instance.GetCachedInfo().mLastLoginAccountChannel, Defines.CHANNEL_CORVI);
            return isCorvi ? Defines.ACCOUNT_IDENTIFIED_URL_CORVI : null;
        }
    }
}
