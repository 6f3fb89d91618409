using System.Buffers.Binary;
using System.Text;

namespace Vorrelund;

/// <summary>
/// Reads a packet field by field. To declare a record, let its fields read themselves in their order on the wire:
///
/// <code>
///     public class DepotItem(NetReader br)
///     {
///         public uint mKind = br.U32();
///         public long mTime = br.Int64();
///     }
/// </code>
///
/// Reading past the end of the packet throws an InvalidDataException, which ends the connection.
/// </summary>
public class NetReader(byte[] packet)
{
    private int mPosition = NetBuffer.HeaderSize;

    /// <summary>Reads zeros and empty texts, for records that no server has sent yet.</summary>
    public static NetReader Nothing => new(sNothing);
    private static readonly byte[] sNothing = new byte[1024];

    public NetMessage Message => (NetMessage)BinaryPrimitives.ReadUInt16LittleEndian(packet.AsSpan(2));

    public bool AtEnd => mPosition == packet.Length;

    public ushort U16() => BinaryPrimitives.ReadUInt16LittleEndian(Take(sizeof(ushort)));
    public uint U32() => BinaryPrimitives.ReadUInt32LittleEndian(Take(sizeof(uint)));
    public ulong U64() => BinaryPrimitives.ReadUInt64LittleEndian(Take(sizeof(ulong)));
    public int Int32() => BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));
    public long Int64() => BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));
    public bool Flag() => Take(1)[0] != 0;

    /// <summary>Skips bytes, such as the record of a player who is not there.</summary>
    public void Skip(int bytes) => Take(bytes);

    /// <summary>0 if it is NaN or infinite, which would spread to everything calculated from it.</summary>
    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float))) is var value && float.IsFinite(value) ? value : 0;

    /// <summary>Several floats that are only usable together: null if any is NaN or infinite.</summary>
    public float[]? Numbers(uint count)
    {
        var numbers = Many(count, br => BitConverter.UInt32BitsToSingle(br.U32()));
        return Array.TrueForAll(numbers, float.IsFinite) ? numbers : null;
    }

    public Vector3 Vector3() => new(Float(), Float(), Float());

    /// <summary>A rotation; w comes first.</summary>
    public Quaternion Quaternion() => MathHelper.Turn(Float(), Float(), Float(), Float());

    /// <summary>A UTF-16 text with its length in front.</summary>
    public string Text() => Encoding.Unicode.GetString(Take(U16()));

    /// <summary>An ASCII text with its length in front: the name of a host.</summary>
    public string Ascii() => Encoding.ASCII.GetString(Take(U16()));

    /// <summary>A text in a field of fixed size, which has room for width UTF-16 units and a zero.</summary>
    public string Text(int width) => Utility.TrimString(Encoding.Unicode.GetString(Take((width + 1) * 2)));

    /// <summary>Reads count records. The list grows while reading, so that a count that is much too large fails at the end of the packet.</summary>
    public T[] Many<T>(uint count, Func<NetReader, T> read)
    {
        var all = new List<T>();
        for (uint i = 0; i < count; i++) all.Add(read(this));
        return [.. all];
    }

    /// <summary>A list that may come in several packets. The first of them clears what was there before; true if this is the last.</summary>
    public bool List<T>(Func<NetReader, T> read, Action clear, Action<T> add)
    {
        uint flags = U32();
        var items = Many(U32(), read);
        if ((flags & 1) != 0) clear();
        foreach (var item in items) add(item);
        return (flags & 2) != 0;
    }

    /// <summary>Writes new values into an array. Each comes after its index; one whose index lies beyond the array is left out.</summary>
    public void Patch(uint[] values)
    {
        uint count = U16();
        for (uint i = 0; i < count; i++)
        {
            int? index = Index(values.Length);
            uint value = U32();
            if (index != null) values[index.Value] = value;
        }
    }

    /// <summary>An index into a list of count entries; null if it lies beyond them.</summary>
    public int? Index(int count)
    {
        int index = U16();
        if (index < count) return index;
        Log.Once($"{Message} has an index beyond a list of {count}.");
        return null;
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        if (length > packet.Length - mPosition) throw new InvalidDataException($"{Message} is too short.");
        mPosition += length;
        return packet.AsSpan(mPosition - length, length);
    }
}
