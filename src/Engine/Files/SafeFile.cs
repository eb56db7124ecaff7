namespace Harborside.Engine;

/// <summary>
/// Files that are replaced as a whole: whatever ends the program, the old content or the new one is there, never half of one.
/// </summary>
public static class SafeFile
{
    private const int Attempts = 20;
    private const int MillisecondsBetweenAttempts = 50;

    // "No space left on device", and the two codes that Windows has for it.
    private static readonly int[] DiskFullCodes = [28, unchecked((int)0x80070070), unchecked((int)0x80070027)];

    /// <summary>Writes the content beside the file, waits until the disk has it, then puts it in the file's place in one step.</summary>
    /// <param name="path">The file.</param>
    /// <param name="content">What will be in it.</param>
    /// <param name="temporaryPath">Where to write first: a name in the same folder; the path followed by "_temp" when left out.</param>
    /// <param name="end">What follows the content.</param>
    /// <param name="previousPath">Where the old content stays; nowhere when left out.</param>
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

    /// <summary>Reads a whole file. One that can't even be opened for a second raises a <see cref="FileLockedException"/>.</summary>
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

    /// <summary>Renames a file that makes no sense to its reader, so that it can still be rescued and nothing writes over it.</summary>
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

    /// <summary>Whether an error, or one that it was caused by, says that there is no room left.</summary>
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
        catch (Exception exception) when (MayPass(exception))
        {
            throw new FileLockedException(path, exception);
        }
    }

    // Virus scanners, indexers and backup tools hold a file for a moment.
    private static void Retry(Action action)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                action();
                return;
            }
            catch (Exception exception) when (attempt < Attempts && MayPass(exception))
            {
                Thread.Sleep(MillisecondsBetweenAttempts);
            }
        }
    }

    private static bool MayPass(Exception exception) =>
        exception is UnauthorizedAccessException or IOException and not (FileNotFoundException or DirectoryNotFoundException);
}
