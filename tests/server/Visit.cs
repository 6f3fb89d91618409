using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>The game itself at servers that run beside it: from the start to the click on the login button, and on from there.</summary>
internal sealed class Visit : IDisposable
{
    private readonly Func<Servers> mStartServers;
    private readonly bool mIsGuest;
    private readonly Game mGame;
    private Servers mServers;
    private int mMark;

    public Visit(string serversFolder, string playerFolder, TimeProvider? clock = null)
        : this(() => new Servers(serversFolder, clock), playerFolder) { }

    /// <summary>Starts a game at servers where others are too.</summary>
    public Visit(Servers servers, string playerFolder) : this(() => servers, playerFolder) => mIsGuest = true;

    private Visit(Func<Servers> startServers, string playerFolder)
    {
        mStartServers = startServers;
        mServers = mStartServers();
        mGame = Game.Start(new Main(), playerFolder);
        (Settings.Instance.Edition, Settings.Instance.Language) = (Publisher.PUB_MB_DEFAULT, Language.English);
        Login();
    }

    public Game Game => mGame;

    /// <summary>Called with each frame, but not while a battle loads.</summary>
    public Action Passed { private get; init; } = () => { };

    public void Login()
    {
        Settings.Instance.Server = ("127.0.0.1", mServers.Port);
        Until(() => GUISystem.Instance.GetEntity<GUIEntityLoginDefault>() != null);
        Input.Click(Scene.Canvas.Search("ButtonLogin")!);
    }

    public void Order(string line) => mServers.Order(line);

    /// <summary>Stops the servers and starts them again. All who are connected lose their link; the accounts stay.</summary>
    public void RestartServers()
    {
        mServers.Dispose();
        mServers = mStartServers();
    }

    /// <summary>
    /// Whether a game loads a battle, which takes real time. A stepped clock has to stand meanwhile, or on a slow machine the battle would begin
    /// without the player.
    /// </summary>
    public static bool IsLoadingBattle(Servers servers)
        => servers.Battles.Battles.Any(battle => battle.Players.Exists(player => !player.IsLoaded && !player.IsGone));

    public static bool IsLoaded
        => LocalPlayer.Instance.GetState() == PlayerState.PS_LOADED && DesignTables.All.All(table => table.IsLoaded());

    public void Until(Func<bool> reached) => mGame.Until(() =>
    {
        if (!IsLoadingBattle(mServers)) Passed();
        mServers.Step();
        return reached();
    });

    /// <summary>Waits for the hall, and closes the popups that greet the player.</summary>
    public void AwaitHall()
    {
        Until(() => Playing.IsInHall);
        GUISystem.Instance.RemoveEntity<GUIEntity.IPopup>();
    }

    /// <summary>One frame of this game alone.</summary>
    public void Frame(float seconds) => mGame.Frames(1, seconds);
    public IDisposable Enter() => mGame.Enter();

    public void ChooseName(string name)
    {
        Until(() => Scene.Canvas.Search("CreatePlayer") != null);
        var window = Scene.Canvas.Search("CreatePlayer")!;
        window.Get<TextField>("Panel/InputField").Content = name;
        Input.Click(window.Get("Panel/ButtonCreate"));
        Until(() => IsLoaded);
    }

    /// <summary>Sends a request, and returns when the game has heard all that the server has to say to it.</summary>
    public void Ask(NetPacket request)
    {
        var world = ServerProxyManager.Instance.GetWorldServerProxy()!;
        world.SetPingEnabled(false);
        world.Send(request);
        float longAgo = ++mMark * 1000;
        world.Send(new NetPacket(NetMessage.MSG_PING).Push((float)Game.Time - longAgo));
        Until(() => world.GetLatency() >= longAgo * 999);
    }

    public void Dispose()
    {
        mGame.Dispose();
        if (!mIsGuest) mServers.Dispose();
    }
}
