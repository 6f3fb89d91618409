using static Vorrelund.Tests.BattleWire;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// From the hall into a battle and back, as its server leads the player.
public sealed class BattleLinkTests : IDisposable
{
    private const uint Me = 70000;

    private readonly Game mGame = Game.Start(new Main());
    private readonly TestServer mServer;

    /// The player is in the hall, and his world has sent him to a battle.
    public BattleLinkTests()
    {
        (Settings.Instance.Edition, Settings.Instance.Language) = (Publisher.PUB_MB_DEFAULT, Language.English);
        mGame.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        mServer = new TestServer(mGame);
        ServerProxyManager.Instance.Offline = true;
        ServerProxyManager.Instance.ConnectToWorldServer("", 0);
        LocalPlayer.Instance.SetDUID(new DUID(3, Me));
        Hear(Welcome, Account, Wire.Player, Wire.Loaded);
        ServerProxyManager.Instance.Offline = false;
        mGame.Until(() => Stage is StageHall { } hall && hall.GetState() == StageHall.State.Processing);
        LocalPlayer.Instance.SetBattleID(77);
        LocalPlayer.Instance.GetBattleServerInfo().mAddress = "127.0.0.1";
        Assert.True(ServerProxyManager.Instance.ConnectToBattleTcpServer("127.0.0.1", mServer.Port));
        mServer.Accept();
    }

    public void Dispose()
    {
        mServer.Dispose();
        mGame.Dispose();
    }

    private static Stage? Stage => StageManager.Instance.GetCurrentStage();
    private static StageBattle? Fight => Stage as StageBattle;

    private static void Hear(params byte[][] frames)
    {
        foreach (var frame in frames) ServerProxyManager.Instance.GetWorldServerProxy()!.Receive(frame);
        ServerProxyManager.Instance.Update(0);
    }

    private static (uint, uint, string)[] Both => [(Mine, Me, "Marlow"), (Other, 70001, "Wren")];

    [Fact]
    public void ABattleFromTheFirstFrameToTheLast()
    {
        mServer.Send(Joined(), Roster(Both));
        Assert.Equal(Frame(38, 1f), mServer.ReceiveFrame(NetMessage.MSG_LOADING_PROGRESS));
        mGame.Until(() => Fight!.GetState() == StageBattle.State.Processing);
        var battle = Fight!.GetBattle();
        Assert.Equal(Battle.State.PREPARED, battle.GetState());
        Assert.Equal(Mine, battle.GetLocalUnit()!.GetID());
        Assert.Equal("Wren", battle.GetUnit(Other)!.GetCombatant()!.GetName());
        Assert.Equal(new Vector3(2, 0, 0), battle.GetUnit(Other)!.GetPosition());
        Assert.Empty(Log.Problems);
    }
}
