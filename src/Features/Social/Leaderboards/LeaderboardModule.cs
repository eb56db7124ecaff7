using Harborside.Game.Backend;

namespace Harborside.Game.Social;

/// <summary>The place of any single player in the rankings. An answer holds for the session.</summary>
public sealed class LeaderboardModule(TavrinSimpleLeaderboardsAPI leaderboards)
{
    private readonly Dictionary<string, LeaderboardEntry> _entries = [];

    /// <param name="callback">Gets nothing when the player has no place, or when the server doesn't answer.</param>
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
