using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Core;

/// <summary>Something is wrong in the newest save. The player still comes into this town or the one before it, and soon.</summary>
public sealed class DamagedSaveTests(DamagedSaveTests.PlayedDay town) : IClassFixture<DamagedSaveTests.PlayedDay>
{
    private const string VersionKey = "_migration_version_";
    private const long MaxMemory = 1_000_000_000;

    // To count to an absurd number takes minutes, anything else only a few seconds even on a busy machine.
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
    public void A_wrong_value_costs_a_day_at_most_and_the_player_hears_of_it(string path, object? value, bool isYesterday)
    {
        var root = TaggedReader.ReadMap(town.Save);
        var keys = path.Split('/');
        var node = keys[..^1].Aggregate(root, (map, key) => (Dictionary<string, object?>)map[key]!);
        node[keys[^1]] = value;
        AssertStarts(Write(root), isYesterday, isReadable: true);
    }

    [Fact]
    public void A_wrong_bit_in_a_key_costs_a_day_at_most_and_the_player_hears_of_it()
    {
        byte[] save = [.. town.Save];
        save[save.AsSpan().IndexOf("GameRoot"u8)] ^= 1;
        AssertStarts(save, isYesterday: true, isReadable: false);
    }

    [Theory]
    [InlineData("ForeverRoot")]
    [InlineData("DeviceRoot")]
    [InlineData("CloudStorageRoot/GameRoot")]
    public void The_town_of_a_newer_version_waits_for_it_untouched(string path)
    {
        var root = TaggedReader.ReadMap(town.Save);
        path.Split('/').Aggregate(root, (map, key) => (Dictionary<string, object?>)map[key]!)[VersionKey] = 999;
        using var time = new TestTime(town.End);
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
    public void Three_thousand_wrong_bits_cost_a_day_at_most() => Try(3000, FlipBit);

    [Fact(Explicit = true)]
    public void A_thousand_wrong_types_cost_a_day_at_most() =>
        Try(1000, random => Change(random, _ => WrongTypes[random.Next(WrongTypes.Length)]));

    [Fact(Explicit = true)]
    public void A_thousand_absurd_numbers_cost_a_day_at_most() => Try(1000, random => Change(random, value => MakeAbsurd(value, random)));

    [Fact(Explicit = true)]
    public void A_thousand_absurd_lines_from_a_server_cost_nobody_his_town()
    {
        var lines = Resources.Content.ReadText("Properties/korv2.objects.properties")!.Split('\n')
            .Where(line => PropertiesFileParser.ParseLine(line, out var key, out _) && !key.Contains('*') && key is not "featureFlags.welcomeSceneEnabled").ToList();
        Try(1000, random =>
        {
            PropertiesFileParser.ParseLine(lines[random.Next(lines.Count)], out var key, out var value);
            var line = $"property.{key} = {MakeAbsurd(value, random)}";
            var root = TaggedReader.ReadMap(town.Save);
            new StorageDictionary(root).GetStorageDict("ForeverRoot").GetStorageDict("GameServer").GetStorageDict("WebService").Set("LastResponse", line);
            return ($"{line} (was {value})", Write(root));
        });
    }

    private static Harborside.Game.Core.Game CurrentGame => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;

    private void Try(int count, Func<Random, (string What, byte[] Save)> damage)
    {
        var faults = new ConcurrentBag<string>();
        Parallel.For(0, count, new ParallelOptions { MaxDegreeOfParallelism = 3 }, seed =>
        {
            var (what, save) = damage(new Random(seed));
            using var time = new TestTime(town.End);
            if (Start(time, save) is { } fault)
                faults.Add($"{what}: {fault}");
        });
        Assert.True(faults.IsEmpty, string.Join("\n", faults.Order()));
    }

    private void AssertStarts(byte[] newest, bool isYesterday, bool isReadable)
    {
        using var time = new TestTime(town.End);
        Assert.Null(Start(time, newest));
        Assert.Equal(isYesterday, IsTold(CurrentGame));

        // A new session may begin before he has read it.
        Assert.Equal(isYesterday, IsTold(((IModelSceneRequest)Loader.LastSceneRequest!).Model!.StartGame()));
        time.Application.Quit();

        // The next version may be able to play what this one can only read.
        var folder = Path.Combine(time.Application.DataFolder, "Storage");
        Assert.Equal(isYesterday, File.Exists(Path.Combine(folder, "Data3")));
        Assert.Equal(!isReadable, File.Exists(Path.Combine(folder, "damaged1_Data2")));
        if (isYesterday && isReadable)
            Assert.Equal(newest, File.ReadAllBytes(Path.Combine(folder, "Data2")));
    }

    private static bool IsTold(Harborside.Game.Core.Game game) =>
        game.PopupManager.IsPopupRequested<GenericPopupRequest>(request => request.AnalyticsScreenName == "storage_damaged");

    private string? Start(TestTime time, byte[] newest)
    {
        WriteSaves(time, newest);
        var (start, memory) = (Stopwatch.StartNew(), GC.GetAllocatedBytesForCurrentThread());
        try
        {
            time.EnterTown();
            time.Frames(30);

            // It comes when all else stands.
            Assert.NotNull(time.Application.Scenes.Find<Harborside.Game.Core.AutoSaver>());
        }
        catch (Exception exception)
        {
            return exception.Message;
        }
        if (start.Elapsed > MaxTime)
            return $"takes {start.Elapsed.TotalSeconds} s";
        if (GC.GetAllocatedBytesForCurrentThread() - memory > MaxMemory)
            return "eats the memory";
        var buildings = CurrentGame.IslandsManager.GetTotalBuildingCount();
        return buildings == town.Buildings ? null : $"{buildings} of {town.Buildings} buildings";
    }

    // Yesterday's is sound.
    private string WriteSaves(TestTime time, byte[] newest)
    {
        var folder = Directory.CreateDirectory(Path.Combine(time.Application.DataFolder, "Storage")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "Data1"), town.Save);
        File.WriteAllBytes(Path.Combine(folder, "Data2"), newest);
        return folder;
    }

    private (string What, byte[] Save) FlipBit(Random random)
    {
        byte[] save = [.. town.Save];
        var bit = random.Next(save.Length * 8);
        save[bit / 8] ^= (byte)(1 << (bit % 8));
        return ($"bit {bit}", save);
    }

    // As if the game itself had written it: the checksum fits.
    private static byte[] Write(Dictionary<string, object?> root)
    {
        var file = Path.GetTempFileName();
        TaggedFile.Write(file, new TaggedWriter().Write(root).Span);
        var save = File.ReadAllBytes(file);
        File.Delete(file);
        return save;
    }

    private (string What, byte[] Save) Change(Random random, Func<object?, object?> change)
    {
        var root = TaggedReader.ReadMap(town.Save);
        var places = new Dictionary<string, List<Action>>();
        var what = "";
        Collect("", root);
        var kinds = places.OrderBy(kind => kind.Key, StringComparer.Ordinal).ToList();
        var (path, changes) = kinds[random.Next(kinds.Count)];
        changes[random.Next(changes.Count)]();
        return ($"{path} = {what}", Write(root));

        // Things that are listed or numbered differ little from each other.
        void Collect(string path, Dictionary<string, object?> map)
        {
            // A high version is no damage: the newer game that knows it gets its town back.
            foreach (var (key, value) in map.Where(entry => entry.Key != VersionKey).ToList())
            {
                var place = $"{path}/{(key.Any(char.IsDigit) ? "#" : key)}";
                Add(place, value, changed => map[key] = changed);
                if (value is Dictionary<string, object?> inner)
                    Collect(place, inner);
                if (value is not List<object?> list)
                    continue;
                for (var index = 0; index < list.Count; index++)
                {
                    var item = index;
                    Add($"{place}[]", list[item], changed => list[item] = changed);
                    if (list[item] is Dictionary<string, object?> element)
                        Collect($"{place}[]", element);
                }
            }
        }

        void Add(string place, object? value, Action<object?> set)
        {
            if (!places.TryGetValue(place, out var changes))
                places.Add(place, changes = []);
            changes.Add(() =>
            {
                var changed = change(value);
                set(changed);
                what = $"{changed ?? "null"} ({changed?.GetType().Name}), was {value}";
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

    /// <summary>A town after its first day.</summary>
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
