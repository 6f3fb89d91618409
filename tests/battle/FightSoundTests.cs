using Vorrelund.Forge;
using Vorrelund.Gallery;

namespace Vorrelund.Tests;

/// What a fight sounds like at the sound device. The recordings stay beside the tests' program, to be listened to.
public class FightSoundTests
{
    [Theory]
    [InlineData(8, -24, -6)]
    [InlineData(50, -18, -3)]
    public void AFightIsLoudButNeverCutOff(uint people, float quietest, float loudest)
    {
        using var game = Game.Start();
        Open(game, new FightExhibit { People = people });
        var ear = new Ear(game);
        ear.Listen(6);
        var recording = new Track(ear.Left.Count / (float)Track.Rate, wide: true);
        ear.Left.CopyTo(recording.Left);
        ear.Right.CopyTo(recording.Right);
        File.WriteAllBytes(Path.Combine(AppContext.BaseDirectory, $"fight-of-{people}.wav"), SoundFile.Wav(recording));

        float[] levels = [.. ear.Left.Concat(ear.Right).Select(MathF.Abs)];
        Assert.InRange(levels.Max(), 0.3f, 0.995f);
        Assert.InRange(levels.Count(level => level > 0.9f) / (float)levels.Length, 0, 0.005f);
        Assert.InRange(Loudness.Of(recording.Left, recording.Right), quietest, loudest);
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void OwnShotsAreLouderThanNearOnesAndThoseThanFarOnes()
    {
        using var game = Game.Start();
        var units = Open(game, new GamepadExhibit()).GetUnits();
        var (own, enemy) = (units[0], units[2]);
        enemy.SwitchWeapon(false, GamepadExhibit.Give(enemy, enemy.GetInventory().GetWeaponSlot(0), 1000, ItemType.IT_GUN, 7).GetID());

        var (mine, near, far) = (Shot(own, 0), Shot(enemy, 15), Shot(enemy, 55));
        Assert.InRange(mine - near, 3, 6);
        Assert.InRange(near - far, 2, 10);

        float Shot(Unit unit, float distance)
        {
            unit.SetPosition(own.GetPosition() + new Vector3(distance, 0, 0), true);
            game.Frames(240);
            var ear = new Ear(game);
            unit.HandleFire();
            ear.Listen(1);
            return Loudness.Of([.. ear.Left], [.. ear.Right]);
        }
    }

    private static Battle Open(Game game, BattleExhibit exhibit)
    {
        Scene.World.Add(new Main());
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        Scene.World.Add(exhibit).Open();
        game.Until(() => exhibit.Ready);
        return Utility.GetBattle()!;
    }
}
