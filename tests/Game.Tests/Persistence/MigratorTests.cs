using Harborside.Game.Persistence;

namespace Harborside.Game.Tests;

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

    private void Migrate(params IMigrator[] steps) => new Migrator("Game", _storage, steps).Migrate();

    private sealed class Step(string key) : IMigrator
    {
        public void Migrate(Dictionary<string, object?> storage) => storage.Add(key, true);
    }
}
