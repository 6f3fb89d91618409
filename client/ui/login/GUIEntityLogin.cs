using System.Globalization;

namespace Vorrelund;

/// <summary>What the login windows of all editions share: the request to the login server, and what the player hears about it.</summary>
public abstract class GUIEntityLogin : GUIEntity
{
    private const uint TextEntering = 10241, TextArgumentsMissing = 10130, TextNoLoginServer = 10129, TextLoginServerFailed = 10102;
    private const uint TextVersion = 900004;
    private const uint TextLoginRefused = 10103, TextWorldServerFailed = 10104, TextWorldRefused = 10105, TextTryAgain = 900014;

    /// <summary>The running figure; null in editions with a login button.</summary>
    private FrameAnimator? mRunner;

    /// <summary>Opens the template below all other windows.</summary>
    private protected void OpenScreen(string template)
    {
        Open(template);
        mWindow.Index = 0;
        if (!Settings.Instance.Language.IsChinese())
            mWindow.Get<Image>("Logo").Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, "VL_UI_Common_Logo_en");
        mWindow.SetText("Version", Utility.GetText(TextVersion, $"1.{Defines.VERSION_SERVER}.{Defines.VERSION_CLIENT}"));
    }

    /// <summary>
    /// Opens the template of an edition that logs in by itself, with a running figure that shows the wait. Returns the status text.
    /// </summary>
    private protected Text OpenWaiting(string template)
    {
        OpenScreen(template);
        mRunner = FrameAnimator.AddRunner(mWindow.Get("Panel"));
        ShowWaiting(true, "");
        return mWindow.Get<Text>("Panel/Text");
    }

    /// <summary>Shows the running figure while a login is under way; after that only the text, which says what went wrong.</summary>
    private protected void ShowWaiting(bool waiting, string text)
    {
        if (mRunner == null) return;
        mRunner.SetPlaying(waiting);
        mWindow.SetText("Panel/Title", waiting ? Utility.GetText(TextEntering) : "");
        mWindow.SetText("Panel/Text", text);
    }

    /// <summary>Starts the login of players who come with launch arguments. Called once the window is open, and for another try.</summary>
    public virtual void Begin() { }

    // ---------- the launch arguments of a channel

    private protected static string Server => Environment.Instance.GetArgument("serverId") is { Length: > 0 } server ? server : "1";

    /// <summary>The values of these arguments; null if one is missing, without which the player cannot log in.</summary>
    private protected string[]? Arguments(params string[] keys)
    {
        var values = keys.Select(Environment.Instance.GetArgument).ToArray();
        int missing = Array.IndexOf(values, "");
        if (missing < 0) return values;
        Log.Warning($"The launch arguments hold no \"{keys[missing]}\".");
        ShowWaiting(false, Utility.GetText(TextArgumentsMissing));
        return null;
    }

    private protected void HandleInvalidArguments() => ShowEnd(Utility.GetText(TextArgumentsMissing), Messagebox.Buttons.OK);

    // ---------- the request

    /// <summary>The server's number is only remembered: everybody logs in at the first one of the list.</summary>
    public static void RequestLogin(string serverId, string name, string channel, string[] tags, string identified,
        string openKey = "", string pid = "",
        string isBlueVip = "0", string isBlueYearVip = "0", string blueVipLevel = "0", string isSuperBlueVip = "0",
        string isYellowVip = "0", string isYellowYearVip = "0", string yellowVipLevel = "0", string isSuperYellowVip = "0",
        string time = "", string token = "")
    {
        var window = GUISystem.Instance.GetEntity<GUIEntityLogin>();
        if (!ushort.TryParse(serverId, NumberStyles.None, CultureInfo.InvariantCulture, out ushort lastServer)
            || ServerDataManager.Instance.GetLoginServer() is not var (ip, port))
        {
            window?.HandleLoginServerInvalid();
            return;
        }

        var cached = LocalPlayer.Instance.GetCachedInfo();
        cached.mLastLoginServer = lastServer;
        cached.mLastLoginAccount = name;
        cached.mLastLoginAccountChannel = channel;
        cached.mLastLoginAccountTags = tags;

        if (!ServerProxyManager.Instance.ConnectToLoginServer(ip, port))
        {
            window?.HandleLoginServerConnectFailed(ip, port);
            return;
        }
        var request = new NetPacket(NetMessage.MSG_ACCOUNT_AUTH).Push(Defines.VERSION_SERVER);
        string[] fields =
        [
            name, channel, .. tags, identified, openKey, pid,
            isBlueVip, isBlueYearVip, blueVipLevel, isSuperBlueVip, isYellowVip, isYellowYearVip, yellowVipLevel, isSuperYellowVip,
            time, token,
        ];
        foreach (var field in fields) request.Push(field);
        ServerProxyManager.Instance.GetLoginServerProxy()!.Send(request);
    }

    // ---------- how it went

    public virtual void HandleLoginServerInvalid() => Show(Utility.GetText(TextNoLoginServer));
    public virtual void HandleLoginServerConnectFailed(string ip, int port) => Show(Utility.GetText(TextLoginServerFailed, $"{ip}, {port}"));
    public virtual void HandleLoginSuccess() { }

    /// <summary>Some refusals say for how many seconds they hold.</summary>
    public virtual void HandleLoginFailed(NetErrorCode res, NetReader br)
    {
        uint forSomeTime = res switch
        {
            NetErrorCode.ERR_ACCOUNT_AUTH_ANTI_ADDICTION => 15086,
            NetErrorCode.ERR_ACCOUNT_AUTH_ACCOUNT_BANNED => 15188,
            _ => TextDefines.TEXT_NONE,
        };
        if (forSomeTime == TextDefines.TEXT_NONE) Show(Utility.GetText(TextLoginRefused, res));
        else ShowEnd(Utility.GetText(forSomeTime, Utility.GetTimeString(br.Int64())), Messagebox.Buttons.OK);
    }

    public virtual void HandleWorldServerConnectFailed(string ip, int port) => Show(Utility.GetText(TextWorldServerFailed, $"{ip}, {port}"));
    public virtual void HandleWorldLoginSuccess() { }
    public virtual void HandleWorldLoginFailed(NetErrorCode res) => Show(Utility.GetText(TextWorldRefused, res));

    /// <summary>Editions that log in by themselves have no button for another try, so the box offers it.</summary>
    private protected void Show(string message)
    {
        var box = ShowEnd(message, mRunner == null ? Messagebox.Buttons.OK : Messagebox.Buttons.OKCancel);
        if (mRunner == null) return;
        box.SetButtonCaption(Messagebox.Buttons.OK, Utility.GetText(TextTryAgain));
        box.HandleResult += (result, _) =>
        {
            if (result != Messagebox.Result.OK) return;
            ShowWaiting(true, "");
            Begin();
        };
    }

    private Messagebox ShowEnd(string message, Messagebox.Buttons buttons)
    {
        ShowWaiting(false, "");
        var box = MessageboxManager.Instance.Show(message, buttons);
        box.HandleResult += (_, _) => ShowWaiting(false, message);
        return box;
    }
}
