using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>Where towns wait for players who have signed out, while somebody else plays on their computer.</summary>
internal static class TownShelf
{
    private const string TownKey = "Town";

    /// <exception cref="IOException">It can't be written.</exception>
    public static void Put(string userId, StorageDictionary town)
    {
        var storage = Open(userId);
        storage.Root[TownKey] = town.InternalDictionary;
        if (!storage.Save())
            throw new IOException("The town of another player can't be laid aside");
    }

    /// <summary>The town as a save string; "" when none waits.</summary>
    public static string Take(string userId) => Storage.DictToString(Open(userId).GetDictionary(TownKey));

    private static Storage Open(string userId) => new(Lifecycles.GetPath(StorageLifecycle.Player, userId));
}
