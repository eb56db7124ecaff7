using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>
/// The towns on this computer that aren't open. Each waits in a folder of its own until its owner plays here again. A town never replaces one that it doesn't
/// contain.
/// </summary>
internal static class WaitingTowns
{
    private const string TownKey = "Town", GuestFolder = "Guest", LostFolder = "Lost";

    private static string StorageFolder => Lifecycles.GetPath(StorageLifecycle.Forever)!;

    /// <summary>Whether a town of any player with an account waits here.</summary>
    public static bool HasPlayers => FindAll().Any(waiting => !IsOf(waiting.Folder, GuestFolder));

    /// <summary>Stores a town for its owner. Returns false if the file can't be written.</summary>
    public static bool TryPut(StorageDictionary town)
    {
        var owner = TownOwner.Read(town);
        var folder = owner.IsGuest ? GuestFolder : owner.UserId == "" ? LostFolder : owner.UserId;
        while (!TownHistory.Read(town).Contains(TownHistory.Read(Get(folder))))
            folder += "_";
        return TryWrite(folder, town);
    }

    /// <summary>Returns the folders with towns of the guest, except those that the open town contains.</summary>
    public static IEnumerable<string> FindGuest(TownHistory open) =>
        FindAll(GuestFolder).Where(waiting => !open.Contains(TownHistory.Read(waiting.Town))).Select(waiting => waiting.Folder);

    /// <summary>Returns the folders with the towns of an account. There can be several if other accounts were linked to it.</summary>
    public static IEnumerable<string> Find(string userId) => FindAll(userId).Select(waiting => waiting.Folder);

    /// <summary>Returns the folders with the towns of players who signed in with this name. Their accounts may have been linked or lost since.</summary>
    public static IEnumerable<string> FindByLogin(string login) =>
        FindAll().Where(waiting => TownOwner.Read(waiting.Town).HasLogin(login)).Select(waiting => waiting.Folder);

    /// <summary>Returns the town in a folder; empty if there is none.</summary>
    public static StorageDictionary Get(string folder) => new(Open(folder).GetDictionary(TownKey));

    public static void Delete(string folder) => TryWrite(folder, new StorageDictionary());

    // Begins with the town that was open last. Without an owner, returns the towns of all.
    private static IEnumerable<(string Folder, StorageDictionary Town)> FindAll(string? owner = null) =>
        !Directory.Exists(StorageFolder) ? [] : Directory.EnumerateDirectories(StorageFolder)
            .OrderByDescending(Directory.GetLastWriteTimeUtc)
            .Select(path => Uri.UnescapeDataString(Path.GetFileName(path)))
            .Where(folder => owner == null || IsOf(folder, owner))
            .Select(static folder => (Folder: folder, Town: Get(folder)))
            .Where(static waiting => waiting.Town.InternalDictionary.Count > 0);

    // Further towns of the same owner have a longer name.
    private static bool IsOf(string folder, string owner) => folder.TrimEnd('_') == owner;

    private static bool TryWrite(string folder, StorageDictionary town)
    {
        var storage = Open(folder);
        storage.Root[TownKey] = town.InternalDictionary;
        return storage.Save();
    }

    private static Storage Open(string folder) => new(Lifecycles.GetPath(StorageLifecycle.Player, folder));
}
