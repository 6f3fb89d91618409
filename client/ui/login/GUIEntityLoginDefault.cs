namespace Vorrelund;

/// <summary>The login window of players who come by themselves. Their device is their account; developers type a name.</summary>
public class GUIEntityLoginDefault : GUIEntityLogin
{
    private const uint TextHint = 10087, TextLogin = 10088, TextLoggingIn = 10132, TextAccountMissing = 10106;

    private TextField mEditor;
    private Button mButtonLogin;

    public override void Initialise()
    {
        OpenScreen("LoginDefault");

        mEditor = mWindow.Get<TextField>("Panel/InputField");
        mEditor.Limit = Defines.MAX_ACCOUNT_WSTR;
        mEditor.Node.Get<Text>("Placeholder").Content = Utility.GetText(TextHint);
        mEditor.Node.Active = mEditor.Focused = HasNames;
        mEditor.Submitted += _ => HandleButtonLoginClicked();

        mButtonLogin = mWindow.Get<Button>("Panel/ButtonLogin");
        Utility.AssembleStandardButton(mButtonLogin, Utility.GetText(TextLogin));
        mButtonLogin.Clicked += HandleButtonLoginClicked;
    }

    /// <summary>
    /// The button is locked during a login: another click would start it again, and the player would never hear that the server does not answer.
    /// </summary>
    public override void Update(float deltaTime)
    {
        bool asking = ServerProxyManager.Instance.IsLoggingIn();
        mButtonLogin.Usable = !asking;
        mButtonLogin.Node.Get<Text>("Text").Content = Utility.GetText(asking ? TextLoggingIn : TextLogin);
    }

    public void HandleButtonLoginClicked()
    {
        if (!mButtonLogin.Usable) return;
        var account = HasNames ? mEditor.Content.Trim() : LocalPlayer.deviceHash;
        if (account == "") Show(Utility.GetText(TextAccountMissing));
        else RequestLogin("1", account, Defines.CHANNEL_DEBUG, ["", "", ""], identified: "0", openKey: "openKey", pid: "pid");
    }

    private static bool HasNames => Defines.PUBLISHER == Publisher.PUB_MB_DEBUG;
}
