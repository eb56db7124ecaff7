namespace Harborside.Engine;

/// <summary>
/// Replaces files as a whole: if the program ends while it writes, the file has its old or its new content, never a part of it.
/// </summary>
public static class SafeFile
{
    private const int Attempts = 20;
    private const int MillisecondsBetweenAttempts = 50;

    // "No space left on device", and the two codes for it on Windows.
    private static readonly int[] DiskFullCodes = [28, unchecked((int)0x80070070), unchecked((int)0x80070027)];

    /// <summary>Writes the content to a temporary file, waits until it is on the disk, and then replaces the file in one step.</summary>
    /// <param name="path">The file.</param>
    /// <param name="content">Its new content.</param>
    /// <param name="temporaryPath">The temporary file, which must be in the same folder. By default, the path followed by "_temp".</param>
    /// <param name="end">More bytes, which follow the content.</param>
    /// <param name="previousPath">Where to keep the old content. By default, it is deleted.</param>
    public static void Write(
        string path, ReadOnlySpan<byte> content, string? temporaryPath = null, ReadOnlySpan<byte> end = default, string? previousPath = null)
    {
        temporaryPath ??= path + "_temp";
        using (var file = new FileStream(temporaryPath, FileMode.Create, FileAccess.ReadWrite, FileShare.None, bufferSize: 0))
        {
            file.Write(content);
            file.Write(end);
            file.Flush(flushToDisk: true);
        }
        Retry(() =>
        {
            if (previousPath != null && File.Exists(path))
                File.Replace(temporaryPath, path, previousPath);
            else
                File.Move(temporaryPath, path, overwrite: true);
        });
    }

    /// <summary>Reads a whole file. Throws a <see cref="FileLockedException"/> if it can't be opened within a second.</summary>
    public static byte[] Read(string path)
    {
        byte[] content = [];
        Retry(() =>
        {
            using var file = OpenToRead(path);
            content = new byte[file.Length];
            file.ReadExactly(content);
        });
        return content;
    }

    /// <summary>Renames a damaged file, so that it can still be rescued and isn't overwritten.</summary>
    public static void SetAside(string path)
    {
        var folder = Path.GetDirectoryName(path) ?? "";
        var number = 1;
        string aside;
        do
            aside = Path.Combine(folder, $"damaged{number++}_{Path.GetFileName(path)}");
        while (File.Exists(aside));
        try
        {
            Retry(() => File.Move(path, aside));
        }
        catch (Exception exception)
        {
            throw new FileLockedException(path, exception);
        }
    }

    /// <summary>Whether an error, or one of its causes, means that the disk is full.</summary>
    public static bool IsDiskFull(Exception? exception)
    {
        for (; exception != null; exception = exception.InnerException)
        {
            if (DiskFullCodes.Contains(exception.HResult) || exception.Message.Contains("disk full", StringComparison.OrdinalIgnoreCase))
                return true;
        }
        return false;
    }

    private static FileStream OpenToRead(string path)
    {
        try
        {
            return new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        }
        catch (Exception exception) when (MayBeTemporary(exception))
        {
            throw new FileLockedException(path, exception);
        }
    }

    // Virus scanners, indexers and backup tools lock files for a moment.
    private static void Retry(Action action)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                action();
                return;
            }
            catch (Exception exception) when (attempt < Attempts && MayBeTemporary(exception))
            {
                Thread.Sleep(MillisecondsBetweenAttempts);
            }
        }
    }

    private static bool MayBeTemporary(Exception exception) =>
        exception is UnauthorizedAccessException or IOException and not (FileNotFoundException or DirectoryNotFoundException);
}
