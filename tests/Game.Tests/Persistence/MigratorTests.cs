using Harborside.Game.Persistence;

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

    private void Migrate(params IMigrator[] steps) => new Migrator("Game", _storage, steps).Migrate();

    private sealed class Step(string key) : IMigrator
    {
        public void Migrate(Dictionary<string, object?> storage) => storage.Add(key, true);
    }
}
