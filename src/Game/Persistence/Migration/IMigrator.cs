namespace Harborside.Game.Persistence;

/// <summary>A step that converts saves of an older version.</summary>
public interface IMigrator
{
    /// <summary>Changes the stored values below a root in place.</summary>
    void Migrate(Dictionary<string, object?> storage);
}

/// <summary>A step for the game root of the save. Implementations are found by reflection.</summary>
public interface IGameMigrator : IMigrator
{
    /// <summary>The position in the order of all migration steps for the game root, beginning with 0. It must not change after a release.</summary>
    int Step { get; }
}
