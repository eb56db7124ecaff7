namespace Harborside.Game.Persistence;

/// <summary>Result of the last load or save of a <see cref="SaveFile"/>.</summary>
public enum SaveError
{
    None = 0,
    DiskFull = 1,
    CreateDirectoryUnauthorizedException = 2,
    Unknown = 3,
}

/// <summary>
/// A save file for state that is kept apart from the game's save, such as that of the clock. It is always read and written completely, and
/// has no older versions. There must be only one object for a file at a time.
/// </summary>
public sealed class SaveFile(string filePath, SaveObject root)
{
    private Task<SaveError> _writing = Task.FromResult(SaveError.None);

    public string FilePath { get; } = filePath;

    public SaveObject Root { get; private set; } = root;

    public SaveError Error { get; private set; }

    private string BackupPath => FilePath + "_back";

    /// <summary>Creates an empty file object, without reading or writing anything.</summary>
    public static SaveFile New(string filePath) => new(filePath, new SaveObject());

    /// <summary>
    /// Reads a file; if it doesn't exist, the result is empty. After an error, the caller should continue with a new file.
    /// </summary>
    public static SaveError TryLoad(string filePath, out SaveFile file)
    {
        file = New(filePath);
        return file.Load();
    }

    /// <summary>Reads the file into a new root. If that fails, the old root stays.</summary>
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

    /// <summary>Writes the file. Errors are returned, not thrown.</summary>
    public SaveError Save() => SaveInBackground().Result;

    /// <summary>Like <see cref="Save"/>, but writes to disk on a worker thread.</summary>
    public Task<SaveError> SaveInBackground()
    {
        _writing.Wait();
        try
        {
            var save = new TaggedWriter().Write(Root.Data);
            return _writing = Task.Run(() => Error = Write(save));
        }
        catch (Exception exception)
        {
            return Task.FromResult(Error = ReportFailure(exception));
        }
    }

    // Renames a damaged file, so that the next save doesn't overwrite it.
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
            return ReportFailure(exception);
        }
    }

    private SaveError ReportFailure(Exception exception)
    {
        Log.Warning($"Unable to save {FilePath}: {exception.Message}");
        return GetError(exception);
    }

    private static SaveError GetError(Exception exception) => exception switch
    {
        _ when SafeFile.IsDiskFull(exception) => SaveError.DiskFull,
        UnauthorizedAccessException or { InnerException: UnauthorizedAccessException } => SaveError.CreateDirectoryUnauthorizedException,
        _ => SaveError.Unknown,
    };
}
