using Harborside.Engine;

namespace Harborside.Game.Persistence;

/// <summary>How the last load or save of a package's file ended.</summary>
public enum SaveError
{
    None = 0,
    DiskFull = 1,
    CreateDirectoryUnauthorizedException = 2,
    Unknown = 3,
}

/// <summary>
/// The one file of a package that keeps its state apart from the game's save. It is read and written whole and has no history.
/// Only one object at a time may stand for a file.
/// </summary>
public sealed class SaveFile(string filePath, SaveObject root)
{
    private Task<SaveError> _writing = Task.FromResult(SaveError.None);

    public string FilePath { get; } = filePath;

    public SaveObject Root { get; private set; } = root;

    public SaveError Error { get; private set; }

    private string BackupPath => FilePath + "_back";

    /// <summary>A file with nothing in it yet. Nothing is read or written.</summary>
    public static SaveFile New(string filePath) => new(filePath, new SaveObject());

    /// <summary>Reads a file; one that doesn't exist is an empty one. After any error the caller goes on with a new file.</summary>
    public static SaveError TryLoad(string filePath, out SaveFile file)
    {
        file = New(filePath);
        return file.Load();
    }

    /// <summary>Reads the file into a new root. When that fails, the old one stays.</summary>
    public SaveError Load()
    {
        try
        {
            if (!File.Exists(FilePath) && File.Exists(BackupPath))
                File.Move(BackupPath, FilePath);
            Root = new SaveObject(File.Exists(FilePath) ? Read() : []);
            return Error = SaveError.None;
        }
        catch (Exception exception)
        {
            Log.Warning($"Unable to load {FilePath}: {exception.Message}");
            return Error = GetError(exception);
        }
    }

    /// <summary>Writes the file. It never raises.</summary>
    public SaveError Save() => SaveInBackground().Result;

    /// <summary>Like <see cref="Save"/>, but the game plays on while the disk works.</summary>
    public Task<SaveError> SaveInBackground()
    {
        _writing.Wait();
        var save = new TaggedWriter().Write(Root.Data);
        return _writing = Task.Run(() => Error = Write(save));
    }

    // A damaged file is set aside first, so that no save replaces it.
    private Dictionary<string, object?> Read()
    {
        try
        {
            var root = TaggedFile.Read(FilePath, out var isWhole);
            return isWhole ? root : throw new FormatException("Checksum doesn't fit.");
        }
        catch (Exception error) when (error is FormatException or IOException and not (FileNotFoundException or FileLockedException))
        {
            SafeFile.SetAside(FilePath);
            throw;
        }
    }

    private SaveError Write(ReadOnlyMemory<byte> save)
    {
        try
        {
            if (Path.GetDirectoryName(FilePath) is { Length: > 0 } folder)
                Directory.CreateDirectory(folder);
            TaggedFile.Write(FilePath, save.Span);
            File.Delete(BackupPath);
            return SaveError.None;
        }
        catch (Exception exception)
        {
            Log.Warning($"Unable to save {FilePath}: {exception.Message}");
            return GetError(exception);
        }
    }

    private static SaveError GetError(Exception exception) => exception switch
    {
        _ when SafeFile.IsDiskFull(exception) => SaveError.DiskFull,
        UnauthorizedAccessException or { InnerException: UnauthorizedAccessException } => SaveError.CreateDirectoryUnauthorizedException,
        _ => SaveError.Unknown,
    };
}
