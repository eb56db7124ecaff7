using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Harborside.Packer;

/// <summary>Writes a picture in several sizes as the icon file of the program, for Windows (.ico) or macOS (.icns).</summary>
public static class ProgramIcon
{
    private static readonly int[] SizesOnWindows = [16, 24, 32, 48, 64, 128, 256];

    // The codes by which .icns files name the sizes. The last three are for high-density screens.
    private static readonly (string Type, int Size)[] TypesOnMac =
        [("icp4", 16), ("icp5", 32), ("ic07", 128), ("ic08", 256), ("ic11", 32), ("ic12", 64), ("ic13", 256)];

    public static void Save(string picture, string file)
    {
        using var whole = SKBitmap.Decode(picture);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, Path.GetExtension(file) == ".icns" ? PackForMac(whole) : PackForWindows(whole));
    }

    private static byte[] PackForWindows(SKBitmap whole)
    {
        const int headLength = 6;
        const int entryLength = 16;
        var pictures = SizesOnWindows.Select(size => (Size: size, File: Encode(whole, size))).ToList();
        using var icon = new MemoryStream();
        using var writer = new BinaryWriter(icon);
        writer.Write([0, 0, 1, 0, (byte)pictures.Count, 0]);
        var place = headLength + (entryLength * pictures.Count);
        foreach (var (size, file) in pictures)
        {
            // Width and height (0 means 256), number of palette colours, reserved, colour planes and bits per pixel (two bytes each).
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            writer.Write(file.Length);
            writer.Write(place);
            place += file.Length;
        }
        foreach (var (_, file) in pictures) writer.Write(file);
        return icon.ToArray();
    }

    private static byte[] PackForMac(SKBitmap whole)
    {
        var parts = TypesOnMac.Select(part => Part(part.Type, Encode(whole, part.Size))).SelectMany(bytes => bytes);
        return Part("icns", [.. parts]);
    }

    private static byte[] Part(string type, byte[] content)
    {
        var head = new byte[8];
        Encoding.ASCII.GetBytes(type, head);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), head.Length + content.Length);
        return [.. head, .. content];
    }

    private static byte[] Encode(SKBitmap whole, int size)
    {
        using var picture = whole.Resize(new SKSizeI(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var file = picture.Encode(SKEncodedImageFormat.Png, quality: 100);
        return file.ToArray();
    }
}
