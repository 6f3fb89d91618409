using System.Buffers.Binary;
using System.Text;

namespace Vorrelund;

/// <summary>One packet to send: its length and message type, then its fields in order, all little-endian.</summary>
public class NetPacket : NetBuffer
{
    public NetPacket(NetMessage message) => Push((ushort)0).Push((ushort)message);

    public NetPacket Push(ushort value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(ushort)];
        BinaryPrimitives.WriteUInt16LittleEndian(bytes, value);
        return Append(bytes);
    }

    public NetPacket Push(uint value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(uint)];
        BinaryPrimitives.WriteUInt32LittleEndian(bytes, value);
        return Append(bytes);
    }

    public NetPacket Push(ulong value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(ulong)];
        BinaryPrimitives.WriteUInt64LittleEndian(bytes, value);
        return Append(bytes);
    }

    public NetPacket Push(long value) => Push((ulong)value);
    public NetPacket Push(float value) => Push(BitConverter.SingleToUInt32Bits(value));
    public NetPacket Push(bool value) => Append([value ? (byte)1 : (byte)0]);

    /// <summary>Writes the number of bytes, then the text in UTF-16. A text that is too long makes the whole packet too long to be sent.</summary>
    public NetPacket Push(string value)
    {
        var bytes = Encoding.Unicode.GetBytes(value);
        return Push((ushort)bytes.Length).Append(bytes);
    }

    /// <summary>Writes the packet's length into its header; false if the packet is too long.</summary>
    public bool UpdateHeader()
    {
        if (Size > ushort.MaxValue) return false;
        BinaryPrimitives.WriteUInt16LittleEndian(Base, (ushort)Size);
        return true;
    }

    private NetPacket Append(ReadOnlySpan<byte> bytes)
    {
        Push(bytes);
        return this;
    }
}
