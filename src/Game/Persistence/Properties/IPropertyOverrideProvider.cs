namespace Harborside.Game.Persistence;

/// <summary>A server that replaces values of the game data.</summary>
public interface IPropertyOverrideProvider
{
    /// <summary>Value texts by full key, or null when the server sent none.</summary>
    IReadOnlyDictionary<string, string>? GetPropertyOverrides();
}
