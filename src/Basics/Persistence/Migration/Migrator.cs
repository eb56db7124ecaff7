namespace Harborside.Game.Persistence;

/// <summary>
/// Runs the migration steps that a root of the save tree hasn't gone through yet. Each root stores how many steps it has gone through.
/// </summary>
public sealed class Migrator(string identifier, Dictionary<string, object?> storage, IReadOnlyList<IMigrator?> migrators)
{
    private const string VersionKey = "_migration_version_";

    // Takes the place of a step that existed before the first release, because towns from that time count it.
    private const IMigrator? Removed = null;

    // New steps must be added at the end of a list, and released steps must not change.
    private static readonly IReadOnlyList<IMigrator?> ForeverMigrators = [];
    private static readonly IReadOnlyList<IMigrator?> DeviceMigrators = [Removed];
    private static readonly IReadOnlyList<IMigrator?> GameMigrators = [Removed, Removed];
    private static readonly IReadOnlyList<IMigrator?> VisitingMigrators = [];

    /// <summary>The number of migration steps that the save has gone through.</summary>
    public int CurrentMigrationVersion
    {
        get => ReadVersion();
        set => storage[VersionKey] = value;
    }

    /// <summary>Whether a newer version of the game has saved this town, so that this one can't read it.</summary>
    public static bool IsFromNewerGame(StorageDictionary gameRoot) => gameRoot.Get(VersionKey, 0) > GameMigrators.Count;

    /// <summary>The version of the data that is exchanged when players visit friends.</summary>
    public static int GetCurrentVisitingMigratorVersion() => VisitingMigrators.Count;

    public static Migrator CreateForeverMigrator(Dictionary<string, object?> storage) => new("Forever", storage, ForeverMigrators);

    public static Migrator CreateDeviceMigrator(Dictionary<string, object?> storage) => new("Device", storage, DeviceMigrators);

    public static Migrator CreateGameMigrator(Dictionary<string, object?> storage) => new("Game", storage, GameMigrators);

    public static Migrator CreateVisitingMigrator(Dictionary<string, object?> storage) => new("Visiting", storage, VisitingMigrators);

    /// <exception cref="NewerVersionException">The save has gone through steps that this version doesn't know.</exception>
    public void Migrate()
    {
        var version = CurrentMigrationVersion;
        for (var index = version; index < migrators.Count; index++)
        {
            try
            {
                migrators[index]?.Migrate(storage);
            }
            catch (Exception exception)
            {
                throw new InvalidOperationException(
                    $"{identifier} Migrator '{migrators[index]?.GetType().Name}' failed! currentVersion={index}->{index + 1}, "
                    + $"MigrationVersion={version}, Migrators.Count={migrators.Count}",
                    exception);
            }
        }
        CurrentMigrationVersion = migrators.Count;
    }

    private int ReadVersion()
    {
        if (!storage.TryGetValue(VersionKey, out var stored))
            return 0;
        if (stored is int version && version >= 0 && version <= migrators.Count)
            return version;
        var message = $"{identifier} Migration failed! MigrationVersion has been corrupted! "
            + $"Expected int between 0 and {migrators.Count}, Found {stored}";
        throw stored is > 0 ? new NewerVersionException(message) : new InvalidOperationException(message);
    }
}
