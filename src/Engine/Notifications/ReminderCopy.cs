using System.Numerics;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Harborside.Engine;

/// <summary>
/// Copies the reminder program and everything that it needs from the game's folder: a fifth of it if .NET is part of the game, otherwise a
/// few small files.
/// </summary>
internal static partial class ReminderCopy
{
    private const string Name = "Harborside.Reminder";

    private static readonly string Program = OperatingSystem.IsWindows() ? $"{Name}.exe" : Name;

    /// <param name="gameFolder">The folder with the game's files.</param>
    /// <param name="dataFolder">The game's data folder, which will contain the copy. Each version of the game has its own, and missing
    /// files are copied again.</param>
    /// <returns>The program to start.</returns>
    public static string Create(string gameFolder, string dataFolder)
    {
        var files = FindFiles(gameFolder);
        var copies = Path.Combine(dataFolder, "Reminder");
        var copy = Path.Combine(copies, GetVersionId(files));
        Directory.CreateDirectory(copy);
        foreach (var file in files)
            CopyIfMissing(file, Path.Combine(copy, file.Name));
        var program = Path.Combine(copy, Program);

        // The game may have been unpacked by a program that ignores executable bits.
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(program, File.GetUnixFileMode(program) | UnixFileMode.UserExecute);
        foreach (var other in Directory.GetDirectories(copies).Where(other => other != copy))
            TryDelete(other);
        return program;
    }

    // The file only gets its final name when it is complete.
    private static void CopyIfMissing(FileInfo file, string copy)
    {
        if (File.Exists(copy))
            return;
        var unfinished = $"{copy}.new";
        file.CopyTo(unfinished, overwrite: true);
        File.Move(unfinished, copy);
    }

    private static List<FileInfo> FindFiles(string folder)
    {
        var found = new List<FileInfo>
        {
            new(Path.Combine(folder, Program)),
            new(Path.Combine(folder, $"{Name}.runtimeconfig.json")),
        };
        found.AddRange(new DirectoryInfo(folder).EnumerateFiles().Where(static file => Runtime().IsMatch(file.Name)));
        var (names, next) = (new List<string> { Name }, 0);
        while (next < names.Count)
        {
            // Libraries of an installed .NET aren't in this folder, and needn't be copied.
            var library = new FileInfo(Path.Combine(folder, $"{names[next++]}.dll"));
            if (!library.Exists)
                continue;
            found.Add(library);
            using var file = new PEReader(library.OpenRead());
            var facts = file.GetMetadataReader();
            names.AddRange(facts.AssemblyReferences.Select(used => facts.GetString(facts.GetAssemblyReference(used).Name)).Except(names));
        }
        return found;
    }

    private static string GetVersionId(List<FileInfo> files)
    {
        var all = string.Concat(files.Select(static file => $"{file.Name} {file.Length} {file.LastWriteTimeUtc:O}\n"));
        return $"{all.Aggregate(0u, static (sum, letter) => BitOperations.Crc32C(sum, letter)):x8}";
    }

    // On Windows, the folder of a running program can't be renamed. Such a copy keeps all of its files, and is deleted another time.
    private static void TryDelete(string copy)
    {
        try
        {
            var old = copy.EndsWith(".old", StringComparison.Ordinal) ? copy : $"{copy}.old";
            if (old != copy)
                Directory.Move(copy, old);

            // Windows doesn't delete read-only files.
            foreach (var file in Directory.GetFiles(old))
                File.SetAttributes(file, FileAttributes.Normal);
            Directory.Delete(old, recursive: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Info($"[ReminderCopy] An older copy is still in use: {exception.Message}");
        }
    }

    [GeneratedRegex(@"^(lib)?(coreclr|clrjit|hostfxr|hostpolicy|System\.Native)\.")]
    private static partial Regex Runtime();
}
