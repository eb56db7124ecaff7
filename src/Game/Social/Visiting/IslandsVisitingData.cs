using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>The islands of another player, as that player has saved them.</summary>
/// <param name="islands">The grid of each unlocked island as a save text, by the island's name.</param>
public sealed class IslandsVisitingData(string userId, IReadOnlyDictionary<string, string> islands)
{
    public string UserId => userId;

    public bool IsIslandUnlocked(IslandId islandId) => islands.ContainsKey($"{islandId}");

    /// <summary>An empty node when the text can't be read.</summary>
    public StorageDictionary GetIsometricGridData(IslandId islandId)
    {
        var text = islands.GetValueOrDefault($"{islandId}", "");
        if (text != "" && StorageController.StringToStorage(text, out var node))
            return node;
        if (text != "")
            Log.Warning("Cannot deserialize island string!");
        return new StorageDictionary();
    }
}
