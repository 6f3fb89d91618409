using System.Net;

namespace Vorrelund;

/// <summary>The login window of players whom a web portal or a launcher sends: their launch arguments say who they are.</summary>
public class GUIEntityLoginCmd : GUIEntityLogin
{
    /// <summary>The launcher's answer, which comes on another thread.</summary>
    private volatile string? mArguments;

    public override void Initialise() => OpenWaiting("LoginCmd");

    public override void Update(float deltaTime)
    {
        if (mArguments is not { } arguments) return;
        mArguments = null;
        PCCorviInitCallback(arguments);
    }

    public override void Begin()
    {
        if (Environment.Instance.GetArgument("channel") == "") ReadArguments();
        else RequestLogin();
    }

    /// <summary>Asks the launcher of the Corvi portal for the arguments.</summary>
    private void ReadArguments()
    {
        Defines.CHANNEL_CORVI_HEARTHPAD = true;
        if (!PCCorviSDK.InitSDK(Defines.APP_KEY_CORVI, Defines.UNION_ID_CORVI, arguments => mArguments = arguments)) HandleInvalidArguments();
    }

    private void PCCorviInitCallback(string arguments)
    {
        if (arguments != "") arguments += "&channel=" + Defines.CHANNEL_CORVI;
        Environment.Instance.SetArguments(arguments);
        if (Environment.Instance.GetNumArguments() == 0) HandleInvalidArguments();
        else RequestLogin();
    }

    // ---------- by channel

    private void RequestLogin()
    {
        var channel = Environment.Instance.GetArgument("channel");
        if (Utility.IsChannel(channel, Defines.CHANNEL_CORVI)) RequestLoginOfCorvi(channel);
        if (Utility.IsChannel(channel, Defines.CHANNEL_FENWY)) RequestLoginOfPortal(channel, Defines.CHANNEL_FENWY);
        if (Utility.IsChannel(channel, Defines.CHANNEL_YARL)) RequestLoginOfPortal(channel, Defines.CHANNEL_YARL);
    }

    private void RequestLoginOfCorvi(string channel)
    {
        if (Arguments("username", "time", "fcm", "uid", "token") is not [var encoded, var time, var fcm, var uid, var token]) return;
        var name = WebUtility.UrlDecode(encoded);
        if (Defines.CHANNEL_CORVI_HEARTHPAD) PCCorviSDK.SetCorviLogin(uid, name);
        else PCCorviSDK.InitSDK(Defines.APP_KEY_CORVI, Defines.UNION_ID_CORVI, _ => PCCorviSDK.SetCorviLogin(uid, name));

        string[] tags = [name, uid, Defines.CHANNEL_CORVI_HEARTHPAD ? "Hearthpad" : ""];
        RequestLogin(Server, Account(Defines.CHANNEL_CORVI, name), channel, tags, identified: fcm, time: time, token: token);
    }

    private void RequestLoginOfPortal(string channel, string portal)
    {
        if (Arguments("uid", "adult", "time", "tag_0", "tag_1", "tag_2", "sign") is not [var uid, var adult, var time, .. var tags, var sign]) return;
        RequestLogin(Server, Account(portal, WebUtility.UrlDecode(uid)), channel, [.. tags.Select(WebUtility.UrlDecode)!],
            identified: adult == "0" ? "0" : "2", time: time, token: sign);
    }

    private static string Account(string channel, string name) => string.Format(Defines.CHANNEL_ACCOUNT_FORMAT, channel, name);
}
