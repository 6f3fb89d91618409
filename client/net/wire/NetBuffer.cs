using System.Buffers.Binary;

namespace Vorrelund;

/// <summary>A byte queue: data is appended at the end and consumed from the front.</summary>
public class NetBuffer
{
    /// <summary>The size of a packet's header: its length and its message type, two bytes each.</summary>
    public const int HeaderSize = 4;

    private byte[] mBuffer = [];
    private int mStart, mSize;

    public int Size => mSize;

    /// <summary>The bytes in use.</summary>
    public Span<byte> Base => mBuffer.AsSpan(mStart, mSize);

    public void Push(ReadOnlySpan<byte> bytes)
    {
        if (mStart + mSize + bytes.Length > mBuffer.Length) MakeRoom(bytes.Length);
        bytes.CopyTo(mBuffer.AsSpan(mStart + mSize));
        mSize += bytes.Length;
    }

    public void Pop(int length)
    {
        length = Math.Min(length, mSize);
        mSize -= length;
        mStart = mSize == 0 ? 0 : mStart + length;
    }

    public void Clear() => (mBuffer, mStart, mSize) = ([], 0, 0);

    /// <summary>The next whole packet, or null if more has to come first.</summary>
    public byte[]? TakePacket()
    {
        if (mSize < 2) return null;
        int length = BinaryPrimitives.ReadUInt16LittleEndian(Base);
        if (length < HeaderSize) throw new InvalidDataException("A packet says that it is shorter than its own header.");
        if (length > mSize) return null;
        var packet = Base[..length].ToArray();
        Pop(length);
        return packet;
    }

    private void MakeRoom(int more)
    {
        var room = mSize + more > mBuffer.Length / 2 ? new byte[Math.Max(64, 2 * (mSize + more))] : mBuffer;
        Base.CopyTo(room);
        (mBuffer, mStart) = (room, 0);
    }
}
