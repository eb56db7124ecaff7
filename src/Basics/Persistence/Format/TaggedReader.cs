using System.Buffers.Binary;
using System.Text;

namespace Harborside.Game.Persistence;

/// <summary>
/// Reads a stream of the <see cref="TaggedFormat"/>. Streams also come from other players and from servers, so invalid or hostile bytes
/// must never cost much time or memory, nor cause another exception than <see cref="FormatException"/>.
/// </summary>
internal ref struct TaggedReader
{
    // Limits the total length of all map keys: each occurrence of a key is hashed, and a short reference can stand for a very long string.
    private const long KeyCharactersPerByte = 64;

    private readonly List<string> _strings = [];
    private ReadOnlySpan<byte> _rest;
    private long _keyCharactersLeft;

    // The minimum number of bytes that the elements of all open containers still need.
    private long _requiredBytes;

    private TaggedReader(ReadOnlySpan<byte> stream)
    {
        _rest = stream;
        _keyCharactersLeft = stream.Length * KeyCharactersPerByte;
    }

    public static object? Read(ReadOnlySpan<byte> stream) => new TaggedReader(stream).DeserializeObject(depth: 0);

    /// <summary>Reads a stream that must hold a map.</summary>
    public static Dictionary<string, object?> ReadMap(ReadOnlySpan<byte> stream) =>
        Read(stream) as Dictionary<string, object?> ?? throw new FormatException("Stream doesn't start with root dictionary.");

    private object? DeserializeObject(int depth)
    {
        var tag = Next(1)[0];
        return tag switch
        {
            TaggedFormat.Null => null,
            TaggedFormat.False => false,
            TaggedFormat.True => true,
            TaggedFormat.NewString or TaggedFormat.KnownString => ReadString(tag),
            TaggedFormat.Map => ReadMap(depth),
            TaggedFormat.List => ReadList(depth),
            TaggedFormat.Array => ReadList(depth).ToArray(),
            TaggedFormat.Int32 => BinaryPrimitives.ReadInt32BigEndian(Next(sizeof(int))),
            TaggedFormat.Int64 => BinaryPrimitives.ReadInt64BigEndian(Next(sizeof(long))),
            TaggedFormat.Single => BinaryPrimitives.ReadSingleBigEndian(Next(sizeof(float))),
            TaggedFormat.Double => BinaryPrimitives.ReadDoubleBigEndian(Next(sizeof(double))),
            TaggedFormat.Decimal => ReadDecimal(),
            TaggedFormat.Char => (char)BinaryPrimitives.ReadUInt16BigEndian(Next(sizeof(char))),
            TaggedFormat.SByte => (sbyte)Next(sizeof(sbyte))[0],
            TaggedFormat.Byte => Next(sizeof(byte))[0],
            TaggedFormat.Int16 => BinaryPrimitives.ReadInt16BigEndian(Next(sizeof(short))),
            TaggedFormat.UInt16 => BinaryPrimitives.ReadUInt16BigEndian(Next(sizeof(ushort))),
            TaggedFormat.UInt32 => BinaryPrimitives.ReadUInt32BigEndian(Next(sizeof(uint))),
            TaggedFormat.UInt64 => BinaryPrimitives.ReadUInt64BigEndian(Next(sizeof(ulong))),
            _ => throw new FormatException($"Unknown type ({(char)tag}) encountered."),
        };
    }

    private Dictionary<string, object?> ReadMap(int depth)
    {
        const int minEntrySize = 3;
        var count = ReadCount(minEntrySize, depth);
        var map = new Dictionary<string, object?>(count);
        for (var entry = 0; entry < count; entry++)
        {
            _requiredBytes -= minEntrySize;
            var key = ReadKey();
            if (!map.TryAdd(key, DeserializeObject(depth + 1)))
                throw new FormatException("A map repeats a key.");
        }
        return map;
    }

    private List<object?> ReadList(int depth)
    {
        const int minElementSize = 1;
        var count = ReadCount(minElementSize, depth);
        var list = new List<object?>(count);
        for (var element = 0; element < count; element++)
        {
            _requiredBytes -= minElementSize;
            list.Add(DeserializeObject(depth + 1));
        }
        return list;
    }

    private string ReadKey()
    {
        var tag = Next(1)[0];
        if (tag is not (TaggedFormat.NewString or TaggedFormat.KnownString))
            throw new FormatException("A map key is not a string.");
        var key = ReadString(tag);
        _keyCharactersLeft -= key.Length;
        return _keyCharactersLeft >= 0 ? key : throw new FormatException("Map keys are too long.");
    }

    private string ReadString(byte tag)
    {
        var length = ReadLength();
        if (tag == TaggedFormat.KnownString)
            return length < _strings.Count ? _strings[(int)length] : throw new FormatException("String table index out of bounds.");
        var text = Encoding.UTF8.GetString(Next(length));
        _strings.Add(text);
        return text;
    }

    private decimal ReadDecimal()
    {
        Span<int> words = stackalloc int[4];
        foreach (ref var word in words)
            word = BinaryPrimitives.ReadInt32BigEndian(Next(sizeof(int)));
        try
        {
            return new decimal(words);
        }
        catch (ArgumentException)
        {
            throw new FormatException("Invalid decimal.");
        }
    }

    /// <summary>Reads the number of elements of a container, and fails if the rest of the stream is too short for them.</summary>
    private int ReadCount(int minSize, int depth)
    {
        if (depth == TaggedFormat.MaxDepth)
            throw new FormatException($"Values lie more than {TaggedFormat.MaxDepth} levels deep.");
        var count = ReadLength();
        _requiredBytes += count * (long)minSize;
        return _requiredBytes <= _rest.Length ? (int)count : throw EndOfStream();
    }

    private uint ReadLength()
    {
        var length = 0u;
        for (var shift = 0; shift < 35; shift += 7)
        {
            var group = Next(1)[0];
            length |= (group & 0x7Fu) << shift;
            if (group < 0x80)
                return length;
        }
        throw new FormatException("Invalid length.");
    }

    private ReadOnlySpan<byte> Next(uint size)
    {
        if (size > _rest.Length)
            throw EndOfStream();
        var next = _rest[..(int)size];
        _rest = _rest[(int)size..];
        return next;
    }

    private static FormatException EndOfStream() => new("Unexpected end of stream.");
}
