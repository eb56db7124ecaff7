using System.Buffers.Binary;
using System.Numerics;
using System.Security.Cryptography;

namespace Harborside.Engine;

/// <summary>One picture in a pack, or the frames of an animation: where its bytes lie, and what is needed to place it.</summary>
public sealed record PackedPicture
{
    public required string Name { get; init; }

    /// <summary>The size of one frame in pixels; frames stand side by side.</summary>
    public required int Width { get; init; }
    public required int Height { get; init; }
    public int Frames { get; init; } = 1;

    public float PixelsPerUnit { get; init; } = 1;

    /// <summary>The pixel that lies on the object's position, counted from the lower left corner.</summary>
    public float PivotX { get; init; }
    public float PivotY { get; init; }

    /// <summary>Pixels at the left, bottom, right and top that keep their size when the picture is stretched; none: all of it is.</summary>
    public IReadOnlyList<float> Border { get; init; } = [];

    /// <summary>The corners of the area that can be tapped: x and y in turn, in units of the world, seen from the pivot.</summary>
    public IReadOnlyList<float> TapArea { get; init; } = [];

    /// <summary>The same as points. Hundreds of houses of a town share them.</summary>
    internal Vector2[] TapCorners => field ??= [.. TapArea.Chunk(2).Select(corner => new Vector2(corner[0], corner[1]))];

    public IReadOnlyList<PictureMark> Marks { get; init; } = [];

    /// <summary>
    /// What can be seen of it, in level strips with slanted ends: foot and top of each, the left and right end of its foot, and those of its
    /// top, in pixels from the lower left corner. None: all of it.
    /// </summary>
    public IReadOnlyList<float> Strips { get; init; } = [];

    /// <summary>The same for a shadow, but without what the thing hides that casts it.</summary>
    public IReadOnlyList<float> StripsBesideCaster { get; init; } = [];

    /// <summary>The encoded pixels in the file of the pack.</summary>
    public long Offset { get; init; }
    public int Length { get; init; }

    /// <summary>
    /// The bytes of a copy of a quarter of its length, which follow on those; 0 where there is none. Whoever looks from afar needn't decode
    /// the whole.
    /// </summary>
    public int SmallLength { get; init; }
}

/// <summary>A place in a picture at which the game adds something that moves: smoke, a flag.</summary>
/// <param name="X">In units of the world, seen from the pivot, as is <paramref name="Y"/>, which runs upwards.</param>
/// <param name="Colour">As designers write it.</param>
public readonly record struct PictureMark(string Kind, float X, float Y, uint Colour);

/// <summary>
/// All pictures of the game in one file, each still encoded by itself: so a scene reads only what it shows, on several cores.
/// The index stands at the end.
/// </summary>
public static class PicturePack
{
    private const int Format = 0x34504248;   // "HBP4"
    private const int TrailerLength = sizeof(long) + sizeof(int);
    private const int SmallestPicture = 61;
    private const int SmallestMark = 13;
    private const int MaxSize = 1 << 16;

    /// <summary>How often the small copies are halved.</summary>
    public const int SmallHalvings = 2;

    /// <summary>
    /// Writes a pack as a whole or not at all. Pictures with the same pixels share their bytes, the last of which may be those of a small copy.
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

    /// <exception cref="IOException">The file can't be read, or ends too soon.</exception>
    /// <exception cref="InvalidDataException">The index makes no sense.</exception>
    internal static IReadOnlyList<PackedPicture> ReadIndex(ProgramFile file)
    {
        var end = file.Length - TrailerLength;
        Span<byte> trailer = stackalloc byte[TrailerLength];
        file.Read(trailer, Math.Max(end, 0));
        var start = BinaryPrimitives.ReadInt64LittleEndian(trailer);
        if (BinaryPrimitives.ReadInt32LittleEndian(trailer[sizeof(long)..]) != Format || start < 0 || start > end)
            throw new InvalidDataException($"{file.Path} is no pack of pictures, or one of another version.");
        using var reader = new BinaryReader(new MemoryStream(file.ReadToEnd(start)));
        var index = new PackedPicture[ReadCount(reader, SmallestPicture)];
        for (var i = 0; i < index.Length; i++)
        {
            index[i] = Read(reader);
            if (!IsPossible(index[i], start))
                throw new InvalidDataException($"The index of {file.Path} makes no sense at picture {i}.");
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
        Write(writer, picture.Border);
        Write(writer, picture.TapArea);
        writer.Write(picture.Marks.Count);
        foreach (var mark in picture.Marks)
        {
            writer.Write(mark.Kind);
            writer.Write(mark.X);
            writer.Write(mark.Y);
            writer.Write(mark.Colour);
        }
        Write(writer, picture.Strips);
        Write(writer, picture.StripsBesideCaster);
        writer.Write(picture.Offset);
        writer.Write(picture.Length);
        writer.Write(picture.SmallLength);
    }

    // A damaged number must not ask for gigabytes.
    private static int ReadCount(BinaryReader reader, int smallestSize)
    {
        var count = reader.ReadInt32();
        return count >= 0 && count <= (reader.BaseStream.Length - reader.BaseStream.Position) / smallestSize
            ? count
            : throw new InvalidDataException($"The pack can't hold {count} of them.");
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
        Border = ReadNumbers(reader),
        TapArea = ReadNumbers(reader),
        Marks = ReadMarks(reader),
        Strips = ReadNumbers(reader),
        StripsBesideCaster = ReadNumbers(reader),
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
        var marks = new PictureMark[ReadCount(reader, SmallestMark)];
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
