using System.Security.Cryptography;
using Harborside.Engine;

namespace Harborside.Game.Persistence;

/// <summary>
/// A file with one map in the <see cref="TaggedFormat"/>. A checksum stands behind it, where readers of the format look no further: many
/// a wrong bit gives another value that makes sense.
/// </summary>
internal static class TaggedFile
{
    private const int ChecksumSize = 8;

    private static ReadOnlySpan<byte> Mark => "#sum"u8;

    /// <param name="isWhole">Whether the checksum fits. Older files have none and count as whole.</param>
    /// <exception cref="FormatException">The file makes no sense.</exception>
    /// <exception cref="FileLockedException">The file can't be opened.</exception>
    public static Dictionary<string, object?> Read(string path, out bool isWhole)
    {
        ReadOnlySpan<byte> file = SafeFile.Read(path);
        var end = file.Length - ChecksumSize;
        var start = end - Mark.Length;
        isWhole = start < 0 || !file[start..end].SequenceEqual(Mark) || file[end..].SequenceEqual(GetChecksum(file[..start]));
        return TaggedReader.ReadMap(file);
    }

    public static void Write(string path, ReadOnlySpan<byte> stream, string? temporaryPath = null, string? previousPath = null) =>
        SafeFile.Write(path, stream, temporaryPath, end: [.. Mark, .. GetChecksum(stream)], previousPath);

    private static ReadOnlySpan<byte> GetChecksum(ReadOnlySpan<byte> stream) => SHA256.HashData(stream).AsSpan(0, ChecksumSize);
}
