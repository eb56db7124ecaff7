using System.IO.Compression;
using System.Text;

namespace Harborside.Protocol;

/// <summary>Compresses long texts that are sent between game and server: UTF-8, GZip, Base64.</summary>
public static class TavrinStringCompression
{
    /// <summary>The maximum size of a decompressed text in bytes: far more than any text of the game.</summary>
    public const int MaxTextBytes = 64 << 20;

    /// <summary>
    /// The maximum size of a decompressed save in bytes: ten times the largest town. It limits the work that players can cause on a server.
    /// </summary>
    public const int MaxSaveBytes = 8 << 20;

    public static string Pack(string text) => Convert.ToBase64String(Compress(text));

    /// <exception cref="FormatException">The text is no Base64.</exception>
    /// <exception cref="InvalidDataException">The content is no GZip data, or the text is too long.</exception>
    public static string Unpack(string packed) => Decompress(Convert.FromBase64String(packed));

    public static byte[] Compress(string text)
    {
        var buffer = new MemoryStream();
        using (var gzip = new GZipStream(buffer, CompressionLevel.Fastest))
            gzip.Write(Encoding.UTF8.GetBytes(text));
        return buffer.ToArray();
    }

    /// <exception cref="InvalidDataException">The bytes are no GZip data, or the text is too long.</exception>
    public static string Decompress(byte[] bytes)
    {
        using var gzip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        return Encoding.UTF8.GetString(gzip.ReadToEnd(MaxTextBytes));
    }

    /// <summary>Returns the decompressed size of a save in bytes.</summary>
    /// <exception cref="InvalidDataException">The bytes are no GZip data, or the save is too large.</exception>
    public static int Measure(byte[] bytes)
    {
        using var gzip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        var buffer = new byte[81920];
        var size = 0;
        while (gzip.Read(buffer) is > 0 and var count)
        {
            size += count;
            if (size > MaxSaveBytes)
                throw new InvalidDataException($"The town is larger than {MaxSaveBytes} bytes");
        }
        return size;
    }
}
