namespace Harborside.Game.Persistence;

/// <summary>A step that converts saves of an older version.</summary>
public interface IMigrator
{
    /// <summary>Changes the stored values below a root in place.</summary>
    void Migrate(Dictionary<string, object?> storage);
}
