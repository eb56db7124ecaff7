using System.IO.Compression;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Quests;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Persistence;

public sealed class MigratorTests
{
    private const string VersionKey = "_migration_version_";

    private readonly Dictionary<string, object?> _storage = [];

    [Fact]
    public void Only_missing_steps_run_and_a_failing_one_leaves_the_version()
    {
        _storage[VersionKey] = 1;
        Migrate(new Step("A"), new Step("B"), new Step("C"));
        Assert.Equal([VersionKey, "B", "C"], _storage.Keys);
        Assert.Equal(3, _storage[VersionKey]);

        var error = Assert.Throws<InvalidOperationException>(() => Migrate([.. "ABCDB".Select(key => new Step(key.ToString()))]));
        Assert.Equal("Game Migrator 'Step' failed! currentVersion=4->5, MigrationVersion=3, Migrators.Count=5", error.Message);
        Assert.IsType<ArgumentException>(error.InnerException);
        Assert.Equal(3, _storage[VersionKey]);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(-1)]
    [InlineData(1L)]
    [InlineData("1")]
    public void Impossible_version_is_an_error(object version)
    {
        _storage[VersionKey] = version;
        var error = Assert.ThrowsAny<InvalidOperationException>(() => Migrate(new Step("A")));
        Assert.Equal(
            $"Game Migration failed! MigrationVersion has been corrupted! Expected int between 0 and 1, Found {version}", error.Message);
    }

    [Fact]
    public void Migration_steps_find_and_move_only_values_of_the_expected_type()
    {
        var town = new Dictionary<string, object?> { ["ids"] = new List<object?> { 1, 2, 1 }, ["level"] = 5 };
        _storage["island"] = new Dictionary<string, object?> { ["town"] = town };
        Assert.True(_storage.MigratorTryGetStorage(out var found, "island", "town"));
        Assert.Same(town, found);
        Assert.False(_storage.MigratorTryGetStorage(out _, "island", "town", "level"));
        Assert.False(_storage.MigratorTryGetStorage(out _));
        Assert.True(town.MigratorTryGetValue("ids", out HashSet<int>? ids));
        Assert.Equal([1, 2], ids);
        Assert.False(town.MigratorTryGetValue("ids", out HashSet<long>? _));
        Assert.Equal((5, 7L), (town.MigratorGetValue("level", 7), town.MigratorGetValue("level", 7L)));

        _storage.MigratorGetStorage("island").MigratorTryMoveStorage(_storage, "town");
        _storage.MigratorTryMoveStorage(town, "none");
        Assert.Equal(["island", "town"], _storage.Keys);
        Assert.Empty(_storage.MigratorGetStorage("island"));
    }

    /// <summary>OldTown.br is a save of an older version, after 60 days of play.</summary>
    [Fact]
    public void Town_of_an_older_version_loses_nothing_when_it_is_loaded_and_saved_again()
    {
        using var time = new TestTime(new DateTime(2026, 12, 30, 8, 0, 0, DateTimeKind.Utc));
        using var log = new LogCapture();
        using var save = new MemoryStream();
        using (var file = new BrotliStream(File.OpenRead(Path.Combine(AppContext.BaseDirectory, "OldTown.br")), CompressionMode.Decompress))
            file.CopyTo(save);
        Directory.CreateDirectory(StorageController.StoragePath);
        File.WriteAllBytes(Path.Combine(StorageController.StoragePath, "Data1"), save.ToArray());
        List<string> owned = [.. ListOwned(TaggedReader.ReadMap(save.ToArray()))];
        for (var start = 0; start < 2; start++)
        {
            time.EnterTown();
            Assert.Empty(owned.Except(ListOwned(((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!)));
            time.Restart(TimeSpan.Zero);
        }

        // This warning only means that the test has no server.
        Assert.All(log.Entries.Where(entry => entry.Type is not LogType.Log), entry => Assert.Equal("Remote config is not available", entry.Text));
    }

    private void Migrate(params IMigrator[] steps) => new Migrator("Game", _storage, steps).Migrate();

    /// <summary>Lists what the player owns. Reads the file without the classes that load it, so that the test notices a changed key.</summary>
    private static IEnumerable<string> ListOwned(dynamic save)
    {
        var game = save["CloudStorageRoot"]["GameRoot"];
        yield return $"level {game["XPLevel"]["Level"]}";
        foreach (var currency in game["Balance"]["Balance"])
            yield return $"{currency.Key} {currency.Value}";
        foreach (var island in (string[])["IslandA", "IslandB", "IslandC", "IslandD", "IslandE"])
        {
            foreach (var block in game["IslandsManager"][island]["Expansions"])
                yield return $"{island} {block.Key} {block.Value["Unlocked"]}";
            foreach (var item in game["IslandsManager"][island]["IsometricGrid"].Values)
            {
                var (index, tile) = (item["Index"], item["GridTile"]);
                yield return $"{island} {index["U"]} {index["V"]} {item["ViewAssetName"]} {item["Mirrored"]} {Describe(tile)}";
            }
        }
        foreach (var building in game["BuildingWarehouseManager"]["NewBuildings"])
            yield return $"stored {building["name"]} {building["level"]} {building["AccessoryIndex"]} {building["source"]}";
        foreach (var quest in game["QuestsManager"]["OngoingQuestsManager"]["OngoingQuests"])
            yield return $"{quest.Key} {quest.Value["Progressor"]["Progress"]}";
        foreach (var quest in game["QuestsManager"]["DailyQuestsManager"]["DailyQuests"])
            yield return $"{quest.Key} {quest.Value["Progressor"]["Progress"]} {quest.Value["Target"]["CollectedKey"]}";
        foreach (var planned in game["LiveOps"]["LiveOpsEventsManager"]["LiveOpsEvent"])
            yield return $"event {planned["LiveOpsEventType"]} {planned["StartDateTime"]} {planned["EndDateTime"]}";

        static string Describe(dynamic tile) =>
            tile.ContainsKey("RoadLayers") ? $"{tile["RoadLayers"][0]["RoadType"]} {tile["RoadLayers"][0]["MoveDirection"]}"
            : tile.ContainsKey("State") ? $"{tile["State"]} {tile["level"]} {tile["AccessoryIndex"]} {tile["BuildingObtainSource"]} "
                + $"{tile.ContainsKey("UpgradeUpspeedableProcess")}"
            : "";
    }

    /// <summary>Lists the same as the game has loaded it.</summary>
    private static IEnumerable<string> ListOwned(Game game)
    {
        return
        [
            $"level {game.XPLevel.Level}",
            .. Balance.DefaultCurrencyTypes.Select(type => $"{type} {game.Balance.GetValue(type)}"),
            .. game.IslandsManager.Islands.SelectMany(island => island.ExpansionManager.AllExpansionBlocks.Select(
                block => $"{island.IslandId} ({block.ExpansionIndex.U},{block.ExpansionIndex.V}) {block.Unlocked}")),
            .. game.IslandsManager.Islands.SelectMany(island => island.GridObjectCollection.GridObjects.Select(
                tile => $"{island.IslandId} {tile.Area.Index.U} {tile.Area.Index.V} {tile.Properties.BaseKey} {tile.IsFlipped} {Describe(tile)}")),
            .. game.BuildingWarehouseManager.NewBuildings.Select(
                building => $"stored {building.Name} {building.Level} {building.BuildingImageData.AccessoryIndex} {building.Source:D}"),
            .. game.QuestsManager.OngoingQuestsManager.OngoingQuests.Select(quest => $"{quest.Identifier} {quest.Progress}"),
            .. game.QuestsManager.DailyQuestsManager.DailyQuests.Select(
                quest => $"{quest.Identifier} {quest.Progress} {quest.State is QuestState.Completed}"),
            .. game.LiveOps.LiveOpsEventsManager.Timeline.LiveOpsEvents.Select(
                planned => $"event {planned.LiveOpsEventType:D} {planned.StartDateTime.ToBinary()} {planned.EndDateTime.ToBinary()}"),
        ];

        static string Describe(IGridObject tile) => tile switch
        {
            Road road => $"{road.RoadLayers[0].RoadType:D} {road.RoadLayers[0].MoveDirection:D}",
            IBuilding building => $"{building.State:D} {building.CurrentLevel} {building.AccessoryIndexUsage.AccessoryIndex} "
                + $"{building.BuildingObtainSource:D} {building.IsUpgrading}",
            _ => "",
        };
    }

    private sealed class Step(string key) : IMigrator
    {
        public void Migrate(Dictionary<string, object?> storage) => storage.Add(key, true);
    }
}
