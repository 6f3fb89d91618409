using static Vorrelund.Tests.BattleWire;
using static Vorrelund.Tests.FightWire;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>A fight in the whole game, with all its models, effects, sounds and windows.</summary>
public sealed class FightTests : IDisposable
{
    private const uint Me = 500, Mate = 501, Enemy = 502;

    private readonly Game mGame = Game.Start(new Main());

    public FightTests()
    {
        mGame.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        var battle = Scene.World.Add(new Gallery.SurvivalExhibit { People = 6, At = new Vector3(0, 0, 200) });
        battle.Open();
        mGame.Until(() => battle.Ready);
    }

    private static Battle Battle => Utility.GetBattle()!;

    public void Dispose() => mGame.Dispose();

    private void Hear(params byte[][] packets)
    {
        foreach (var packet in packets)
        {
            var reader = new NetReader(packet);
            Battle.HandleMessages(reader);
            Assert.True(reader.AtEnd, $"{reader.Message} was not read to its end");
            mGame.Frames(2);
        }
    }

    private static int Showing(string effect) => Scene.World.All<Drawable>()
        .Select(part => part.Node.Name == effect ? part.Node : part.Node.Parent!).Distinct().Count(node => node.Name == effect && node.ActiveInScene);

    private static bool HasSilhouette(uint unit)
        => Battle.GetUnit(unit)!.GetVisual().GetEntity().GetEntity()!.All<Mesh>().Any(mesh => mesh.Silhouette != null);

    [Fact]
    public void AllOfItIsReadAndShownAndLeavesNothingBehind()
    {
        Hear(WholeFight(Battle, Me, Enemy, 0));
        Assert.Equal((50, true), (Battle.GetUnit(Enemy)!.GetHealth(), Battle.GetLocalUnit()!.IsDead()));
        Assert.Equal((false, true, false), (HasSilhouette(Me), HasSilhouette(Mate), HasSilhouette(Enemy)));
        Assert.Equal((2, 1), (Showing(EffectNames.Explosion), Showing(EffectNames.Fire)));
        Assert.True(Showing(EffectNames.Smoke) > 1);

        mGame.Frames(300, 0.1f);
        Assert.DoesNotContain(Battle.GetEffects().GetRoot().Children, effect => effect.Active);
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void AChaseIsReadAndLeavesNothingBehind()
    {
        Hear(WholeChase(Battle, Me, Enemy, 0));
        Assert.Equal((70, false), (Battle.GetUnit(Enemy)!.GetHealth(), Battle.GetLocalUnit()!.IsMounted()));
        Assert.Equal((0, 0), (Battle.GetVehicles().Count, Battle.GetCreatures().Count));

        mGame.Frames(300, 0.1f);
        Assert.DoesNotContain(Battle.GetEffects().GetRoot().Children, effect => effect.Active);
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void ARammedDoorFliesAheadOfTheCar()
    {
        const uint Car = 1;
        var door = Battle.GetDoorways().Values.First().GetDoors()[0].GetObstacle();
        var leaf = Scene.World.All<ObstacleMarker>().Single(marker => marker.id == door.GetID()).Node;
        var (start, rotation) = (leaf.Position, leaf.Rotation);
        Hear(Packet(NetMessage.MSG_VEHICLE_SPAWN, Car, Car, false, start.X, 0f, start.Z, rotation.W, rotation.X, rotation.Y, rotation.Z, 20f));
        Hear(Packet(NetMessage.MSG_VEHICLE_HIT_OBSTACLE, Car, door.GetID(), new byte[12], 5000f));
        mGame.Frames(120);
        Assert.InRange(Vector3.Dot(leaf.Position - start, Vector3.Transform(Vector3.UnitZ, rotation)), 2, 30);
    }

    [Fact]
    public void HisOwnGameAsksForWhatFollowsFromHisLoot()
    {
        using var server = new TestServer(mGame);
        ServerProxyManager.Instance.Offline = false;
        ServerProxyManager.Instance.ConnectToBattleTcpServer("127.0.0.1", server.Port);
        server.Accept();
        Assert.Equal(Packet(NetMessage.MSG_LOADING_PROGRESS, 1f), server.ReceivePacket());      // he has loaded
        PlayerSettingManager.SetConfig(PlayerSettingManager.AutoLoot, false);
        Hear(Packet(NetMessage.MSG_UNIT_RESPAWN, Me, Status(0), new byte[6]),
            Spawn(1, Part(1, Brake), Part(2, Suppressor), Gun(3, Wayfarer, 0), Part(4, RedDot), Ammo(5, 9)));

        // One place at the muzzle: only the first that fits is asked for.
        Hear(Pick(Me, 1, 0, Storage, 0, 0), Pick(Me, 1, 1, Storage, 0, 0), Pick(Me, 1, 2, Weapon, 0, 1, false), Pick(Me, 1, 3, Storage, 0, 0));
        mGame.Frames(60);
        Hear(Pick(Me, 1, 4, Storage, 0, 0));
        Assert.Equal(Packet(NetMessage.MSG_MOVE_ITEM, Storage, (ushort)0, (ushort)0, Attachment, (ushort)1, (ushort)0, 1u), server.ReceivePacket());
        Assert.Equal(Packet(NetMessage.MSG_MOVE_ITEM, Storage, (ushort)0, (ushort)2, Attachment, (ushort)1, (ushort)2, 1u), server.ReceivePacket());
        Assert.Equal(Packet(NetMessage.MSG_RELOAD), server.ReceivePacket());
    }

    [Fact]
    public void AHiddenEnemyIsGivenAwayByHisFlashAndHisBulletsFlyWithoutGarbage()
    {
        Hear(Packet(NetMessage.MSG_UNIT_RESPAWN, Me, Status(0), new byte[6]), Packet(NetMessage.MSG_UNIT_RESPAWN, Enemy, Status(-15), new byte[6]));
        Hear(Spawn(1, Gun(11, Wayfarer)), Pick(Enemy, 1, 0, Weapon, 0, 0, false));
        mGame.Frames(60);
        Hear(Shot(Enemy, 31, -15, 5));
        Assert.False(Battle.GetUnit(Enemy)!.IsVisible());
        Assert.Equal(1, Scene.World.Search(EffectNames.MuzzleFlash)!.OpacityInScene);
        Assert.Equal((1, 1), (Showing(BulletVisual.BulletModel), Showing(BulletVisual.BulletTrailerModel)));

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 20; i++) Battle.Update(0.001f);
        Assert.Equal((0, true), (GC.GetAllocatedBytesForCurrentThread() - before, Battle.GetBullet(31)!.IsAlive()));
    }
}
