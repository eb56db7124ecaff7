using System.Buffers.Binary;
using System.Text;

namespace Harborside.Game.Persistence;

/// <summary>Writes a tree of stored values in the <see cref="TaggedFormat"/>. Reuse the writer to avoid allocations.</summary>
internal sealed class TaggedWriter
{
    private readonly Dictionary<string, int> _strings = [];
    private byte[] _buffer = new byte[1024];
    private int _length;

    /// <summary>Returns the stream. The memory is overwritten by the next call.</summary>
    public ReadOnlyMemory<byte> Write(Dictionary<string, object?> root)
    {
        _strings.Clear();
        _length = 0;
        SerializeObject(root, depth: 0);
        return _buffer.AsMemory(0, _length);
    }

    private void SerializeObject(object? value, int depth)
    {
        switch (value)
        {
            case null:
                WriteByte(TaggedFormat.Null);
                break;
            case string text:
                WriteString(text);
                break;
            case Dictionary<string, object?> map:
                WriteHead(TaggedFormat.Map, map.Count, map, depth);
                foreach (var (key, item) in map)
                {
                    WriteString(key);
                    SerializeObject(item, depth + 1);
                }
                break;
            case List<object?> list:
                WriteHead(TaggedFormat.List, list.Count, list, depth);
                foreach (var item in list)
                    SerializeObject(item, depth + 1);
                break;
            case object?[] array:
                WriteHead(TaggedFormat.Array, array.Length, array, depth);
                foreach (var item in array)
                    SerializeObject(item, depth + 1);
                break;
            case bool truth:
                WriteByte(truth ? TaggedFormat.True : TaggedFormat.False);
                break;
            case int number:
                BinaryPrimitives.WriteInt32BigEndian(Tagged(TaggedFormat.Int32, sizeof(int)), number);
                break;
            case long number:
                BinaryPrimitives.WriteInt64BigEndian(Tagged(TaggedFormat.Int64, sizeof(long)), number);
                break;
            case float number:
                BinaryPrimitives.WriteSingleBigEndian(Tagged(TaggedFormat.Single, sizeof(float)), number);
                break;
            case double number:
                BinaryPrimitives.WriteDoubleBigEndian(Tagged(TaggedFormat.Double, sizeof(double)), number);
                break;
            case decimal number:
                WriteDecimal(number);
                break;
            case char character:
                BinaryPrimitives.WriteUInt16BigEndian(Tagged(TaggedFormat.Char, sizeof(char)), character);
                break;
            case sbyte number:
                Tagged(TaggedFormat.SByte, sizeof(sbyte))[0] = (byte)number;
                break;
            case byte number:
                Tagged(TaggedFormat.Byte, sizeof(byte))[0] = number;
                break;
            case short number:
                BinaryPrimitives.WriteInt16BigEndian(Tagged(TaggedFormat.Int16, sizeof(short)), number);
                break;
            case ushort number:
                BinaryPrimitives.WriteUInt16BigEndian(Tagged(TaggedFormat.UInt16, sizeof(ushort)), number);
                break;
            case uint number:
                BinaryPrimitives.WriteUInt32BigEndian(Tagged(TaggedFormat.UInt32, sizeof(uint)), number);
                break;
            case ulong number:
                BinaryPrimitives.WriteUInt64BigEndian(Tagged(TaggedFormat.UInt64, sizeof(ulong)), number);
                break;
            default:
                throw Failure(value, $"Can't serialize object {value} of type {value.GetType().Name} because it is not a storable type.");
        }
    }

    private static InvalidOperationException Failure(object value, string reason) =>
        new($"SerializeObject exception of object of type {value.GetType().Name}", new InvalidOperationException(reason));

    private void WriteHead(byte tag, int count, object container, int depth)
    {
        // Containers can be shared, so a map may accidentally contain itself.
        if (depth == TaggedFormat.MaxDepth)
            throw Failure(container, $"Values lie more than {TaggedFormat.MaxDepth} levels deep.");
        WriteByte(tag);
        WriteLength((uint)count);
    }

    private void WriteString(string text)
    {
        if (_strings.TryGetValue(text, out var index))
        {
            WriteByte(TaggedFormat.KnownString);
            WriteLength((uint)index);
            return;
        }
        _strings.Add(text, _strings.Count);
        WriteByte(TaggedFormat.NewString);
        var size = Encoding.UTF8.GetByteCount(text);
        WriteLength((uint)size);
        Encoding.UTF8.GetBytes(text, Next(size));
    }

    private void WriteDecimal(decimal number)
    {
        Span<int> words = stackalloc int[4];
        decimal.GetBits(number, words);
        var target = Tagged(TaggedFormat.Decimal, sizeof(decimal));
        for (var word = 0; word < words.Length; word++)
            BinaryPrimitives.WriteInt32BigEndian(target[(word * sizeof(int))..], words[word]);
    }

    private void WriteLength(uint length)
    {
        for (; length > 0x7F; length >>= 7)
            WriteByte((byte)(length | 0x80));
        WriteByte((byte)length);
    }

    private void WriteByte(byte value) => Next(1)[0] = value;

    private Span<byte> Tagged(byte tag, int size)
    {
        WriteByte(tag);
        return Next(size);
    }

    private Span<byte> Next(int size)
    {
        if (_buffer.Length - _length < size)
            Array.Resize(ref _buffer, Math.Max(_buffer.Length * 2, _length + size));
        var next = _buffer.AsSpan(_length, size);
        _length += size;
        return next;
    }
}
