using System.IO.Compression;
using System.Text;
using Harborside.Protocol;

namespace Harborside.Game.Core;

/// <summary>Reads the entries of a ZIP archive in memory.</summary>
public sealed class ZipHelper : IDisposable
{
    // For all entries read from one archive together.
    private const int MaximumSize = 128 << 20;

    private readonly ZipArchive _archive;
    private int _sizeLeft = MaximumSize;

    private ZipHelper(ZipArchive archive) => _archive = archive;

    /// <exception cref="InvalidDataException">The bytes are no ZIP archive.</exception>
    public static ZipHelper Read(byte[] bytes) => new(new ZipArchive(new MemoryStream(bytes), ZipArchiveMode.Read));

    /// <exception cref="InvalidDataException">The archive has no entry of exactly this name, or its content is unreasonably large.</exception>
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
