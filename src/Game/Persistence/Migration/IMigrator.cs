namespace Harborside.Game.Persistence;

/// <summary>One step that brings the saves of an older version up to date.</summary>
public interface IMigrator
{
    /// <summary>Rewrites the stored values of a root in place.</summary>
    void Migrate(Dictionary<string, object?> storage);
}

/// <summary>A step for the saves of towns, which makes itself known.</summary>
public interface IGameMigrator : IMigrator
{
    /// <summary>Its place among all such steps, from 0, never changed after a release.</summary>
    int Step { get; }
}
