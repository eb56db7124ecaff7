using System.Globalization;

namespace Harborside.Simulator;

/// <summary>What was written behind the program's name.</summary>
internal sealed class SimulatorOptions : IDisposable
{
    public static readonly string Usage = "[DAYS] [--careless | --generous] [--save NEW-FOLDER] | --event | --neighbours | [DAYS] --habit "
        + string.Join('|', Simulator.Habit.All.Select(static habit => habit.Name));

    private DirectoryInfo? _throwaway;

    public int Days { get; private set; } = 60;

    /// <summary>Whether the island is played that passes by, not the town.</summary>
    public bool PlaysEvent { get; private set; }

    /// <summary>Whether the towns of the neighbours are built anew from their plans.</summary>
    public bool BuildsNeighbours { get; private set; }

    /// <summary>When the player comes, if that is what matters.</summary>
    public Habit? Habit { get; private set; }

    public Func<SimulatedGame, Diary, Player> CreatePlayer { get; private set; } = (game, diary) => new SensiblePlayer(game, diary);

    /// <summary>Where the town is kept; for as long as the program runs if nothing else was said.</summary>
    public string Folder { get => field ??= (_throwaway = Directory.CreateTempSubdirectory("harborside-simulate-")).FullName; private set; }

    /// <summary>Null when the words make no sense.</summary>
    public static SimulatorOptions? Parse(ReadOnlySpan<string> words)
    {
        var options = new SimulatorOptions();
        while (words is [var word, .. var rest])
        {
            words = rest;
            if (int.TryParse(word, CultureInfo.InvariantCulture, out var days) && days > 0)
            {
                options.Days = days;
            }
            else if (word == "--careless")
            {
                options.CreatePlayer = (game, diary) => new CarelessPlayer(game, diary);
            }
            else if (word == "--generous")
            {
                options.CreatePlayer = (game, diary) => new GenerousPlayer(game, diary);
            }
            else if (word == "--event")
            {
                options.PlaysEvent = true;
            }
            else if (word == "--neighbours")
            {
                options.BuildsNeighbours = true;
            }
            else if (word == "--habit" && rest is [var name, ..] && Simulator.Habit.Find(name) is { } habit)
            {
                options.Habit = habit;
                words = rest[1..];
            }
            else if (word == "--save" && rest is [var folder, ..] && IsFree(folder))
            {
                options.Folder = Path.GetFullPath(folder);
                words = rest[1..];
            }
            else
            {
                return null;
            }
        }
        return options;
    }

    public void Dispose() => _throwaway?.Delete(recursive: true);

    // Nobody's game is overwritten.
    private static bool IsFree(string folder) => !Directory.Exists(folder) || !Directory.EnumerateFileSystemEntries(folder).Any();
}
