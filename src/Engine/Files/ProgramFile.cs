using Microsoft.Win32.SafeHandles;

namespace Harborside.Engine;

/// <summary>
/// A file that came with the program. From when it was first opened it stays as it was, even if an update puts another in its place while the
/// game runs. May be used from any thread.
/// </summary>
internal sealed class ProgramFile(string path)
{
    // Deleting is allowed, or nothing could take its place on Windows.
    private readonly Lazy<SafeFileHandle> _handle = new(() => File.OpenHandle(path, share: FileShare.Read | FileShare.Delete));

    public string Path => path;

    public long Length => RandomAccess.GetLength(_handle.Value);

    /// <summary>Holds on to it now, not only when it is first read.</summary>
    public void Open() => _ = _handle.Value;

    /// <exception cref="EndOfStreamException">There are fewer bytes.</exception>
    public void Read(Span<byte> bytes, long offset)
    {
        if (RandomAccess.Read(_handle.Value, bytes, offset) != bytes.Length)
            throw new EndOfStreamException("It ends too early.");
    }

    /// <summary>Everything from a place on.</summary>
    public byte[] ReadToEnd(long offset = 0)
    {
        var bytes = new byte[Length - offset];
        Read(bytes, offset);
        return bytes;
    }
}
