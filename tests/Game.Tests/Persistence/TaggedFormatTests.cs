using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

public sealed class TaggedFormatTests
{
    public static TheoryData<object?, string> Values => new()
    {
        { null, "6E" },
        { false, "30" },
        { true, "31" },
        { (byte)200, "42 C8" },
        { (sbyte)-2, "62 FE" },
        { 'é', "63 00E9" },
        { (short)-2, "73 FFFE" },
        { (ushort)0x1234, "53 1234" },
        { -2, "69 FFFFFFFE" },
        { 0x12345678u, "49 12345678" },
        { -2L, "6C FFFFFFFFFFFFFFFE" },
        { 0x123456789ABCDEF0ul, "4C 123456789ABCDEF0" },
        { 1.0f, "66 3F800000" },
        { 1.0, "64 3FF0000000000000" },
        { 1.50m, "61 00000096 00000000 00000000 00020000" },
        { -1m, "61 00000001 00000000 00000000 80000000" },
        { "", "24 00" },
        { "é", "24 02 C3A9" },
        { "A", "23 00" },
        { new List<object?> { 1, "A" }, "5B 02 69 00000001 23 00" },
        { new object?[] { null, "B" }, "5D 02 6E 24 01 42" },
        { new Dictionary<string, object?> { ["B"] = "B" }, "7B 01 24 01 42 23 01" },
    };

    /// <summary>Each value is written in a map with the key "A".</summary>
    [Theory]
    [MemberData(nameof(Values))]
    public void Each_type_is_written_in_its_format_and_read_unchanged(object? value, string bytes)
    {
        var map = new Dictionary<string, object?> { ["A"] = value };
        var stream = Bytes("7B 01 24 01 41" + bytes);
        Assert.Equal(stream, new TaggedWriter().Write(map).ToArray());
        var read = TaggedReader.ReadMap(stream)["A"];
        Assert.Equal(value?.GetType(), read?.GetType());
        Assert.Equal(value, read);
    }

    [Theory]
    [InlineData(0, "00")]
    [InlineData(127, "7F")]
    [InlineData(128, "8001")]
    [InlineData(300, "AC02")]
    [InlineData(20_000, "A09C01")]
    public void Lengths_are_written_in_groups_of_seven_bits(int count, string bytes)
    {
        var list = new List<object?>(new object?[count]);
        var stream = new TaggedWriter().Write(new() { ["A"] = list }).ToArray();
        Assert.Equal(Bytes("5B" + bytes), stream[5..(6 + bytes.Length / 2)]);
        Assert.Equal(list, TaggedReader.ReadMap(stream)["A"]);
    }

    [Fact]
    public void Save_string_is_the_stream_in_Base64()
    {
        Assert.Equal("ewA=", Storage.DictToString([]));
        Assert.Equal([], Storage.StringToDict("ewA="));
        Assert.Null(Storage.StringToDict("bg=="));
        Assert.Throws<FormatException>(() => Storage.StringToDict("WwA="));
        Assert.Throws<FormatException>(() => Storage.StringToDict("no Base64"));
    }

    [Theory]
    [InlineData("", "Unexpected end of stream.")]
    [InlineData("69 0000", "Unexpected end of stream.")]
    [InlineData("24 05 41", "Unexpected end of stream.")]
    [InlineData("5B 80", "Unexpected end of stream.")]
    [InlineData("5B FFFFFFFF0F", "Unexpected end of stream.")]
    [InlineData("7B 02 24 00 6E", "Unexpected end of stream.")]
    [InlineData("5B 03 5B 02 6E 6E 6E", "Unexpected end of stream.")]
    [InlineData("5B FFFFFFFFFF", "Invalid length.")]
    [InlineData("23 00", "String table index out of bounds.")]
    [InlineData("78", "Unknown type (x) encountered.")]
    [InlineData("7B 01 6E 6E 6E", "A map key is not a string.")]
    [InlineData("7B 02 24 00 6E 23 00 6E", "A map repeats a key.")]
    [InlineData("61 00000000 00000000 00000000 001D0000", "Invalid decimal.")]
    [InlineData("61 00000000 00000000 00000000 00000001", "Invalid decimal.")]
    public void Damaged_streams_cause_descriptive_errors(string bytes, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => TaggedReader.Read(Bytes(bytes))).Message);

    [Fact]
    public void Reading_and_writing_too_many_nested_levels_is_an_error()
    {
        var deep = new byte[1_000_001];
        for (var level = 0; level < deep.Length - 1; level += 2)
            (deep[level], deep[level + 1]) = (TaggedFormat.List, 1);
        Assert.Throws<FormatException>(() => TaggedReader.Read(deep));

        var endless = new Dictionary<string, object?>();
        endless["A"] = endless;
        Assert.Throws<InvalidOperationException>(() => new TaggedWriter().Write(endless));

        Dictionary<string, object?> deepest = [];
        for (var depth = 1; depth < TaggedFormat.MaxDepth; depth++)
            deepest = new() { ["A"] = deepest };
        Assert.Single(TaggedReader.ReadMap(new TaggedWriter().Write(deepest).Span));
    }

    [Fact]
    public void Long_key_that_is_repeated_many_times_is_rejected_quickly()
    {
        byte[] oneMap = [TaggedFormat.Map, 1, TaggedFormat.KnownString, 0, TaggedFormat.Null];
        var stream = new List<byte> { TaggedFormat.List, 0x81, 0x80, 0x20, TaggedFormat.NewString, 0x80, 0x80, 0x40 };
        stream.AddRange(new byte[1 << 20]);
        for (var map = 0; map < 1 << 19; map++)
            stream.AddRange(oneMap);
        Assert.Equal("Map keys are too long.", Assert.Throws<FormatException>(() => TaggedReader.Read(stream.ToArray())).Message);
    }

    [Fact]
    public void Error_for_a_value_that_cannot_be_stored_names_its_type()
    {
        var map = new Dictionary<string, object?> { ["A"] = new List<object?> { DateTimeKind.Utc } };
        var error = Assert.Throws<InvalidOperationException>(() => new TaggedWriter().Write(map));
        Assert.Equal("SerializeObject exception of object of type DateTimeKind", error.Message);
        Assert.Equal(
            "Can't serialize object Utc of type DateTimeKind because it is not a storable type.", error.InnerException?.Message);
    }

    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
