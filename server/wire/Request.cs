using System.Buffers.Binary;
using System.Text;

namespace Vorrelund.Server;

/// <summary>
/// A received message. Reading more than it holds throws an EndOfStreamException, and the client that sent it loses its connection.
/// </summary>
public sealed class Request(byte[] bytes)
{
    private int mPosition = 4;

    public byte[] Bytes => bytes;
    public NetMessage Message => (NetMessage)BinaryPrimitives.ReadUInt16LittleEndian(bytes.AsSpan(2));

    public ushort U16() => BinaryPrimitives.ReadUInt16LittleEndian(Next(2));
    public uint U32() => BinaryPrimitives.ReadUInt32LittleEndian(Next(4));
    public long I64() => BinaryPrimitives.ReadInt64LittleEndian(Next(8));
    public ulong U64() => BinaryPrimitives.ReadUInt64LittleEndian(Next(8));
    public float F32() => BinaryPrimitives.ReadSingleLittleEndian(Next(4));
    public bool Flag() => Next(1)[0] != 0;
    public string Text() => Encoding.Unicode.GetString(Next(U16()));
    public Vector3 Vector() => new(F32(), F32(), F32());
    public SlotAddress Slot() => new((ItemSlotType)U16(), HostPos: U16(), Pos: U16());

    /// <summary>A list of so many items: request.Many(request.U16(), request.U32).</summary>
    public List<T> Many<T>(int count, Func<T> read)
    {
        var all = new List<T>();
        while (all.Count < count) all.Add(read());
        return all;
    }

    private ReadOnlySpan<byte> Next(int count)
    {
        if (count > bytes.Length - mPosition) throw new EndOfStreamException($"{Message} is too short");
        mPosition += count;
        return bytes.AsSpan(mPosition - count, count);
    }
}
