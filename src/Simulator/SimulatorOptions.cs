using System.Globalization;

namespace Harborside.Simulator;

/// <summary>What was written behind the program's name.</summary>
internal sealed record SimulatorOptions(int Days, string Folder)
{
    public const string Usage = "[DAYS] [--save NEW-FOLDER]";

    /// <summary>Null when the words make no sense.</summary>
    public static SimulatorOptions? Parse(string[] words) => words switch
    {
        [] => Parse(["60"]),
        [var days] => Parse([days, "--save", Directory.CreateTempSubdirectory("harborside-simulate-").FullName]),
        [var text, "--save", var folder] when int.TryParse(text, CultureInfo.InvariantCulture, out var days) && days > 0 && IsFree(folder) =>
            new SimulatorOptions(days, Path.GetFullPath(folder)),
        _ => null,
    };

    // Nobody's game is overwritten.
    private static bool IsFree(string folder) => !Directory.Exists(folder) || !Directory.EnumerateFileSystemEntries(folder).Any();
}
