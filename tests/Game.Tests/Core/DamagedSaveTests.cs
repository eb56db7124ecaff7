using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Core;

/// <summary>
/// Starts the game with a damaged newest save: this one or the previous one must be loaded, in reasonable time and memory.
/// </summary>
public sealed class DamagedSaveTests(DamagedSaveTests.PlayedDay day) : IClassFixture<DamagedSaveTests.PlayedDay>
{
    private const string VersionKey = "_migration_version_";
    private const long MaxMemory = 1_000_000_000;

    // A loop up to an absurd number takes minutes. Anything else takes only a few seconds, even on a busy machine.
    private static readonly TimeSpan MaxTime = TimeSpan.FromSeconds(30);

    private static readonly object?[] WrongTypes = [null, "text", 0.5, 1, 1L, true, new List<object?>(), new Dictionary<string, object?>()];

    [Theory]
    [InlineData("CloudStorageRoot", 1, true)]
    [InlineData("CloudStorageRoot/GameRoot", null, true)]
    [InlineData("CloudStorageRoot/GameRoot/Balance/Balance/Cash", 0.5, true)]
    [InlineData("CloudStorageRoot/GameRoot/GameState/FirstPlayTimeDateTime", long.MaxValue, true)]
    [InlineData("CloudStorageRoot/GameRoot/XPLevel/Level", int.MinValue, false)]
    [InlineData("CloudStorageRoot/GameRoot/Balance/Balance/Crane72h", 1_000_000_000_000, false)]
    [InlineData("CloudStorageRoot/GameRoot/Balance/Balance/SilverTreasureChest", 1_000_000_000_000_000, false)]
    [InlineData("ForeverRoot/GameServer/WebService/LastResponse", "property.ongoingCollect.predefinedTargets = []", false)]
    public void Wrong_value_loses_a_day_at_most_and_the_player_is_told(string path, object? value, bool isPreviousSave)
    {
        var root = TaggedReader.ReadMap(day.Save);
        var keys = path.Split('/');
        var node = keys[..^1].Aggregate(root, (map, key) => (Dictionary<string, object?>)map[key]!);
        node[keys[^1]] = value;
        AssertStarts(Write(root), isPreviousSave, isReadable: true);
    }

    [Fact]
    public void Wrong_bit_in_a_key_loses_a_day_at_most_and_the_player_is_told()
    {
        byte[] save = [.. day.Save];
        save[save.AsSpan().IndexOf("GameRoot"u8)] ^= 1;
        AssertStarts(save, isPreviousSave: true, isReadable: false);
    }

    [Theory]
    [InlineData("ForeverRoot")]
    [InlineData("DeviceRoot")]
    [InlineData("CloudStorageRoot/GameRoot")]
    public void Save_of_a_newer_game_version_is_neither_loaded_nor_changed(string path)
    {
        var root = TaggedReader.ReadMap(day.Save);
        path.Split('/').Aggregate(root, (map, key) => (Dictionary<string, object?>)map[key]!)[VersionKey] = 999;
        using var time = new TestTime(day.End);
        var (folder, newest) = (WriteSaves(time, Write(root)), Write(root));
        GameScenes.Start(time.Application);
        time.AwaitScene("Welcome");
        time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        time.Frames(60);
        Assert.Null(((IModelSceneRequest)Loader.LastSceneRequest!).Model);
        var notice = time.Application.Scenes.Find<WelcomeScenePopupManagerView>()!.GenericPopup;
        Assert.True(notice.Object.IsActiveInScene);
        time.Application.Quit();
        Assert.Equal(["Data1", "Data2"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());
        Assert.Equal(newest, File.ReadAllBytes(Path.Combine(folder, "Data2")));
    }

    [Fact(Explicit = true)]
    public void Three_thousand_wrong_bits_lose_a_day_at_most() => Try(3000, FlipBit);

    [Fact(Explicit = true)]
    public void Thousand_wrong_types_lose_a_day_at_most() =>
        Try(1000, random => Change(random, _ => WrongTypes[random.Next(WrongTypes.Length)]));

    [Fact(Explicit = true)]
    public void Thousand_absurd_numbers_lose_a_day_at_most() => Try(1000, random => Change(random, value => MakeAbsurd(value, random)));

    [Fact(Explicit = true)]
    public void Thousand_absurd_values_of_game_data_from_a_server_lose_no_progress()
    {
        var lines = Resources.Content.ReadText("Properties/korv2.objects.properties")!.Split('\n')
            .Where(line => PropertiesFileParser.ParseLine(line, out var key, out _, out _) && !key.Contains('*')
                && key is not "featureFlags.welcomeSceneEnabled").ToList();
        Try(1000, random =>
        {
            PropertiesFileParser.ParseLine(lines[random.Next(lines.Count)], out var key, out var value, out _);
            var line = $"property.{key} = {MakeAbsurd(value!, random)}";
            var root = TaggedReader.ReadMap(day.Save);
            new StorageDictionary(root).GetStorageDict("ForeverRoot").GetStorageDict("GameServer").GetStorageDict("WebService").Set("LastResponse", line);
            return ($"{line} (was {value})", Write(root));
        });
    }

    private static Game CurrentGame => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;

    private void Try(int count, Func<Random, (string Description, byte[] Save)> damage)
    {
        var faults = new ConcurrentBag<string>();
        Parallel.For(0, count, new ParallelOptions { MaxDegreeOfParallelism = 3 }, seed =>
        {
            var (description, save) = damage(new Random(seed));
            using var time = new TestTime(day.End);
            if (Start(time, save) is { } fault)
                faults.Add($"{description}: {fault}");
        });
        Assert.True(faults.IsEmpty, string.Join("\n", faults.Order()));
    }

    private void AssertStarts(byte[] newest, bool isPreviousSave, bool isReadable)
    {
        using var time = new TestTime(day.End);
        Assert.Null(Start(time, newest));
        Assert.Equal(isPreviousSave, IsPlayerTold(CurrentGame));

        // The player must be told again if a new session begins before they have read the message.
        Assert.Equal(isPreviousSave, IsPlayerTold(((IModelSceneRequest)Loader.LastSceneRequest!).Model!.StartGame()));
        time.Application.Quit();

        // A save that can be read but not played is kept, because a later version of the game may be able to load it.
        var folder = Path.Combine(time.Application.DataFolder, "Storage");
        Assert.Equal(isPreviousSave, File.Exists(Path.Combine(folder, "Data3")));
        Assert.Equal(!isReadable, File.Exists(Path.Combine(folder, "damaged1_Data2")));
        if (isPreviousSave && isReadable)
            Assert.Equal(newest, File.ReadAllBytes(Path.Combine(folder, "Data2")));
    }

    private static bool IsPlayerTold(Game game) =>
        game.PopupManager.IsPopupRequested<GenericPopupRequest>(request => request.AnalyticsScreenName == "storage_damaged");

    private string? Start(TestTime time, byte[] newest)
    {
        WriteSaves(time, newest);
        var (start, memory) = (Stopwatch.StartNew(), GC.GetAllocatedBytesForCurrentThread());
        try
        {
            time.EnterTown();
            time.Frames(30);

            // This component is created last, so the whole scene exists.
            Assert.NotNull(time.Application.Scenes.Find<Harborside.Game.Core.AutoSaver>());
        }
        catch (Exception exception)
        {
            return exception.Message;
        }
        if (start.Elapsed > MaxTime)
            return $"takes {start.Elapsed.TotalSeconds} s";
        if (GC.GetAllocatedBytesForCurrentThread() - memory > MaxMemory)
            return "uses too much memory";
        var buildings = CurrentGame.IslandsManager.GetTotalBuildingCount();
        return buildings == day.Buildings ? null : $"{buildings} of {day.Buildings} buildings";
    }

    // Writes an undamaged save, followed by the given one.
    private string WriteSaves(TestTime time, byte[] newest)
    {
        var folder = Directory.CreateDirectory(Path.Combine(time.Application.DataFolder, "Storage")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "Data1"), day.Save);
        File.WriteAllBytes(Path.Combine(folder, "Data2"), newest);
        return folder;
    }

    private (string Description, byte[] Save) FlipBit(Random random)
    {
        byte[] save = [.. day.Save];
        var bit = random.Next(save.Length * 8);
        save[bit / 8] ^= (byte)(1 << (bit % 8));
        return ($"bit {bit}", save);
    }

    // Adds a valid checksum, as if the game itself had written the save.
    private static byte[] Write(Dictionary<string, object?> root)
    {
        var file = Path.GetTempFileName();
        TaggedFile.Write(file, new TaggedWriter().Write(root).Span);
        var save = File.ReadAllBytes(file);
        File.Delete(file);
        return save;
    }

    private (string Description, byte[] Save) Change(Random random, Func<object?, object?> change)
    {
        var root = TaggedReader.ReadMap(day.Save);
        var changesByPath = new Dictionary<string, List<Action>>();
        var description = "";
        Collect("", root);
        var groups = changesByPath.OrderBy(group => group.Key, StringComparer.Ordinal).ToList();
        var (path, changes) = groups[random.Next(groups.Count)];
        changes[random.Next(changes.Count)]();
        return ($"{path} = {description}", Write(root));

        // Collects the possible changes by path. List elements and keys with numbers share a path, because their values are alike.
        void Collect(string path, Dictionary<string, object?> map)
        {
            // The version is left out: a higher one isn't damage, but means a newer game.
            foreach (var (key, value) in map.Where(entry => entry.Key != VersionKey).ToList())
            {
                var keyPath = $"{path}/{(key.Any(char.IsDigit) ? "#" : key)}";
                Add(keyPath, value, changed => map[key] = changed);
                if (value is Dictionary<string, object?> inner)
                    Collect(keyPath, inner);
                if (value is not List<object?> list)
                    continue;
                for (var index = 0; index < list.Count; index++)
                {
                    var item = index;
                    Add($"{keyPath}[]", list[item], changed => list[item] = changed);
                    if (list[item] is Dictionary<string, object?> element)
                        Collect($"{keyPath}[]", element);
                }
            }
        }

        void Add(string keyPath, object? value, Action<object?> set)
        {
            if (!changesByPath.TryGetValue(keyPath, out var changes))
                changesByPath.Add(keyPath, changes = []);
            changes.Add(() =>
            {
                var changed = change(value);
                set(changed);
                description = $"{changed ?? "null"} ({changed?.GetType().Name}), was {value}";
            });
        }
    }

    private static object? MakeAbsurd(object? value, Random random) => value switch
    {
        int => random.GetItems([-1, int.MinValue, int.MaxValue, 1_000_000_000], 1)[0],
        long => random.GetItems([-1, long.MinValue, long.MaxValue, 1_000_000_000_000, 1_000_000_000_000_000], 1)[0],
        float => random.GetItems([-1, float.NaN, float.PositiveInfinity, float.NegativeInfinity, 1e30f, -1e30f], 1)[0],
        double => random.GetItems([-1, double.NaN, double.PositiveInfinity, double.NegativeInfinity, 1e300, -1e300, 1e10], 1)[0],
        _ => value,
    };

    private static string MakeAbsurd(string value, Random random) => value switch
    {
        "true" => "false",
        "false" => "true",
        _ when value.StartsWith('[') => random.GetItems(["[]", "[nosuch]", "[-1]"], 1)[0],
        _ when double.TryParse(value, CultureInfo.InvariantCulture, out _) => random.GetItems(["0", "-1", "2000000000"], 1)[0],
        _ when DateTime.TryParse(value, CultureInfo.InvariantCulture, out _) => random.GetItems(["0001-01-01 00:00:00", "9999-12-31 00:00:00"], 1)[0],
        _ when value.Contains(',', StringComparison.Ordinal) => $"{value.Split(',')[0]},{random.GetItems([0, -1, int.MaxValue], 1)[0]}",
        _ => random.GetItems(["", "nosuch"], 1)[0],
    };

    /// <summary>The save of a simulated player after the first day.</summary>
    public sealed class PlayedDay
    {
        public PlayedDay()
        {
            var folder = Directory.CreateTempSubdirectory("harborside-test-");
            using (new LogCapture())
            using (var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), folder.FullName))
            {
                var simulation = new Simulation(game, (played, log) => new SensiblePlayer(played, log));
                foreach (var _ in simulation.Run(1))
                    game.Save();
                (End, Buildings) = (game.Now, game.Session.IslandsManager.GetTotalBuildingCount());
            }
            Save = File.ReadAllBytes(Path.Combine(folder.FullName, "Storage", "Data1"));
            folder.Delete(recursive: true);
        }

        public DateTime End { get; }

        public int Buildings { get; }

        public byte[] Save { get; }
    }
}
