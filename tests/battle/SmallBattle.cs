using static Vorrelund.Tests.BattleWire;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>A running battle on bare ground, without a server: it hears what the test tells it.</summary>
internal sealed class SmallBattle : IDisposable
{
    private const ushort World = 3;

    private readonly Game mGame;
    private readonly Entry mEntry = new();
    public readonly Battle Battle;

    private class Entry : Component
    {
        public Battle? Battle;
        public byte[]? Message;

        protected override void Update(float dt)
        {
            if (Message != null) Battle?.HandleMessages(new NetReader(Message));
            Message = null;
            Battle?.Update(dt);
        }
    }

    /// <summary>One unit for each team given; the first is the player's own.</summary>
    public SmallBattle(ushort[] teams, BattleMode mode = BattleMode.BM_STANDARD, bool running = true)
    {
        mGame = Game.Start(mEntry);
        var tables = new Bundle("Data/database");
        foreach (var table in DesignTables.All.Prepend(TextDataManager.Instance)) table.Load(tables.Get<string>(table.Asset));
        LocalPlayer.Instance.SetDUID(new DUID(World, Mine));
        CollideLayer.Establish();

        var info = new BattleInfo(new NetReader(Packet(NetMessage.MSG_NULL, (ushort)mode, 600f, Ember, new byte[30])));
        Battle = mEntry.Battle = mode switch
        {
            BattleMode.BM_DEATHMATCH => new BattleDeathmatch(1, info),
            BattleMode.BM_SURVIVAL_DUO => new BattleSurvival(1, info),
            _ => new BattleStandard(1, info),
        };
        var ids = teams.Select((_, index) => Mine + (uint)index).ToArray();
        Hear(Packet(NetMessage.MSG_PLAYERS_BATTLE_INFO,
        [
            0f, (ushort)0,
            (ushort)ids.Length, .. ids.Select((id, index) => BattleWire.Unit(id, teams[index], index * 10)),
            (ushort)ids.Length, .. ids.Select(id => BattleWire.Player(id, "Somebody", id)),
            (ushort)0, mode == BattleMode.BM_DEATHMATCH ? Body(20u, 5f) : [],
        ]));
        foreach (var player in Battle.GetPlayers()) player.SetLoadingProgress(1);
        foreach (var unit in Battle.GetUnits()) unit.Load();
        Units[0].SetSyncMode(Vorrelund.Unit.SyncMode.Local);
        if (running) Hear(Packet(NetMessage.MSG_BATTLE_BEGIN));
    }

    public IReadOnlyList<Unit> Units => Battle.GetUnits();

    public void Hear(byte[] packet) => Battle.HandleMessages(new NetReader(packet));

    /// <summary>Hears packets that must be read to their end: a byte that is left over was misunderstood.</summary>
    public void HearWhole(params byte[][] packets)
    {
        foreach (var packet in packets)
        {
            var reader = new NetReader(packet);
            Battle.HandleMessages(reader);
            if (!reader.AtEnd) throw new InvalidDataException($"{reader.Message} was not read to its end.");
        }
    }

    /// <summary>Hears a message in the next frame, after the physics have moved everybody: there the game listens to its servers.</summary>
    public void HearInTime(byte[] packet) => mEntry.Message = packet;

    public void Frames(int count, float seconds = 1 / 60f) => mGame.Frames(count, seconds);

    public void StandStill(float seconds) => mGame.StepCapped(seconds);

    /// <summary>A block of stone that reaches to the sky.</summary>
    public static void Wall(Vector3 center, Vector3 size)
        => new Node("Wall", Scene.World) { Position = center, Layer = CollideLayer.CL_OBSTACLE }.Add(Collider.Box(size));

    public void Dispose() => mGame.Dispose();
}
