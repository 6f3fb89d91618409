using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>What a battle's server says, written field by field without the client's code.</summary>
internal static class BattleWire
{
    public const ushort Solo = 1, Duo = 2;
    public const uint Id = 77, Ember = 1, Token = 0xA1B2C3D4;

    /// <summary>The player's unit, and another one's.</summary>
    public const uint Mine = 501, Other = 502;

    /// <summary>The world sends the player to his battle.</summary>
    public static byte[] Assigned(ushort port) => Packet(NetMessage.MSG_ASSIGN_BATTLE, Host("127.0.0.1"), (uint)port, Id);

    /// <summary>Lets the player in: the port and the token of the datagrams, then the settings.</summary>
    public static byte[] Joined(ushort mode = Solo, uint map = Ember, uint port = 9, float duration = 600)
        => Packet(NetMessage.MSG_JOIN_BATTLE, Accepted, port, Token, mode, duration, map, (ushort)0, 0f, 0f, 0f, 0f, 0f, 0f, 0f);

    /// <summary>Tells who is there. Nothing lies about yet.</summary>
    public static byte[] Roster(params (uint Unit, uint Player, string Name)[] players) => Packet(NetMessage.MSG_PLAYERS_BATTLE_INFO,
    [
        2.5f, (ushort)0,
        (ushort)players.Length, .. players.Select(player => Unit(player.Unit, (ushort)player.Unit, (player.Unit - 500) * 10f)),
        (ushort)players.Length, .. players.Select(player => Player(player.Player, player.Name, player.Unit)),
        (ushort)0,
    ]);

    public static byte[] Unit(uint id, ushort team, float x)
        => Body(id, 1u, 0u, 0u, team, Status(x), NoItems, NoItems, NoItems, NoItems);

    private static readonly byte[] NoItems = new byte[2];

    /// <summary>A unit's place, its direction and how far it aims.</summary>
    public static byte[] Status(float x, float z = 0) => Body(x, 0f, z, 90f, 10f);

    /// <summary>The combatant has the number of the player.</summary>
    public static byte[] Player(uint id, string name, uint unit) => Body(id, (ushort)3, id, Card(name), unit);

    private static byte[] Card(string name)
    {
        var card = new byte[156];
        System.Text.Encoding.Unicode.GetBytes(name).CopyTo(card, 0);
        return card;
    }

    /// <summary>The units stand where they start, with empty hands.</summary>
    public static byte[] Loaded(params uint[] units)
        => Packet(
            NetMessage.MSG_BATTLE_LOADED, [(ushort)units.Length, .. units.Select((unit, index) => Body(unit, Status(40 + index * 10), new byte[6]))]);

    /// <summary>The same, with a gun that has something on its barrel, a helmet, and bandages in the bag.</summary>
    public static byte[] Armed(uint unit) => Packet(NetMessage.MSG_BATTLE_LOADED, (ushort)1, unit, Status(40),
        (ushort)1, (ushort)0, 1u, (ushort)5, 1u, 3u, new byte[1],
        (ushort)1, (ushort)0, 2u, (ushort)2, 1u, 1u, new byte[2], 30u, (ushort)1, (ushort)0, 3u, (ushort)6, 1u, 1u,
        (ushort)1, (ushort)1, 4u, (ushort)3, 2u, 1u, new byte[3]);

    public static byte[] Body(params object[] fields) => Packet(NetMessage.MSG_NULL, fields)[4..];
}
