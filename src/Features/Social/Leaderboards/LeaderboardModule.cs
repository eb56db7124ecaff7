using Harborside.Game.Backend;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>
/// Loads the leaderboard entries of single players once in each session. They are also saved, and used again if the server can't be reached.
/// </summary>
public sealed class LeaderboardModule(StorageDictionary storage, TavrinSimpleLeaderboardsAPI leaderboards) : IStorable
{
    private const string LeaderboardEntriesKey = "cachedLeaderboardEntries";

    private readonly Dictionary<string, LeaderboardEntry> _entries = storage.GetModels(LeaderboardEntriesKey, node => new LeaderboardEntry(node))
        .DistinctBy(entry => entry.UserId).ToDictionary(entry => entry.UserId);

    private readonly HashSet<string> _loadedUserIds = [];

    /// <param name="callback">Receives null if the player isn't in the leaderboard, or if the entry isn't known.</param>
    public void GetLeaderboardEntry(string userId, Action<LeaderboardEntry?> callback)
    {
        if (_loadedUserIds.Contains(userId))
        {
            callback(_entries[userId]);
            return;
        }
        leaderboards.GetUserLeaderboardMetadata(
            userId,
            profileKeys: [],
            response =>
            {
                if (response.LeaderboardEntry is { } entry)
                {
                    _entries[userId] = new LeaderboardEntry(entry);
                    _loadedUserIds.Add(userId);
                }
                callback(response.LeaderboardEntry == null ? null : _entries[userId]);
            },
            error =>
            {
                error.LogErrorResponse(nameof(LeaderboardModule), "Leaderboard fetch failed");
                callback(_entries.GetValueOrDefault(userId));
            });
    }

    /// <summary>Takes over the entries of a leaderboard that the player sees, so that profiles show the same ranks.</summary>
    public void OnLeaderboardShown(Leaderboard leaderboard)
    {
        foreach (var entry in leaderboard.Entries)
        {
            _entries[entry.UserId] = entry;
            _loadedUserIds.Add(entry.UserId);
        }
    }

    public StorageDictionary Serialize()
    {
        storage.Set(LeaderboardEntriesKey, _entries.Values.ToArray());
        return storage;
    }
}
