using Harborside.Game.World;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Simulator;

/// <summary>Simulates the first eight days of a sensible player, who also restarts the game every evening.</summary>
public sealed class PlayedWeek : IDisposable
{
    // Values that differ after each restart: counters of sessions, and the time until a friend calls for help.
    private static readonly string[] ChangedByRestarts =
    [
        "/GameStats/NumberOfTimesPlayed", "/GameState/UndeterminedTime", "/FriendEmergenciesManager/CooldownTime",
        "/FriendEmergenciesManager/LastEventCompleteTime",
    ];

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("harborside-test-");

    public PlayedWeek()
    {
        using var log = new LogCapture();
        using var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), _folder.FullName);
        var simulation = new Simulation(game, (played, log) => new SensiblePlayer(played, log));
        foreach (var day in simulation.Run(8))
        {
            Days.Add(day);
            var saved = Flatten(game);
            game.Quit(TimeSpan.Zero);
            var loaded = Flatten(game);
            LostInSaves.AddRange(saved.Except(loaded).Concat(loaded.Except(saved))
                .Where(value => !ChangedByRestarts.Contains(value.Key)).Select(value => $"day {day.Day}: {value}"));
        }
        FirstHour = [.. simulation.Log.Entries.Where(entry => entry.Time <= simulation.Start.AddHours(1))];
        Shop = simulation.Shop;
        LongestWaitForCrane = simulation.FirstHour!.LongestWait;
        Errors = [.. log.Entries.Where(entry => entry.Type is not LogType.Log).Select(entry => entry.Text)];
    }

    public List<DayReport> Days { get; } = [];

    public IReadOnlyList<ActionLog.Entry> FirstHour { get; }

    public ShopReport Shop { get; }

    /// <summary>The longest time in the first hour in which no crane was free.</summary>
    public TimeSpan LongestWaitForCrane { get; }

    /// <summary>Values that weren't the same before and after a game was loaded.</summary>
    public List<string> LostInSaves { get; } = [];

    public IReadOnlyList<string> Errors { get; }

    public void Dispose() => _folder.Delete(recursive: true);

    private static Dictionary<string, object?> Flatten(SimulatedGame game)
    {
        var (values, tiles) = (new Dictionary<string, object?>(), game.Session.Properties.BuildingPropertiesList);
        Add("", game.Save().InternalDictionary);
        return values;

        // Scenery is left out: it is created from the map, and each start adds some where a sign has disappeared.
        bool IsScenery(Dictionary<string, object?> map) =>
            map.GetValueOrDefault("ViewAssetName") is string name && tiles.GetGridTileProperties(name) is SceneryProperties;

        void Add(string path, object? value)
        {
            if (value is Dictionary<string, object?> map)
            {
                if (!IsScenery(map))
                    map.ToList().ForEach(entry => Add($"{path}/{entry.Key}", entry.Value));
            }
            else if (value is List<object?> list)
                list.Index().ToList().ForEach(item => Add($"{path}/{item.Index}", item.Item));
            else
                values.Add(path, value);
        }
    }
}
