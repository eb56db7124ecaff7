using Microsoft.Win32.SafeHandles;

namespace Harborside.Engine;

/// <summary>
/// A file that was installed with the program. After it has been opened, its content stays the same, even if an update replaces the file
/// while the game runs. Thread-safe.
/// </summary>
public sealed class ProgramFile(string path)
{
    // Allows others to delete the file. Otherwise, an update couldn't replace it on Windows.
    private readonly Lazy<SafeFileHandle> _handle = new(() => File.OpenHandle(path, share: FileShare.Read | FileShare.Delete));

    public string Path => path;

    public long Length => RandomAccess.GetLength(_handle.Value);

    /// <summary>Opens the file now, not only when it is first read.</summary>
    public void Open() => _ = _handle.Value;

    /// <exception cref="EndOfStreamException">The file has fewer bytes.</exception>
    public void Read(Span<byte> bytes, long offset)
    {
        if (RandomAccess.Read(_handle.Value, bytes, offset) != bytes.Length)
            throw new EndOfStreamException("The file is shorter than expected.");
    }

    /// <summary>Returns all bytes from an offset on.</summary>
    public byte[] ReadToEnd(long offset = 0)
    {
        var bytes = new byte[Length - offset];
        Read(bytes, offset);
        return bytes;
    }
}
