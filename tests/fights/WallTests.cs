using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>The server lets nobody through a wall, and sends no honest player back.</summary>
public sealed class WallTests : IDisposable
{
    private readonly Drill mDrill = new();

    public void Dispose() => mDrill.Dispose();

    private Match Match => mDrill.Match;
    private int Corrections => mDrill.Guest.Heard.GetValueOrDefault(NetMessage.MSG_UNIT_CHEAT_FIX);

    /// <summary>A place just outside a house, far from its doors, and the direction into it.</summary>
    private (Vector2 Outside, Vector2 Inwards) FindWall() => Match.AtServer(battle => (
        from room in battle.Map.Scene.Rooms
        let inside = (room.Placement.Position + Vector3.Transform(new Vector3(room.Numbers.AsSpan(^3)), room.Placement.Rotation)).Ground
        from side in Enumerable.Range(0, 4)
        let outwards = Flat.Direction(room.Placement.Yaw + side * 90)
        let hit = battle.Field.Cast(inside + outwards * 12, -outwards, 12)
        where hit != null
        let wall = hit.Value.Point.Ground
        where battle.Field.GetRoom(wall + outwards) == null && battle.Field.GetRoom(wall - outwards * 2) != null
            && battle.Field.IsFree(wall - outwards, wall - outwards * 3)
            && battle.Field.Doorways.Values.All(door => door.Position.To(wall) > 6)
        select (wall + outwards, -outwards)).First());

    /// <summary>Claims to be in a place, as a changed game would.</summary>
    private void Claim(Vector2 position)
    {
        mDrill.Guest.Do(me => me.GetUnit()!.SetPosition(Match.Truth.Map.OnGround(position), true));
        mDrill.Guest.Do(me => me.StopMove());
        Match.Wait(0.03f);
    }

    [Theory]
    [InlineData(3f)]
    [InlineData(0.2f)]
    public void WhoStepsThroughAWallIsSentBack(float step)
    {
        var (outside, inwards) = FindWall();
        mDrill.MovePlayer(outside);
        int corrections = Corrections;
        for (float way = step; way <= 3; way += step)
        {
            Claim(outside + inwards * way);
            Assert.InRange(Vector2.Dot(mDrill.Player.Ground - outside, inwards), -0.1f, 1);
        }
        Match.Wait(1);
        Assert.True(Corrections > corrections);
        Assert.InRange(Vector2.Dot(mDrill.Guest.Unit.GetPosition().Ground - outside, inwards), -0.1f, 1);
    }

    [Fact]
    public void WhoWasNotHeardMayHaveGoneRoundToTheDoor()
    {
        var (outside, inwards) = FindWall();
        mDrill.MovePlayer(outside);
        int corrections = Corrections;
        Match.Order("lose 100");
        Match.Wait(4);
        Claim(outside + inwards * 3);
        Match.Wait(1);
        Assert.Equal(corrections, Corrections);
        Assert.InRange(mDrill.Player.Ground.To(outside + inwards * 3), 0, 0.1f);
    }

    /// <summary>The player runs from loot to loot through the houses of a town. Over so bad a line the server may know his place late.</summary>
    [Fact]
    public void WhoGoesRoundCornersAndThroughDoorsIsNeverSentBack()
    {
        var loots = Match.Truth.Loots.All;
        var town = loots.MaxBy(loot => loots.Count(other => other.Position.To(loot.Position) < 40))!.Position;
        Match.AtServer(battle => battle.Bots.Where(bot => bot.Ground.To(town) < 150).ToList().ForEach(battle.DamageSystem.Eliminate));
        mDrill.MovePlayer(town);
        int corrections = Corrections;
        foreach (var order in (string[])["delay 0.3", "jitter 0.3", "lose 80"]) Match.Order(order);
        Match.IsGuarded = false;

        Match.Script = mDrill.Guest.Autopilot();
        Match.Wait(90);
        Assert.Equal(corrections, Corrections);
        Assert.True(mDrill.Player.Score.Travelled > 200 && mDrill.Guest.Heard[NetMessage.MSG_OPEN_DOOR] > 3);
    }
}
