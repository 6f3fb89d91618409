namespace Vorrelund;

/// How long the player has played today, and why that is limited. Who has not told his name yet can do that here.
public class GUIEntityAntiAddiction : GUIEntity
{
    private Text mTime;

    private static AccountInfo Account => LocalPlayer.Instance.GetAccountInfo();
    private static bool IsUnknown => Account.mIdentified == 1;

    public override void Initialise()
    {
        Open("AntiAddiction");
        mTime = mWindow.Get<Text>("Panel/Time");
        mWindow.Get<Text>("Panel/Title").Content = Utility.GetText(IsUnknown ? 15098u : 15099);
        mWindow.Get<Text>("Panel/Title0").Content = Utility.GetText(IsUnknown ? 10279u : 15100);
        mWindow.Get<Text>("Panel/Rule").Content = Utility.GetText(15097);

        var buttonOK = mWindow.Get<Button>("Panel/ButtonOK");
        Utility.AssembleStandardButton(buttonOK, Utility.GetText(IsUnknown ? 10280 : TextDefines.TEXT_OK));
        buttonOK.Clicked += HandleButtonOKClicked;
        var buttonCancel = mWindow.Get<Button>("Panel/ButtonCancel");
        Utility.AssembleStandardButton(buttonCancel, Utility.GetText(TextDefines.TEXT_CANCEL));
        buttonCancel.Clicked += HandleButtonCancelClicked;
        Refresh();
    }

    public void Refresh()
    {
        long played = Account.mOnlineTime + Math.Max(0, Utility.GetServerTime() - Account.mLastLoginTime);
        mTime.Content = Utility.GetText(15096, Utility.GetTimeString(played), Utility.GetTimeString(Account.mOfflineTime));
    }

    public override void Update(float deltaTime) => Refresh();

    public void HandleButtonOKClicked()
    {
        if (IsUnknown)
        {
            if (RegistrationPage is { } page) Environment.Instance.OpenWindow(page);
            MessageboxManager.Instance.Show(Utility.GetText(15091), Messagebox.Buttons.OK);
        }
        GUISystem.Instance.RemoveEntity(this);
    }

    public void HandleButtonCancelClicked() => GUISystem.Instance.RemoveEntity(this);

    /// Null for channels that have none.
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
