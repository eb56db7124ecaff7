using System.IO.Compression;
using System.Text;
using Harborside.Protocol;

namespace Harborside.Game.Core;

/// <summary>Reads the entries of a ZIP archive in memory, or writes a new archive to a file.</summary>
public sealed class ZipHelper : IDisposable
{
    // The maximum size of all entries that are read from an archive, in bytes.
    private const int MaxSize = 128 << 20;

    private readonly ZipArchive _archive;
    private int _sizeLeft = MaxSize;

    private ZipHelper(ZipArchive archive) => _archive = archive;

    /// <summary>The names of all entries.</summary>
    public IEnumerable<string> Entries => _archive.Entries.Select(entry => entry.FullName);

    /// <exception cref="InvalidDataException">The bytes aren't a ZIP archive.</exception>
    public static ZipHelper Read(byte[] bytes) => new(new ZipArchive(new MemoryStream(bytes), ZipArchiveMode.Read));

    /// <summary>Begins a new archive, which replaces the file if there is one. It is complete when the object is disposed.</summary>
    public static ZipHelper CreateNew(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        return new(new ZipArchive(File.Create(path), ZipArchiveMode.Create));
    }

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

    /// <summary>Adds an entry whose content is written to the returned stream. Dispose the stream before you add the next entry.</summary>
    public Stream CreateEntryStream(string name) => _archive.CreateEntry(name).Open();

    public void Add(string name, string text) => Add(name, Encoding.UTF8.GetBytes(text));

    public void Add(string name, byte[] bytes)
    {
        using var stream = CreateEntryStream(name);
        stream.Write(bytes);
    }

    /// <summary>Adds a copy of a file.</summary>
    public void AddFile(string name, string path) => _archive.CreateEntryFromFile(path, name);

    public void Dispose() => _archive.Dispose();
}
