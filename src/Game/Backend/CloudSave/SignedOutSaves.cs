using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>Stores the towns of players who have signed out, while another player uses this device.</summary>
internal static class SignedOutSaves
{
    private const string TownKey = "Town";

    /// <summary>Stores the town of a player. Returns false if the file can't be written.</summary>
    public static bool TryPut(string userId, StorageDictionary save)
    {
        var storage = Open(userId);
        storage.Root[TownKey] = save.InternalDictionary;
        return storage.Save();
    }

    public static bool Has(string userId) => Open(userId).GetDictionary(TownKey).Count > 0;

    /// <summary>The town of a player; empty if none is stored.</summary>
    public static StorageDictionary Get(string userId) => new(Open(userId).GetDictionary(TownKey));

    public static void Delete(string userId) => TryPut(userId, new StorageDictionary());

    private static Storage Open(string userId) => new(Lifecycles.GetPath(StorageLifecycle.Player, userId));
}
