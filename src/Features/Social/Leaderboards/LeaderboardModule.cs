using Harborside.Game.Backend;

namespace Harborside.Game.Social;

/// <summary>Loads the leaderboard entries of single players, and caches them for the session.</summary>
public sealed class LeaderboardModule(TavrinSimpleLeaderboardsAPI leaderboards)
{
    private readonly Dictionary<string, LeaderboardEntry> _entries = [];

    /// <param name="callback">Receives null if the player isn't in the leaderboard, or if the request fails.</param>
    public void GetLeaderboardEntry(string userId, Action<LeaderboardEntry?> callback)
    {
        if (_entries.TryGetValue(userId, out var known))
        {
            callback(known);
            return;
        }
        leaderboards.GetUserLeaderboardMetadata(
            userId,
            profileKeys: [],
            response => callback(response.LeaderboardEntry is { } entry ? _entries[userId] = new LeaderboardEntry(entry) : null),
            error =>
            {
                error.LogErrorResponse(nameof(LeaderboardModule), "Leaderboard fetch failed");
                callback(null);
            });
    }
}
