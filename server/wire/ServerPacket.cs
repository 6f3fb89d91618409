using System.Runtime.InteropServices;
using System.Text;

namespace Vorrelund.Server;

/// <summary>
/// A message on its way to a client, field by field: new ServerPacket(NetMessage.MSG_PLAYER_KICKED).U16(11). All numbers are little-endian.
/// </summary>
public sealed class ServerPacket
{
    private const int PartSize = 64;

    private readonly MemoryStream mBytes = new();
    private readonly BinaryWriter mWriter;

    public ServerPacket(NetMessage message)
    {
        mWriter = new BinaryWriter(mBytes);
        U16(0).U16((ushort)message);
    }

    /// <summary>An answer that begins with its result.</summary>
    public ServerPacket(NetMessage message, NetErrorCode result) : this(message) => U16((ushort)result);

    /// <summary>A message that is a single record.</summary>
    public static ServerPacket Of<T>(NetMessage message, T record, Action<ServerPacket, T> write)
    {
        var packet = new ServerPacket(message);
        write(packet, record);
        return packet;
    }

    /// <summary>
    /// A list in as many packets as it needs. A flag of the first one clears what the client had; one of the last says that the list is complete.
    /// </summary>
    public static IEnumerable<ServerPacket> InParts<T>(NetMessage message, List<T> items, Action<ServerPacket, T> write)
    {
        const uint first = 1, last = 2;
        for (int start = 0; start == 0 || start < items.Count; start += PartSize)
        {
            uint flags = (start == 0 ? first : 0) | (start + PartSize >= items.Count ? last : 0);
            yield return new ServerPacket(message).U32(flags).List(items[start..Math.Min(start + PartSize, items.Count)], write);
        }
    }

    // ---------- numbers

    public ServerPacket U16(int value) => Put(checked((ushort)value));
    public ServerPacket U32(uint value) => Put(value);
    public ServerPacket U64(ulong value) => Put(value);
    public ServerPacket I32(int value) => Put(value);
    public ServerPacket I64(long value) => Put(value);
    public ServerPacket F32(float value) => Put(value);
    public ServerPacket Flag(bool value) => Put(value);
    public ServerPacket Vector(Vector3 value) => F32(value.X).F32(value.Y).F32(value.Z);

    /// <summary>A rotation; w comes first.</summary>
    public ServerPacket Rotation(Quaternion value) => F32(value.W).F32(value.X).F32(value.Y).F32(value.Z);

    /// <summary>The value's own bytes: the wire is little-endian, as all machines that the game runs on are.</summary>
    private ServerPacket Put<T>(T value) where T : unmanaged
    {
        mWriter.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));
        return this;
    }

    // ---------- texts

    /// <summary>A text, with the number of its bytes before it.</summary>
    public ServerPacket Text(string text) => Counted(Encoding.Unicode.GetBytes(text));

    /// <summary>Host names go as ASCII, all other texts as UTF-16.</summary>
    public ServerPacket Ascii(string text) => Counted(Encoding.ASCII.GetBytes(text));

    /// <summary>A text in a field of fixed size, for so many letters and a zero.</summary>
    public ServerPacket Text(string text, int letters)
    {
        var field = new byte[(letters + 1) * 2];
        Encoding.Unicode.GetBytes(text.AsSpan(0, Math.Min(text.Length, letters)), field);
        mWriter.Write(field);
        return this;
    }

    private ServerPacket Counted(byte[] text)
    {
        U16(text.Length);
        mWriter.Write(text);
        return this;
    }

    // ---------- several of a kind

    public ServerPacket Reward(Reward reward) => U16(reward.mType).U32(reward.mData[0]).U32(reward.mData[1]);

    public ServerPacket Slot(SlotAddress slot) => U16((int)slot.Type).U16(slot.HostPos).U16(slot.Pos);

    public ServerPacket List<T>(List<T> items, Action<ServerPacket, T> write)
    {
        U32((uint)items.Count);
        foreach (var item in items) write(this, item);
        return this;
    }

    /// <summary>A fixed number of items, without a count before them; zeros stand for those that are missing.</summary>
    public ServerPacket Row<T>(int count, T[] items, Action<ServerPacket, T> write) where T : struct
    {
        for (int i = 0; i < count; i++) write(this, i < items.Length ? items[i] : default);
        return this;
    }

    public byte[] ToBytes()
    {
        mBytes.Position = 0;
        U16((int)mBytes.Length);
        return mBytes.ToArray();
    }
}
