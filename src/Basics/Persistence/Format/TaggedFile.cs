using System.Security.Cryptography;

namespace Harborside.Game.Persistence;

/// <summary>
/// Reads and writes files that contain one map in the <see cref="TaggedFormat"/>, followed by a checksum. Without it, many damaged bits
/// would go unnoticed, because they only change a value. Code that reads just the format ignores the checksum.
/// </summary>
internal static class TaggedFile
{
    private const int ChecksumSize = 8;

    private static ReadOnlySpan<byte> ChecksumMarker => "#sum"u8;

    /// <param name="isWhole">Whether the checksum matches. True for older files, which have none.</param>
    /// <exception cref="FormatException">The content isn't in the format.</exception>
    /// <exception cref="FileLockedException">The file can't be opened.</exception>
    public static Dictionary<string, object?> Read(string path, out bool isWhole)
    {
        ReadOnlySpan<byte> file = SafeFile.Read(path);
        var end = file.Length - ChecksumSize;
        var start = end - ChecksumMarker.Length;
        isWhole = start < 0 || !file[start..end].SequenceEqual(ChecksumMarker) || file[end..].SequenceEqual(GetChecksum(file[..start]));
        return TaggedReader.ReadMap(file);
    }

    public static void Write(string path, ReadOnlySpan<byte> stream, string? temporaryPath = null, string? previousPath = null) =>
        SafeFile.Write(path, stream, temporaryPath, end: [.. ChecksumMarker, .. GetChecksum(stream)], previousPath);

    private static ReadOnlySpan<byte> GetChecksum(ReadOnlySpan<byte> stream) => SHA256.HashData(stream).AsSpan(0, ChecksumSize);
}
