namespace Harborside.Game.Persistence;

/// <summary>
/// The binary format of all saves. A stream contains a single value: a one-byte tag, followed by the content. Numbers are big-endian;
/// counts are written in groups of seven bits. A string is written in full only once, and afterwards as its index in the stream's string
/// table.
/// </summary>
internal static class TaggedFormat
{
    /// <summary>How deeply values can be nested. Saves of the game stay far below this.</summary>
    public const int MaxDepth = 100;

    public const byte Null = (byte)'n';
    public const byte False = (byte)'0';
    public const byte True = (byte)'1';
    public const byte Byte = (byte)'B';
    public const byte SByte = (byte)'b';
    public const byte Char = (byte)'c';
    public const byte Int16 = (byte)'s';
    public const byte UInt16 = (byte)'S';
    public const byte Int32 = (byte)'i';
    public const byte UInt32 = (byte)'I';
    public const byte Int64 = (byte)'l';
    public const byte UInt64 = (byte)'L';
    public const byte Single = (byte)'f';
    public const byte Double = (byte)'d';
    public const byte Decimal = (byte)'a';
    public const byte NewString = (byte)'$';
    public const byte KnownString = (byte)'#';
    public const byte List = (byte)'[';
    public const byte Array = (byte)']';
    public const byte Map = (byte)'{';
}
