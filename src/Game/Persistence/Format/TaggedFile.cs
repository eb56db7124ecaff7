using Harborside.Engine;

namespace Harborside.Game.Persistence;

internal static class TaggedFile
{
    /// <summary>Reads a file that holds one map. A damaged one is set aside first, so that no save replaces it.</summary>
    /// <exception cref="FormatException">The file makes no sense.</exception>
    /// <exception cref="FileLockedException">The file can't be opened, or can't be set aside.</exception>
    public static Dictionary<string, object?> Read(string path)
    {
        try
        {
            return TaggedReader.ReadMap(SafeFile.Read(path));
        }
        catch (Exception error) when (error is FormatException or IOException and not (FileNotFoundException or FileLockedException))
        {
            SafeFile.SetAside(path);
            throw;
        }
    }
}
