using System.Globalization;

namespace Vorrelund;

/// What the login windows of all editions share: the way to the login server, and what the player hears about it.
public abstract class GUIEntityLogin : GUIEntity
{
    /// The server's number is only remembered: everybody logs in at the first one of the list.
    public static void RequestLogin(string serverId, string name, string channel, string[] tags)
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

        if (!ServerProxyManager.Instance.ConnectToLoginServer(ip, port)) window?.HandleLoginServerConnectFailed(ip, port);
    }

    public virtual void HandleLoginServerInvalid() => Show(Utility.GetText(10129));
    public virtual void HandleLoginServerConnectFailed(string ip, int port) => Show(Utility.GetText(10102, $"{ip}, {port}"));

    private protected static void Show(string message) => MessageboxManager.Instance.Show(message, Messagebox.Buttons.None);
}
