using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.World;

/// <summary>The islands of another player, as that player has saved them.</summary>
/// <param name="islands">The grid of each unlocked island as a save text, by the island's name.</param>
public sealed class IslandsVisitingData(ProfileData profile, IReadOnlyDictionary<string, string> islands)
{
    public const string VisitingIslandFlagsKey = "VisitingIslandFlags";

    private const string IslandsKey = "Islands";

    public string UserId => profile.UserId;

    public ProfileData Profile => profile;

    /// <summary>What can happen on the islands.</summary>
    public IReadOnlyList<string> VisitingFlags { get; } = profile.GetList(VisitingIslandFlagsKey);

    /// <summary>Null for what can't be read.</summary>
    public static IslandsVisitingData? Create(TavrinGameProfile? profile, string text) =>
        StorageController.StringToStorage(text, out var node) && profile != null
            ? new IslandsVisitingData(new ProfileData(profile), node.GetDictionary<string>(IslandsKey))
            : null;

    /// <summary>What others may see of a town that was saved.</summary>
    /// <param name="islands">The node with all islands.</param>
    public static string Collect(StorageDictionary islands, IEnumerable<IslandId> unlocked)
    {
        var node = new StorageDictionary();
        node.SetDictionary(IslandsKey, unlocked.ToDictionary(
            id => $"{id}",
            id => (object?)StorageController.StorageToString(islands.GetStorageDict($"{id}").GetStorageDict("IsometricGrid"))));
        return StorageController.StorageToString(node);
    }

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
