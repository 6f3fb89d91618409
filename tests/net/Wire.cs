using System.Diagnostics;
using System.Text;

namespace Vorrelund.Tests;

/// <summary>
/// What servers say, written field by field: little-endian, a length that counts itself, what it is about, then the fields.
/// It shares no code with the client.
/// </summary>
internal static class Wire
{
    public static byte[] Packet(NetMessage message, params object[] fields) => Packet((ushort)message, fields);

    public static byte[] Packet(ushort id, params object[] fields)
    {
        byte[] body = [.. fields.SelectMany(Bytes)];
        return [.. BitConverter.GetBytes((ushort)(body.Length + 4)), .. BitConverter.GetBytes(id), .. body];
    }

    private static byte[] Bytes(object field) => field switch
    {
        byte[] value => value,
        bool value => [value ? (byte)1 : (byte)0],
        ulong value => BitConverter.GetBytes(value),
        ushort value => BitConverter.GetBytes(value),
        uint value => BitConverter.GetBytes(value),
        int value => BitConverter.GetBytes(value),
        long value => BitConverter.GetBytes(value),
        float value => BitConverter.GetBytes(value),
        string text => [.. BitConverter.GetBytes((ushort)(text.Length * 2)), .. Encoding.Unicode.GetBytes(text)],
        _ => throw new UnreachableException(),
    };

    public static byte[] Host(string name) => [.. BitConverter.GetBytes((ushort)name.Length), .. Encoding.ASCII.GetBytes(name)];

    // ---------- the way into the hall

    public const ushort Accepted = 0;

    /// <summary>The login server's answer: who the player is, and where his world server listens.</summary>
    public static byte[] World(ushort port) => Packet(NetMessage.MSG_ACCOUNT_AUTH, Accepted, 70000u, 0x01020304u, Host("127.0.0.1"), (uint)port);

    /// <summary>World 3 lets him in, at noon in a zone eight hours east.</summary>
    public static byte[] Welcome => Packet(NetMessage.MSG_PLAYER_LOGIN, Accepted, (ushort)3, Noon, 8, Noon + 3600, Noon + 7200);
    public const long Noon = 1777608000;

    public static byte[] Queue(uint position) => Packet(NetMessage.MSG_PLAYER_LOGIN_QUEUE_POS, position);

    public static byte[] Account
    {
        get
        {
            var account = new byte[322];
            Put(account, 0, "marlow");
            BitConverter.TryWriteBytes(account.AsSpan(138), 1234L);
            return Packet(NetMessage.MSG_ACCOUNT_GET, account);
        }
    }

    public static byte[] NoPlayerYet => Packet(NetMessage.MSG_PLAYER_GET, (ushort)20);
    public static byte[] Player => Packet(NetMessage.MSG_PLAYER_GET, Accepted, PlayerRecord("Marlow"));
    public static byte[] Created(string name) => Packet(NetMessage.MSG_PLAYER_CREATE, Accepted, PlayerRecord(name));
    public static byte[] Loaded => Packet(NetMessage.MSG_PLAYER_LOADED);

    /// <summary>The record of a player. Each number in it is its place in the record.</summary>
    private static byte[] PlayerRecord(string name)
    {
        var player = new byte[729];
        Put(player, 0, name);
        foreach (var place in new[] { 42, 66, 154, 204, 228, 394, 479, 631, 643, 725 })
            BitConverter.TryWriteBytes(player.AsSpan(place), (ushort)place);
        player[574] = 1;
        return player;
    }

    private static void Put(byte[] record, int place, string text) => Encoding.Unicode.GetBytes(text).CopyTo(record, place);
}
