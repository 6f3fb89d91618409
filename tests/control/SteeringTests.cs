using System.Globalization;
using System.Net;
using System.Net.Sockets;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>The player walks, and his battle's server hears of it.</summary>
public sealed class SteeringTests : ControlTests<Gallery.SurvivalExhibit>
{
    private const ushort Move = (ushort)NetMessage.MSG_MOVE, Stop = (ushort)NetMessage.MSG_MOVE_STOP;

    /// <summary>The player's way leads past doors.</summary>
    public SteeringTests(InBattle<Gallery.SurvivalExhibit> battle) : base(battle)
        => PlayerSettingManager.SetConfig(PlayerSettingManager.AutoOpenDoor, false);

    private static byte[] Status(float yaw)
        => Packet(NetMessage.MSG_NULL, Unit.GetPosition().X, Unit.GetPosition().Y, Unit.GetPosition().Z, yaw, 10f)[4..];

    /// <summary>Tells which frame named which direction.</summary>
    private static string Directions(List<(int Number, byte[] Packet)> heard)
    {
        Assert.All(heard, told => Assert.Equal((28, Move), (told.Packet.Length, BitConverter.ToUInt16(told.Packet, 2))));
        return string.Join(", ", heard.Select(told
            => string.Create(CultureInfo.InvariantCulture, $"{told.Number}: {BitConverter.ToSingle(told.Packet, 4):0.#}")));
    }

    [Theory]
    [InlineData(30, "3: 45", "0: 66.6, 3: 131.4, 6: 135")]
    [InlineData(60, "7: 45", "0: 55.8, 7: 131.4, 14: 135")]
    [InlineData(144, "15: 45", "0: 49.5, 15: 117, 30: 135")]
    public void TheServerHearsOfAHeldATurningAndAReleasedStick(int rate, string held, string turning)
    {
        var finger = Input.Touch(Widget("CompassMove/Compass").ScreenPosition);
        Assert.Empty(Play(1, 1f / rate));

        // From north he turns to where the picture's upper edge is, 648 degrees a second.
        finger.Position += new Vector2(0, 50);
        float first = 648f / rate;
        var (number, begin) = Assert.Single(Play(1, 1f / rate));
        Assert.Equal(Packet(Move, first, Status(first)), begin);
        Assert.Equal(held, Directions(Play(rate, 1f / rate).ConvertAll(told => (told.Number + 1, told.Packet))));

        finger.Position += new Vector2(50, -50);
        Assert.Equal(turning, Directions(Play(rate, 1f / rate)));

        finger.Lift();
        var (_, end) = Assert.Single(Play(1, 1f / rate));
        Assert.Equal(Packet(Stop, Status(135)), end);
        Assert.Empty(Play(rate, 1f / rate));
    }

    [Fact]
    public void KeysSteerInTheFrameInWhichTheyAreStruckAndRestWhileSomebodyTypes()
    {
        Input.Press(Key.D, frames: 3);
        var heard = Play(5);
        Assert.Equal([(0, Move), (3, Stop)], heard.Select(told => (told.Number, BitConverter.ToUInt16(told.Packet, 2))));

        // Somebody begins to write while he walks, and the letters steer nobody.
        var field = new Node("Field", Scene.Canvas).Add(new TextField());
        Input.Press(Key.D, frames: 5);
        Play(2);
        field.Focused = true;
        Assert.Equal(Stop, BitConverter.ToUInt16(Assert.Single(Play(1)).Packet, 2));
        Assert.Empty(Play(1));
        field.Node.Destroy();
    }

    /// <summary>A thumb would first turn him.</summary>
    [Fact]
    public void AShortTapMovesWhoStandsTheWayTheKeyPoints()
    {
        foreach (var (key, yaw) in new[] { (Key.W, 45), (Key.S, -135), (Key.D, 135), (Key.A, -45) })
        {
            Input.Press(key, frames: 6);
            Assert.Equal($"0: {yaw}", Directions(Play(6)));
            Assert.Equal("121", Hear(5));
        }
    }

    [Fact]
    public void HeRunsOnUntilTheFingerThatStopsHimTakesTheStick()
    {
        Play(1);
        Input.Click(Widget("AutoMove"));
        Assert.Equal(Packet(Move, Unit.GetFaceDirection(), Status(Unit.GetFaceDirection())), Assert.Single(Play(30)).Packet);
        Assert.False(Widget("CompassMove").Active);

        var finger = Input.Touch(Widget("AutoMoveNotice").ScreenPosition);
        Assert.Equal(Stop, BitConverter.ToUInt16(Assert.Single(Play(2)).Packet, 2));
        finger.Position += new Vector2(0, 30);
        Assert.Equal(Move, BitConverter.ToUInt16(Assert.Single(Play(1)).Packet, 2));
        finger.Lift();
        Assert.Equal(Stop, BitConverter.ToUInt16(Assert.Single(Play(2)).Packet, 2));
    }

    [Fact]
    public void AClickAnywhereOnTheStopButtonOnlyStopsTheRun()
    {
        Input.Click(Widget("AutoMove"));
        Play(5);
        var corner = Widget("AutoMoveNotice/Button").Bounds.Max;
        Input.Mouse.Position = new Vector2(corner.X - 1, corner.Y - 1);
        Input.Press(Key.MouseLeft, frames: 5);
        Assert.Equal("121", Hear(10));
    }

    [Fact]
    public void AHeldKeyTakesTheStickAgainAfterItWasHidden()
    {
        Input.Press(Key.D, frames: 10);
        Play(3);
        Gamepad.HandleSniperBegin();
        Gamepad.HandleSniperEnd();
        Play(3);
        Assert.True(Unit.IsMoving());
        Play(6);
    }

    [Fact]
    public void ARespawnEndsAutoRunAndAHeldKeyWalksAnew()
    {
        Input.Click(Widget("AutoMove"));
        Play(5);
        Respawn();
        Assert.Equal("121", Hear(5));
        Assert.Equal(GamepadState.State.Normal, Gamepad.GetState());

        Input.Press(Key.D, frames: 60);
        Play(50);
        Respawn();
        Assert.Equal("121 120 121", Hear(20));

        static void Respawn() => Say(NetMessage.MSG_UNIT_RESPAWN, Unit.GetID(), Status(0), new byte[6]);
    }

    /// <summary>However long the frames are, he stays in the middle of the picture.</summary>
    [Fact]
    public void TheCameraFollowsWithoutATremor()
    {
        Play(120);
        var camera = Utility.GetLocalController()!.GetCameraController()!.GetCamera();
        Input.Press(Key.D, frames: 60);
        Play(30);
        foreach (var seconds in new[] { 0.004f, 0.03f, 0.016f, 0.1f, 0.008f, 0.05f })
        {
            var before = Unit.GetPosition();
            mGame.Frames(1, seconds);
            Assert.NotEqual(before, Unit.GetPosition());
            Assert.True(Vector2.Distance(Scene.Canvas.Size / 2, camera.ToScreen(Unit.GetVisual().GetPosition())) < 0.05f);
        }
        Play(30);
    }

    [Fact]
    public void TheServerHearsTenTimesASecondWhereHeIs()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        server.Client.ReceiveTimeout = 5000;
        LocalPlayer.Instance.SetBattleID(77);
        LocalPlayer.Instance.GetBattleServerInfo().mUdpToken = 0xA1B2C3D4;
        ServerProxyManager.Instance.ConnectToBattleUdpServer("127.0.0.1", ((IPEndPoint)server.Client.LocalEndPoint!).Port);
        mGame.Frames(40, 1 / 20f);

        IPEndPoint? client = null;
        var expected = Packet(NetMessage.MSG_SYNC_STATUS, 77u, (ushort)1, Gallery.Sample.Me, 0xA1B2C3D4, Status(Unit.GetFaceDirection()));
        for (int i = 0; i < 20; i++)
        {
            var heard = server.Receive(ref client);
            Assert.Equal(expected[..18], heard[..18]);
            Assert.Equal(expected[30..], heard[30..]);      // between them his place: others may push him
        }
        Assert.Equal(0, server.Available);
    }
}
