using System.Globalization;

namespace Harborside.Simulator;

/// <summary>The command-line options of the simulator.</summary>
internal sealed class SimulatorOptions : IDisposable
{
    public static readonly string Usage = "[DAYS] [--careless | --generous] [--save NEW-FOLDER] | --event | --neighbours "
        + "| [DAYS] --habit " + string.Join('|', Simulator.Habit.All.Select(static habit => habit.Name));

    private DirectoryInfo? _temporaryFolder;

    public int Days { get; private set; } = 60;

    /// <summary>Whether to play on the event island instead of in the town.</summary>
    public bool PlaysEvent { get; private set; }

    /// <summary>Whether to build the towns of the neighbours from their plans.</summary>
    public bool BuildsNeighbours { get; private set; }

    /// <summary>The habit to simulate; null for the usual simulation.</summary>
    public Habit? Habit { get; private set; }

    public Func<SimulatedGame, ActionLog, Player> CreatePlayer { get; private set; } = (game, log) => new SensiblePlayer(game, log);

    /// <summary>The game's data folder. By default, a temporary one that is deleted at the end.</summary>
    public string Folder
    {
        get => field ??= (_temporaryFolder = Directory.CreateTempSubdirectory("harborside-simulate-")).FullName;
        private set;
    }

    /// <summary>Returns null if the arguments are invalid.</summary>
    public static SimulatorOptions? Parse(ReadOnlySpan<string> arguments)
    {
        var options = new SimulatorOptions();
        while (arguments is [var argument, .. var rest])
        {
            arguments = rest;
            if (int.TryParse(argument, CultureInfo.InvariantCulture, out var days) && days > 0)
            {
                options.Days = days;
            }
            else if (argument == "--careless")
            {
                options.CreatePlayer = (game, log) => new CarelessPlayer(game, log);
            }
            else if (argument == "--generous")
            {
                options.CreatePlayer = (game, log) => new GenerousPlayer(game, log);
            }
            else if (argument == "--event")
            {
                options.PlaysEvent = true;
            }
            else if (argument == "--neighbours")
            {
                options.BuildsNeighbours = true;
            }
            else if (argument == "--habit" && rest is [var name, ..] && Simulator.Habit.Find(name) is { } habit)
            {
                options.Habit = habit;
                arguments = rest[1..];
            }
            else if (argument == "--save" && rest is [var folder, ..] && IsFree(folder))
            {
                options.Folder = Path.GetFullPath(folder);
                arguments = rest[1..];
            }
            else
            {
                return null;
            }
        }
        return options;
    }

    public void Dispose() => _temporaryFolder?.Delete(recursive: true);

    // An existing game must not be overwritten.
    private static bool IsFree(string folder) => !Directory.Exists(folder) || !Directory.EnumerateFileSystemEntries(folder).Any();
}
