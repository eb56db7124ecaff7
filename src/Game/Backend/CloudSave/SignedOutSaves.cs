using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>Where towns wait for players who have signed out, while somebody else plays on their computer.</summary>
internal static class SignedOutSaves
{
    private const string TownKey = "Town";

    /// <summary>Returns false when it can't be written.</summary>
    public static bool TryPut(string userId, StorageDictionary town)
    {
        var storage = Open(userId);
        storage.Root[TownKey] = town.InternalDictionary;
        return storage.Save();
    }

    public static bool Has(string userId) => Open(userId).GetDictionary(TownKey).Count > 0;

    /// <summary>The town as a save string; "" when none waits.</summary>
    public static string Take(string userId) => Storage.DictToString(Open(userId).GetDictionary(TownKey));

    private static Storage Open(string userId) => new(Lifecycles.GetPath(StorageLifecycle.Player, userId));
}
