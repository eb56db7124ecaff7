using System.IO.Compression;
using System.Text;
using Harborside.Protocol;

namespace Harborside.Game.Core;

/// <summary>Reads the entries of a ZIP archive in memory.</summary>
public sealed class ZipHelper : IDisposable
{
    // The maximum size of all entries that are read from an archive, in bytes.
    private const int MaxSize = 128 << 20;

    private readonly ZipArchive _archive;
    private int _sizeLeft = MaxSize;

    private ZipHelper(ZipArchive archive) => _archive = archive;

    /// <exception cref="InvalidDataException">The bytes aren't a ZIP archive.</exception>
    public static ZipHelper Read(byte[] bytes) => new(new ZipArchive(new MemoryStream(bytes), ZipArchiveMode.Read));

    /// <exception cref="InvalidDataException">The archive has no entry with exactly this name, or its content is too large.</exception>
    public byte[] GetBytes(string name)
    {
        var entry = _archive.GetEntry(name) ?? throw new InvalidDataException($"No '{name}' was found");
        using var stream = entry.Open();
        var content = stream.ReadToEnd(_sizeLeft);
        _sizeLeft -= content.Length;
        return content;
    }

    public string GetString(string name)
    {
        using var reader = new StreamReader(new MemoryStream(GetBytes(name)), Encoding.UTF8);
        return reader.ReadToEnd();
    }

    public void Dispose() => _archive.Dispose();
}
