using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.World;

/// <summary>The islands of another player, in the state that this player's game has published.</summary>
/// <param name="islands">The save string of the grid of each unlocked island, by the name of the island.</param>
public sealed class IslandsVisitingData(ProfileData profile, IReadOnlyDictionary<string, string> islands)
{
    public const string VisitingIslandFlagsKey = "VisitingIslandFlags";

    private const string IslandsKey = "Islands";

    // More than two for each tile of the largest island. Other players can upload any number, which would freeze the visitor's game.
    private const int MaxObjects = 10_000;

    public string UserId => profile.UserId;

    public string DisplayName => profile.DisplayName;

    public int Level => profile.PlayerLevel;

    public ProfileData Profile => profile;

    /// <summary>Texts that say in which ways visitors can help on the islands.</summary>
    public IReadOnlyList<string> VisitingFlags { get; } = profile.GetList<string>(VisitingIslandFlagsKey);

    /// <summary>Returns null if the profile is missing or the text can't be read.</summary>
    public static IslandsVisitingData? Create(TavrinGameProfile? profile, string text) =>
        StorageController.StringToStorage(text, out var node) && profile != null
            ? new IslandsVisitingData(new ProfileData(profile), node.GetDictionary<string>(IslandsKey))
            : null;

    /// <summary>Returns null if the response contains no islands, or none that can be read.</summary>
    public static IslandsVisitingData? CreateFromResponseData(TavrinGetVisitingDataResponse response)
    {
        try
        {
            return response.VisitingData is { VisitingDataPayloadBase64: { Length: > 0 } payload }
                ? Create(response.GameProfile, TavrinStringCompression.Unpack(payload))
                : null;
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException or InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>Creates the text that visitors receive, from the save of a town.</summary>
    /// <param name="islands">The node that contains all islands.</param>
    public static string GetVisitingData(StorageDictionary islands, IEnumerable<IslandId> unlocked)
    {
        var node = new StorageDictionary();
        node.SetDictionary(
            IslandsKey, unlocked.Select(Island.GetIslandStorageKey).ToDictionary(key => key, key => (object?)ExportIsland(islands, key)));
        return StorageController.StorageToString(node);
    }

    /// <summary>Returns the save string of everything on an island.</summary>
    public static string ExportIsland(StorageDictionary islands, string islandKey) =>
        StorageController.StorageToString(islands.GetStorageDict(islandKey).GetStorageDict("IsometricGrid"));

    public bool HasVisitingFlagSet(string flag) => VisitingFlags.Contains(flag);

    public bool IsIslandUnlocked(IslandId islandId) => islands.ContainsKey(Island.GetIslandStorageKey(islandId));

    /// <summary>The saved grid of an island; an empty node if there is none or it can't be read.</summary>
    /// <exception cref="InvalidOperationException">The grid has more objects than any island has room for.</exception>
    public StorageDictionary GetIsometricGridData(IslandId islandId)
    {
        var text = islands.GetValueOrDefault(Island.GetIslandStorageKey(islandId), "");
        if (text != "" && StorageController.StringToStorage(text, out var node))
        {
            var count = node.InternalDictionary.Count;
            return count <= MaxObjects ? node : throw new InvalidOperationException($"{islandId} has {count} objects, more than {MaxObjects}.");
        }
        if (text != "")
            Log.Warning("Cannot deserialize island string!");
        return new StorageDictionary();
    }
}
