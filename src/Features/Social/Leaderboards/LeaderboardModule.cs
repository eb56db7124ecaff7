using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// Loads the leaderboard entries of single players once in each session. They are also saved, and used again if the server can't be reached.
/// </summary>
public sealed class LeaderboardModule(StorageDictionary storage, TavrinSimpleLeaderboardsAPI leaderboards) : IStorable
{
    // Over the years a player sees thousands of others, but a cloud save can only have a certain size.
    private const int MaxSavedEntries = 200;

    private const string LeaderboardEntriesKey = "cachedLeaderboardEntries";

    // Those that were loaded last are at the end.
    private readonly OrderedDictionary<string, LeaderboardEntry> _entries = new(
        storage.GetModels(LeaderboardEntriesKey, node => new LeaderboardEntry(node)).DistinctBy(entry => entry.UserId)
            .Select(entry => KeyValuePair.Create(entry.UserId, entry)));

    private readonly HashSet<string> _loadedUserIds = [];

    /// <param name="callback">Receives null if the player isn't in the leaderboard, or if the entry isn't known.</param>
    public void GetLeaderboardEntry(string userId, Action<LeaderboardEntry?> callback)
    {
        if (_loadedUserIds.Contains(userId))
        {
            callback(_entries[userId]);
            return;
        }
        GetUserLeaderboardEntry(
            userId,
            entry =>
            {
                if (entry != null)
                    Keep(userId, entry);
                callback(entry);
            },
            error =>
            {
                error.LogErrorResponse(nameof(LeaderboardsManager), "Leaderboard fetch failed");
                callback(_entries.GetValueOrDefault(userId));
            });
    }

    /// <summary>Asks the server for the present entry of a player.</summary>
    /// <param name="onSuccess">Receives null if the player isn't in the leaderboard.</param>
    public void GetUserLeaderboardEntry(string userId, Action<LeaderboardEntry?> onSuccess, Action<TavrinErrorResponse> onError) =>
        leaderboards.GetUserLeaderboardMetadata(
            userId,
            profileKeys: [],
            response => onSuccess(response.LeaderboardEntry is { } entry ? new LeaderboardEntry(entry) : null),
            onError);

    /// <summary>Takes over the entries of a leaderboard that the player sees, so that profiles show the same ranks.</summary>
    public void OnLeaderboardShown(Leaderboard leaderboard)
    {
        foreach (var entry in leaderboard.Entries)
            Keep(entry.UserId, entry);
    }

    public StorageDictionary Serialize()
    {
        storage.Set(LeaderboardEntriesKey, _entries.Values.TakeLast(MaxSavedEntries).ToArray());
        return storage;
    }

    private void Keep(string userId, LeaderboardEntry entry)
    {
        _entries.Remove(userId);
        _entries.Add(userId, entry);
        _loadedUserIds.Add(userId);
    }
}
