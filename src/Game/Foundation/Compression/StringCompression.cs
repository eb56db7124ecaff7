using System.IO.Compression;
using System.Text;

namespace Harborside.Game.Foundation;

/// <summary>Texts as GZip-compressed UTF-8.</summary>
public static class StringCompression
{
    // Far more than any text the game exchanges.
    private const int MaximumSize = 64 << 20;

    public static byte[] Compress(string text)
    {
        var buffer = new MemoryStream();
        using (var gzip = new GZipStream(buffer, CompressionLevel.Optimal))
            gzip.Write(Encoding.UTF8.GetBytes(text));
        return buffer.ToArray();
    }

    /// <exception cref="InvalidDataException">The bytes are no GZip data, or hold an unreasonably long text.</exception>
    public static string Decompress(byte[] bytes)
    {
        using var gzip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        return Encoding.UTF8.GetString(gzip.ReadToEnd(MaximumSize));
    }
}
