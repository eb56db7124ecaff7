namespace Harborside.Game.Persistence;

/// <summary>A server that can override values of the game data.</summary>
public interface IPropertyOverrideProvider
{
    /// <summary>The overriding values by their full keys; null if the server sent none.</summary>
    IReadOnlyDictionary<string, string>? GetPropertyOverrides();
}
