namespace Harborside.Game.Persistence;

/// <summary>One step that brings the saves of an older version up to date.</summary>
public interface IMigrator
{
    /// <summary>Rewrites the stored values of a root in place.</summary>
    void Migrate(Dictionary<string, object?> storage);
}
