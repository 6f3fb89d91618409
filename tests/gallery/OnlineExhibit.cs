using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>
/// A window of the lobby that can be clicked through: the game logs in at real servers in the same process, with a prepared account.
/// </summary>
public abstract class OnlineExhibit : Exhibit
{
    private const string Name = "Marlow";

    private DirectoryInfo? mFolder;
    private Servers? mServers;
    private bool mOpened;

    public sealed override bool InTheGame => true;
    public sealed override bool Ready => mOpened;

    protected virtual string Channel => Defines.CHANNEL_DEBUG;

    /// <summary>Whether the player is a member of the Pell platform: blue and yellow, for a year, level 3.</summary>
    protected virtual bool IsMember => false;

    /// <summary>
    /// Prepares the account at the servers, before the login. It is a beginner's with a full purse; new Goods(account).Give adds to it.
    /// </summary>
    private protected virtual void Prepare(Account account, WorldServer world) { }

    /// <summary>Called when the lobby stands, without the popups that greet a player.</summary>
    protected abstract void OpenWindow();

    /// <summary>What follows before the picture is taken, such as clicks and waiting for their answers. Yields seconds; 0 is one frame.</summary>
    protected virtual IEnumerable<float> Play() => [];

    /// <summary>Waits until a widget is there, clicks it, and leaves time for the server's answer.</summary>
    protected static IEnumerable<float> Click(string window, string path)
    {
        Node? Find() => GUISystem.Instance.GetLayer(GUISystem.LayerDefault).Find($"{window}/{path}");
        while (Find() is not { ActiveInScene: true }) yield return 0;
        Input.Click(Find()!);
        yield return 0.3f;
    }

    /// <summary>Waits until the server's answer has opened a window.</summary>
    protected static IEnumerable<float> Await<T>() where T : GUIEntity
    {
        while (GUISystem.Instance.GetEntity<T>() == null) yield return 0;
    }

    /// <summary>Somebody else who has an account, for lists of friends and ranks.</summary>
    private protected static Account AddPlayer(WorldServer world, string name, string channel = Defines.CHANNEL_DEBUG)
    {
        var account = world.Accounts.Enter(name, channel, world.Calendar.Now);
        Entrance.MakePlayer(account, name, world.Calendar);
        return account;
    }

    public sealed override void Open()
    {
        mFolder = Directory.CreateTempSubdirectory("Vorrelund-");
        mServers = new Servers(mFolder.FullName);
        mServers.Change(world =>
        {
            var account = AddPlayer(world, Name, Channel);
            (account.Gold, account.Player!.Money[(int)CurrencyType.CRT_SILVER]) = (1320, 48250);
            Prepare(account, world);
        });

        Settings.Instance.Server = (Listener.Host, mServers.Port);
        string member = IsMember ? "1" : "0", level = IsMember ? "3" : "0";
        GUIEntityLogin.RequestLogin("1", Name, Channel, ["", "", ""], identified: "0",
            isBlueVip: member, isBlueYearVip: member, blueVipLevel: level, isYellowVip: member, isYellowYearVip: member, yellowVipLevel: level);
        Node.Run(Enter());
    }

    private IEnumerable<float> Enter()
    {
        while (StageManager.Instance.GetCurrentStage() is not StageHall hall || hall.GetState() != StageHall.State.Processing) yield return 0;
        GUISystem.Instance.RemoveEntity<GUIEntity.IPopup>();
        GUISystem.Instance.RemoveEntity<GUIEntityNotice>();
        OpenWindow();
        foreach (float wait in Play()) yield return wait;
        mOpened = true;
    }

    protected sealed override void Update(float dt) => mServers?.Step();

    protected sealed override void OnStopped()
    {
        mServers?.Dispose();
        mFolder?.Delete(recursive: true);
        (mServers, mFolder) = (null, null);
    }
}
