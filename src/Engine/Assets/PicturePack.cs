using System.Buffers.Binary;
using System.Numerics;
using System.Security.Cryptography;

namespace Harborside.Engine;

/// <summary>One picture in a pack, or the frames of an animation: where its bytes are, and what is needed to draw it.</summary>
public sealed record PackedPicture
{
    public required string Name { get; init; }

    /// <summary>The size of one frame in pixels. The frames are side by side.</summary>
    public required int Width { get; init; }
    public required int Height { get; init; }
    public int Frames { get; init; } = 1;

    public float PixelsPerUnit { get; init; } = 1;

    /// <summary>The pixel at the object's position, counted from the lower left corner.</summary>
    public float PivotX { get; init; }
    public float PivotY { get; init; }

    /// <summary>The corners of the clickable area: x and y in turn, in world units relative to the pivot.</summary>
    public IReadOnlyList<float> ClickableArea { get; init; } = [];

    /// <summary><see cref="ClickableArea"/> as points. Created once, because hundreds of buildings share them.</summary>
    internal Vector2[] ClickableCorners => field ??= [.. ClickableArea.Chunk(2).Select(corner => new Vector2(corner[0], corner[1]))];

    public IReadOnlyList<PictureMark> Marks { get; init; } = [];

    /// <summary>
    /// The visible part of the picture, in horizontal strips with slanted ends. Each has six numbers: bottom and top; left and right end of
    /// the bottom edge; left and right end of the top edge. In pixels from the lower left corner. Empty: the whole rectangle.
    /// </summary>
    public IReadOnlyList<float> VisibleStrips { get; init; } = [];

    /// <summary>For a shadow: <see cref="VisibleStrips"/> without the part that is hidden by the object that casts it.</summary>
    public IReadOnlyList<float> VisibleStripsBesideCaster { get; init; } = [];

    /// <summary>Position and length of the encoded pixels in the pack, in bytes.</summary>
    public long Offset { get; init; }
    public int Length { get; init; }

    /// <summary>
    /// Length in bytes of an encoded smaller copy, which follows the picture and is faster to decode when the camera is far away. 0 if
    /// there is none. See <see cref="PicturePack.SmallMipLevel"/>.
    /// </summary>
    public int SmallLength { get; init; }
}

/// <summary>A position in a picture at which the game adds something that moves, such as smoke or a flag.</summary>
/// <param name="X">In world units relative to the pivot, like <paramref name="Y"/>, which points up.</param>
/// <param name="Colour">As 0xRRGGBB.</param>
public readonly record struct PictureMark(string Kind, float X, float Y, uint Colour);

/// <summary>
/// All pictures of the game in one file. Each is encoded separately, so that a scene only reads those that it shows, on several threads.
/// The index is at the end of the file.
/// </summary>
public static class PicturePack
{
    private const int Format = 0x35504248;   // "HBP5"
    private const int TrailerLength = sizeof(long) + sizeof(int);
    private const int MinPictureBytes = 57;
    private const int MinMarkBytes = 13;
    private const int MaxSize = 1 << 16;

    /// <summary>The mip level of the small copies: how often they are halved.</summary>
    public const int SmallMipLevel = 2;

    /// <summary>
    /// Writes a pack completely or not at all. Pictures with equal pixels share their bytes. The bytes of a picture end with its small
    /// copy, if it has one.
    /// </summary>
    public static void Write(string file, IEnumerable<(PackedPicture Picture, byte[] Bytes)> pictures)
    {
        var unfinished = file + ".new";
        using (var writer = new BinaryWriter(File.Create(unfinished)))
        {
            var offsets = new Dictionary<string, long>();
            List<PackedPicture> index = [];
            foreach (var (picture, bytes) in pictures)
            {
                var hash = Convert.ToHexString(SHA256.HashData(bytes));
                if (offsets.TryAdd(hash, writer.BaseStream.Position))
                    writer.Write(bytes);
                index.Add(picture with { Offset = offsets[hash], Length = bytes.Length - picture.SmallLength });
            }
            var start = writer.BaseStream.Position;
            writer.Write(index.Count);
            foreach (var picture in index)
                Write(writer, picture);
            writer.Write(start);
            writer.Write(Format);
        }
        File.Move(unfinished, file, overwrite: true);
    }

    /// <exception cref="IOException">The file can't be read, or is too short.</exception>
    /// <exception cref="InvalidDataException">The file is no pack of this version, or its index is damaged.</exception>
    public static IReadOnlyList<PackedPicture> ReadIndex(ProgramFile file)
    {
        var end = file.Length - TrailerLength;
        Span<byte> trailer = stackalloc byte[TrailerLength];
        file.Read(trailer, Math.Max(end, 0));
        var start = BinaryPrimitives.ReadInt64LittleEndian(trailer);
        if (BinaryPrimitives.ReadInt32LittleEndian(trailer[sizeof(long)..]) != Format || start < 0 || start > end)
            throw new InvalidDataException($"{file.Path} is no pack of pictures, or one of another version.");
        using var reader = new BinaryReader(new MemoryStream(file.ReadToEnd(start)));
        var index = new PackedPicture[ReadCount(reader, MinPictureBytes)];
        for (var i = 0; i < index.Length; i++)
        {
            index[i] = Read(reader);
            if (!IsPossible(index[i], start))
                throw new InvalidDataException($"The index of {file.Path} is damaged at picture {i}.");
        }
        return index;
    }

    private static void Write(BinaryWriter writer, PackedPicture picture)
    {
        writer.Write(picture.Name);
        writer.Write(picture.Width);
        writer.Write(picture.Height);
        writer.Write(picture.Frames);
        writer.Write(picture.PixelsPerUnit);
        writer.Write(picture.PivotX);
        writer.Write(picture.PivotY);
        Write(writer, picture.ClickableArea);
        writer.Write(picture.Marks.Count);
        foreach (var mark in picture.Marks)
        {
            writer.Write(mark.Kind);
            writer.Write(mark.X);
            writer.Write(mark.Y);
            writer.Write(mark.Colour);
        }
        Write(writer, picture.VisibleStrips);
        Write(writer, picture.VisibleStripsBesideCaster);
        writer.Write(picture.Offset);
        writer.Write(picture.Length);
        writer.Write(picture.SmallLength);
    }

    // Checks the count before an array is allocated: in a damaged file it could be gigabytes.
    private static int ReadCount(BinaryReader reader, int minEntryBytes)
    {
        var count = reader.ReadInt32();
        return count >= 0 && count <= (reader.BaseStream.Length - reader.BaseStream.Position) / minEntryBytes
            ? count
            : throw new InvalidDataException($"The pack is too short for {count} entries.");
    }

    private static bool IsPossible(PackedPicture picture, long end) =>
        picture is { Width: > 0 and <= MaxSize, Height: > 0 and <= MaxSize, Frames: > 0 and <= MaxSize, Offset: >= 0, Length: >= 0, SmallLength: >= 0 }
        && picture.PixelsPerUnit is > 0 and <= MaxSize && picture.Offset <= end - picture.Length - picture.SmallLength;

    private static PackedPicture Read(BinaryReader reader) => new()
    {
        Name = reader.ReadString(),
        Width = reader.ReadInt32(),
        Height = reader.ReadInt32(),
        Frames = reader.ReadInt32(),
        PixelsPerUnit = reader.ReadSingle(),
        PivotX = reader.ReadSingle(),
        PivotY = reader.ReadSingle(),
        ClickableArea = ReadNumbers(reader),
        Marks = ReadMarks(reader),
        VisibleStrips = ReadNumbers(reader),
        VisibleStripsBesideCaster = ReadNumbers(reader),
        Offset = reader.ReadInt64(),
        Length = reader.ReadInt32(),
        SmallLength = reader.ReadInt32(),
    };

    private static void Write(BinaryWriter writer, IReadOnlyList<float> numbers)
    {
        writer.Write(numbers.Count);
        foreach (var number in numbers)
            writer.Write(number);
    }

    private static PictureMark[] ReadMarks(BinaryReader reader)
    {
        var marks = new PictureMark[ReadCount(reader, MinMarkBytes)];
        for (var i = 0; i < marks.Length; i++)
            marks[i] = new PictureMark(reader.ReadString(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadUInt32());
        return marks;
    }

    private static float[] ReadNumbers(BinaryReader reader)
    {
        var numbers = new float[ReadCount(reader, sizeof(float))];
        for (var i = 0; i < numbers.Length; i++)
            numbers[i] = reader.ReadSingle();
        return numbers;
    }
}
