using System.Buffers.Binary;
using System.Text;

namespace Vorrelund;

/// Reads a packet field by field. To declare a record, let its fields read themselves in their order on the wire:
///
///     public class DepotItem(NetReader br)
///     {
///         public uint mKind = br.U32();
///         public long mTime = br.Int64();
///     }
///
/// Reading past the end of the packet throws an InvalidDataException, which ends the connection.
public class NetReader(byte[] frame)
{
    private int mPosition = NetBuffer.HeaderSize;

    /// Reads zeros and empty texts, for records that no server has sent yet.
    public static NetReader Nothing => new(sNothing);
    private static readonly byte[] sNothing = new byte[1024];

    public NetMessage Message => (NetMessage)BinaryPrimitives.ReadUInt16LittleEndian(frame.AsSpan(2));

    public bool AtEnd => mPosition == frame.Length;

    public ushort U16() => BinaryPrimitives.ReadUInt16LittleEndian(Take(sizeof(ushort)));
    public uint U32() => BinaryPrimitives.ReadUInt32LittleEndian(Take(sizeof(uint)));
    public ulong U64() => BinaryPrimitives.ReadUInt64LittleEndian(Take(sizeof(ulong)));
    public int Int32() => BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));
    public long Int64() => BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));
    public bool Flag() => Take(1)[0] != 0;

    /// Skips bytes, such as the record of a player who is not there.
    public void Skip(int bytes) => Take(bytes);

    /// 0 if it is NaN or infinite, which would spread to everything calculated from it.
    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float))) is var value && float.IsFinite(value) ? value : 0;

    /// Several floats that are only usable together: null if any is NaN or infinite.
    public float[]? Numbers(uint count)
    {
        var numbers = Many(count, br => BitConverter.UInt32BitsToSingle(br.U32()));
        return Array.TrueForAll(numbers, float.IsFinite) ? numbers : null;
    }

    public Vector3 Vector3() => new(Float(), Float(), Float());

    /// A rotation; w comes first.
    public Quaternion Quaternion() => MathHelper.Turn(Float(), Float(), Float(), Float());

    /// A UTF-16 text with its length in front.
    public string Text() => Encoding.Unicode.GetString(Take(U16()));

    /// An ASCII text with its length in front: the name of a host.
    public string Ascii() => Encoding.ASCII.GetString(Take(U16()));

    /// A text in a field of fixed size, which has room for width UTF-16 units and a zero.
    public string Text(int width) => Utility.TrimString(Encoding.Unicode.GetString(Take((width + 1) * 2)));

    /// Reads count records. The list grows while reading, so that a count that is much too large fails at the end of the packet.
    public T[] Many<T>(uint count, Func<NetReader, T> read)
    {
        var all = new List<T>();
        for (uint i = 0; i < count; i++) all.Add(read(this));
        return [.. all];
    }

    /// A list that may come in several packets. The first of them clears what was there before; true if this is the last.
    public bool List<T>(Func<NetReader, T> read, Action clear, Action<T> add)
    {
        uint flags = U32();
        var items = Many(U32(), read);
        if ((flags & 1) != 0) clear();
        foreach (var item in items) add(item);
        return (flags & 2) != 0;
    }

    /// Writes new values into some places of an array. Each comes after the number of its place; one beyond the array is left out.
    public void Patch(uint[] values)
    {
        uint count = U16();
        for (uint i = 0; i < count; i++)
        {
            int? place = Index(values.Length);
            uint value = U32();
            if (place is { } index) values[index] = value;
        }
    }

    /// An index into a list of count entries; null if it lies beyond them.
    public int? Index(int count)
    {
        int index = U16();
        if (index < count) return index;
        Log.Once($"{Message} speaks of a place beyond the {count} that there are.");
        return null;
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        if (length > frame.Length - mPosition) throw new InvalidDataException($"{Message} is too short.");
        mPosition += length;
        return frame.AsSpan(mPosition - length, length);
    }
}
