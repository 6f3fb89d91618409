using Vorrelund.Forge;
using Vorrelund.Gallery;

namespace Vorrelund.Tests;

/// <summary>What a fight sounds like at the sound device. The recordings stay beside the tests' program, to be listened to.</summary>
public class FightSoundTests
{
    [Fact]
    public void AFightOfAllIsLoudButNeverCutOff()
    {
        using var game = Game.Start();
        Open(game, new FightExhibit { People = 50 });
        var ear = new Ear(game);
        ear.Listen(6);
        var recording = new Track(ear.Left.Count / (float)Track.Rate, wide: true);
        ear.Left.CopyTo(recording.Left);
        ear.Right.CopyTo(recording.Right);
        File.WriteAllBytes(Path.Combine(AppContext.BaseDirectory, "fight-of-50.wav"), SoundFile.Wav(recording));

        Assert.InRange(SoundMeter.TruePeak(ear), -6, -0.5f);
        Assert.InRange(SoundMeter.Loudness(ear), -18, -10);
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void OwnShotsAreLouderThanNearOnesAndThoseThanFarOnes()
    {
        using var game = Game.Start();
        var units = Open(game, new GamepadExhibit()).GetUnits();
        var (own, enemy) = (units[0], units[2]);
        enemy.SwitchWeapon(false, GamepadExhibit.Give(enemy, enemy.GetInventory().GetWeaponSlot(0), 1000, ItemType.IT_GUN, 7).GetID());

        var mine = Shot(own, 0);
        var near = Shot(enemy, 15);
        var far = Shot(enemy, 55);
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

    [Fact]
    public void AutomaticFireKeepsItsRhythm()
    {
        using var game = Game.Start();
        var own = Open(game, new GamepadExhibit()).GetUnits()[0];
        var gun = (ItemGun)GamepadExhibit.Give(own, own.GetInventory().GetWeaponSlot(0), 1000, ItemType.IT_GUN, 3);
        own.SwitchWeapon(false, gun.GetID());
        game.Frames(200);

        var shots = new Dictionary<SoundPlayer, double>();
        var shot = Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, gun.GetData().mFireSound);
        own.Operate();
        for (int frame = 0; frame < 30; frame++)
        {
            game.Frames(1);
            foreach (var player in Scene.World.All<SoundPlayer>())
                if (player.Clip == shot && player.Playing) shots.TryAdd(player, Game.Time + player.Delay);
        }
        double[] times = [.. shots.Values];
        Assert.InRange(times.Length, 4, 15);
        Assert.All(times.Zip(times.Skip(1)), pair => Assert.Equal(gun.GetStats().mFireRecoveryTime, pair.Second - pair.First, 0.001));
    }

    [Fact]
    public void TheOwnWoundIsHeardAboveAllOthers()
    {
        using var game = Game.Start();
        var battle = Open(game, new GamepadExhibit());
        var (own, mate, enemy) = (battle.GetUnits()[0], battle.GetUnits()[1], battle.GetUnits()[2]);
        var wound = Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, "VL_Sound_Hit_Body");
        float toOwn = Hit(enemy, own), toEnemy = Hit(own, enemy), toMate = Hit(enemy, mate);
        Assert.True(toOwn > toEnemy && toEnemy > 1.5f * toMate && toMate > 0, $"{toOwn}, {toEnemy}, {toMate}");

        // All pellets of a shotgun at once.
        float Hit(Unit attacker, Unit victim)
        {
            game.Frames(30);
            for (int i = 0; i < 7; i++) battle.HandleMessages(new NetReader(FightWire.BulletHit(attacker.GetID(), victim.GetID(), 90, 1)));
            return Assert.Single(Scene.World.All<SoundPlayer>(), player => player.Clip == wound && player.Playing).Volume;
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
