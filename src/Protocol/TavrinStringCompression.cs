using System.IO.Compression;
using System.Text;

namespace Harborside.Protocol;

/// <summary>Packs long texts for the way between game and server: UTF-8, GZip, Base64.</summary>
public static class TavrinStringCompression
{
    /// <summary>Far more than any text the game exchanges.</summary>
    public const int MaximumSize = 64 << 20;

    /// <summary>Ten times the largest town. A server unpacks those of all players, so nobody should keep it busy with nothing.</summary>
    public const int LargestTown = 8 << 20;

    public static string Pack(string text) => Convert.ToBase64String(Compress(text));

    /// <exception cref="FormatException">The text is no Base64.</exception>
    /// <exception cref="InvalidDataException">What it holds is no GZip data, or an unreasonably long text.</exception>
    public static string Unpack(string packed) => Decompress(Convert.FromBase64String(packed));

    public static byte[] Compress(string text)
    {
        var buffer = new MemoryStream();
        using (var gzip = new GZipStream(buffer, CompressionLevel.Fastest))
            gzip.Write(Encoding.UTF8.GetBytes(text));
        return buffer.ToArray();
    }

    /// <exception cref="InvalidDataException">The bytes are no GZip data, or hold an unreasonably long text.</exception>
    public static string Decompress(byte[] bytes)
    {
        using var gzip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        return Encoding.UTF8.GetString(gzip.ReadToEnd(MaximumSize));
    }

    /// <summary>The size of a town that is left packed.</summary>
    /// <exception cref="InvalidDataException">The bytes are no GZip data, or hold more than a town.</exception>
    public static int Measure(byte[] bytes)
    {
        using var gzip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        var piece = new byte[81920];
        var size = 0;
        while (gzip.Read(piece) is > 0 and var count)
        {
            size += count;
            if (size > LargestTown)
                throw new InvalidDataException($"The town is larger than {LargestTown} bytes");
        }
        return size;
    }
}
