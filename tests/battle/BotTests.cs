using Vorrelund.Navigation;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

public sealed class BotTests : IDisposable
{
    private const uint Number = 900, Body = 600;
    private const float StandsAt = 5;

    private readonly SmallBattle mBattle = new([1]);

    /// <summary>Ground in the shape of an L: he has to go round its inner corner at (20, 20).</summary>
    public BotTests()
    {
        var ground = new Graph(1);
        Vector2[] waypoints = [new(0, 0), new(20, 0), new(20, 20), new(0, 20), new(0, 40), new(20, 40), new(60, 20), new(60, 40)];
        ground.Setup(waypoints, [0, 3, 2, 0, 2, 1, 3, 4, 5, 3, 5, 2, 2, 5, 7, 2, 7, 6]);
        mBattle.Battle.GetNavigation().AddGraph(ground);
        Spawn();
        Unit.Load();
    }

    private void Spawn() => mBattle.Hear(
        Packet(NetMessage.MSG_BOT_SPAWN, Body, 1u, 0u, 1u, new byte[28], (ushort)2, Status(StandsAt, StandsAt), new byte[8], Number, 4400001u, 7u, 1u,
            (ushort)2));

    public void Dispose() => mBattle.Dispose();

    private static byte[] Status(float x, float z) => BattleWire.Status(x, z);
    private Bot Bot => mBattle.Battle.GetBot(Number)!;
    private Unit Unit => mBattle.Battle.GetUnit(Body)!;
    private Vector2 Position => MathHelper.Vector3To2(Unit.GetPosition());

    private void SendTo(float x, float z) => mBattle.Hear(Packet(NetMessage.MSG_BOT_PATH, Number, Status(Position.X, Position.Y), x, 0f, z));

    [Fact]
    public void ABotWalksByItselfBetweenTwoMessages()
    {
        Assert.Equal((Unit, 2, (Nameplate)2), (Bot.GetUnit(), Unit.GetTeam(), Bot.GetNameplate()));
        Assert.Equal(Utility.GetText(4400001), Bot.GetName());

        SendTo(55, 30);
        var way = new List<Vector2>();
        for (int i = 0; i < 600 && !Bot.IsPathFinished(); i++)
        {
            mBattle.Frames(1);
            way.Add(Position);
        }
        Assert.InRange(Vector2.Distance(Position, new Vector2(55, 30)), 0, 1);
        Assert.DoesNotContain(way, position => position.X > 20 && position.Y < 20);
        mBattle.Frames(30);
        Assert.False(Unit.IsMoving());
    }

    [Fact]
    public void ABotThatIsSentAgainIsNotThereTwice()
    {
        GUISystem.Instance.AddEntity<GUIEntityNameBoard>().Setup(mBattle.Battle);
        var first = Unit;
        Spawn();
        Assert.Equal((2, 1), (mBattle.Units.Count, mBattle.Battle.GetBots().Count));
        Assert.NotSame(first, Unit);
        Assert.Equal(2, Scene.Canvas.Children.Count(node => node.Name == "NameBoard"));
    }

    [Fact]
    public void ItsServerMayChangeItsWayAtAnyTime()
    {
        SendTo(55, 30);
        mBattle.Frames(10);
        Assert.True(Unit.IsMoving());

        // An unknown bot stands in the list, too.
        mBattle.Hear(Packet(NetMessage.MSG_BOTS_STATUS, (ushort)2, 1u, Status(0, 0), 1, Number, Status(12, 12), 9));
        Assert.Equal((new Vector2(12, 12), true), (Position, Bot.IsPathFinished()));
        Assert.False(Unit.IsMoving());
        mBattle.Hear(Packet(NetMessage.MSG_BOTS_STATUS, (ushort)1, Number, Status(12, 12), -1));
        Assert.True(Bot.IsPathFinished());
        mBattle.Frames(10);

        // It looks at the player's unit, which stands to the south west.
        mBattle.Hear(Packet(NetMessage.MSG_BOT_TARGET, Number, mBattle.Units[0].GetID()));
        mBattle.Hear(Packet(NetMessage.MSG_BOT_TELEPORT, Number, Status(30, 30)));
        Assert.Equal(new Vector2(30, 30), Position);
        mBattle.Frames(1);
        Assert.Equal(90, Unit.GetFaceDirection());
        mBattle.Hear(Packet(NetMessage.MSG_BOT_TARGET, Number, mBattle.Units[0].GetID()));
        mBattle.Frames(1);
        Assert.InRange(Unit.GetFaceDirection(), -180, -90);
    }
}
