namespace Vorrelund;

/// The login window of players who come by themselves. Their device is their account; developers type a name.
public class GUIEntityLoginDefault : GUIEntityLogin
{
    private TextField mEditor;
    private Text mCaption;

    public override void Initialise()
    {
        OpenScreen("LoginDefault");

        mEditor = mWindow.Get<TextField>("Panel/InputField");
        mEditor.Limit = Defines.MAX_ACCOUNT_WSTR;
        mEditor.Node.Get<Text>("Placeholder").Content = Utility.GetText(10087);
        mEditor.Node.Active = HasNames;
        mEditor.Submitted += _ => HandleButtonLoginClicked();

        var login = mWindow.Get<Button>("Panel/ButtonLogin");
        Utility.AssembleStandardButton(login, Utility.GetText(10088));
        login.Clicked += HandleButtonLoginClicked;
        mCaption = login.Node.Get<Text>("Text");
    }

    /// A slow server is no reason to press the button again.
    public override void Update(float deltaTime) => mCaption.Content = Utility.GetText(ServerProxyManager.Instance.IsLoggingIn() ? 10132u : 10088);

    public void HandleButtonLoginClicked()
    {
        var account = HasNames ? mEditor.Content.Trim() : LocalPlayer.deviceHash;
        if (account == "") Show(Utility.GetText(10106));
        else RequestLogin("1", account, Defines.CHANNEL_DEBUG, ["", "", ""], identified: "0", openKey: "openKey", pid: "pid");
    }

    private static bool HasNames => Defines.PUBLISHER == Publisher.PUB_MB_DEBUG;
}
