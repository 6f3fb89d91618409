using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

public class UnitMovementTests
{
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void ItRunsAsFastAsItsTableSaysAndSlidesAlongAWall(int rate)
    {
        using var battle = new SmallBattle([1]);
        var unit = battle.Units[0];
        SmallBattle.Wall(new Vector3(0, 5, 21), new Vector3(100, 20, 2));

        unit.Move(0);
        battle.Frames(rate, 1f / rate);
        Assert.Equal(unit.GetSpeed(), unit.GetPosition().Z, 0.01f);
        Assert.Equal(unit.GetPosition().Z, unit.GetCombatant()!.GetBattleScore().mTraveled, 0.01f);

        unit.Move(45);
        battle.Frames(2 * rate, 1f / rate);
        Assert.Equal(20 - unit.GetData().mRadius, unit.GetPosition().Z, 0.01f);
        var before = unit.GetPosition();
        battle.Frames(rate, 1f / rate);
        Assert.Equal(unit.GetSpeed() * MathF.Sqrt(0.5f), unit.GetPosition().X - before.X, 0.01f);

        unit.StopMove();
        before = unit.GetPosition();
        battle.Frames(rate, 1f / rate);
        Assert.Equal(before, unit.GetPosition());
    }

    [Fact]
    public void WhoIsStoppedByTheServerStandsWhereHisBodyStands()
    {
        using var battle = new SmallBattle([1, 2]);
        var unit = battle.Units[1];
        unit.Move(0);
        battle.Frames(10);
        battle.HearInTime(Packet(NetMessage.MSG_MOVE_STOP, unit.GetID(), new byte[1]));
        battle.Frames(1);
        Assert.False(unit.IsMoving());
        Assert.Equal(unit.GetUnitSceneObj()!.Position, unit.GetPosition());
    }

    [Fact]
    public void WhoStillLoadsStaysWhereHeIs()
    {
        using var battle = new SmallBattle([1, 2]);
        ((Player)battle.Units[1].GetCombatant()!).SetLoadingProgress(0.99f);
        foreach (var unit in battle.Units) unit.Move(0);
        battle.Frames(30);
        Assert.True(battle.Units[0].GetPosition().Z > 3);
        Assert.Equal(0, battle.Units[1].GetPosition().Z);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void APushEndsAtTheSamePlaceAtEveryFrameRate(int rate)
    {
        using var battle = new SmallBattle([1]);
        battle.Units[0].ApplyExtraImpulse(new Vector3(0, 0, 30), 0.1f);
        battle.Frames(rate / 2, 1f / rate);
        Assert.Equal(3, battle.Units[0].GetPosition().Z, 0.01f);
    }

    [Fact]
    public void TheStatusRecordByteByByte()
    {
        using var battle = new SmallBattle([1, 2]);
        var (mine, other) = (battle.Units[0], battle.Units[1]);
        byte[] status = [0, 0, 0x20, 0x41, 0, 0, 0, 0, 0, 0, 0xA0, 0xC0, 0, 0, 0xB4, 0x42, 0, 0, 0xC0, 0x3F];      // 10, 0, -5; 90 degrees; 1.5

        other.ReadStatus(Reader(status), false);
        Assert.Equal((new Vector3(10, 0, -5), 90, 1.5f), (other.GetPosition(), other.GetFaceDirection(), other.GetAimDistance()));
        Assert.True(Vector3.Distance(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, other.GetRotation())) < 1e-6f);
        var packet = new NetPacket(NetMessage.MSG_SYNC_STATUS);
        other.WriteStatus(packet);
        Assert.Equal(status, packet.Base[4..packet.Size]);

        // The player's own unit only follows if it must.
        var reader = Reader([.. status, 7]);
        mine.ReadStatus(reader, false);
        Assert.Equal(default, mine.GetPosition());
        Assert.True(reader.Flag());
        mine.ReadStatus(Reader(status), true);
        Assert.Equal(new Vector3(10, 0, -5), mine.GetPosition());
        Assert.Equal(0, mine.GetCombatant()!.GetBattleScore().mTraveled);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void AStatusWithAWrongNumberIsReadButNotApplied(int field)
    {
        using var battle = new SmallBattle([1, 2]);
        foreach (float wrong in new[] { float.NaN, float.PositiveInfinity, float.NegativeInfinity })
        {
            object[] fields = [1f, 2f, 3f, 4f, 5f, new byte[] { 1 }];
            fields[field] = wrong;
            var reader = new NetReader(Packet(NetMessage.MSG_NULL, fields));
            battle.Units[1].ReadStatus(reader, true);
            Assert.True(reader.Flag());
            Assert.Equal(new Vector3(10, 0, 0), battle.Units[1].GetPosition());
        }
    }

    private static NetReader Reader(byte[] body) => new(Packet(NetMessage.MSG_NULL, body));
}
