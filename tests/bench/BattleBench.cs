using Vorrelund.Tests;

namespace Vorrelund.Bench;

/// <summary>What a battle's server tells, and a frame of everybody in it, without a picture.</summary>
public class BattleBench : Benchmark
{
    private const int Units = 100, Messages = 1000;

    public override void Run()
    {
        using var battle = new SmallBattle([.. Enumerable.Range(1, Units).Select(team => (ushort)team)]);
        int round = 0;
        byte[][] moves = [.. Enumerable.Range(0, Messages).Select(i => Wire.Packet(
            NetMessage.MSG_MOVE, BattleWire.Mine + (uint)(i % Units), i * 7f, new byte[] { 1 }, BattleWire.Status(i % Units * 10 + i * 0.01f)))];
        Print($"{Messages} move messages to {Units} units", Median(() =>
        {
            foreach (var move in moves) battle.Hear(move);
        }, warmUp: 400), 1);
        var positions = Enumerable.Range(0, Units).ToDictionary(i => BattleWire.Mine + (uint)i, _ => Vector3.Zero);
        Print("a plain loop that reads them and keeps the places", Median(() =>
        {
            foreach (var move in moves)
            {
                var reader = new NetReader(move);
                uint unit = reader.U32();
                reader.Float();
                reader.Flag();
                positions[unit] = reader.Vector3();
            }
        }, warmUp: 400));

        var status = Enumerable.Range(0, Units).SelectMany(i => new object[] { BattleWire.Mine + (uint)i, BattleWire.Status(i * 10) }).ToArray();
        byte[] all = Wire.Packet(NetMessage.MSG_PLAYERS_STATUS, [(ushort)Units, .. status]);
        Print($"{Messages} places of players, {Units} in a message", Median(() =>
        {
            for (int i = 0; i < Messages / Units; i++) battle.Hear(all);
        }), 1);

        Print($"a frame of {Units} units on their way", Median(() =>
        {
            if (++round % 60 == 0) foreach (var unit in battle.Units) unit.Move(round * 57);
            battle.Frames(1);
        }));
    }
}
