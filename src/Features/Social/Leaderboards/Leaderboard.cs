using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

public enum LeaderboardType
{
    /// <summary>The best players.</summary>
    Top = 0,

    /// <summary>The players directly above and below the player.</summary>
    Around = 1,
}

/// <summary>A section of the leaderboard, with at most <see cref="LeaderboardsManager.MaxLeaderboardEntries"/> players.</summary>
public sealed class Leaderboard(LeaderboardType leaderboardType, IEnumerable<LeaderboardEntry> entries) : IStorable
{
    private const string EntriesKey = "Entries";

    public Leaderboard(LeaderboardType leaderboardType, StorageDictionary storage)
        : this(leaderboardType, storage.GetModels(EntriesKey, node => new LeaderboardEntry(node)))
    {
    }

    public LeaderboardType LeaderboardType => leaderboardType;

    /// <summary>The players, sorted by rank.</summary>
    public IReadOnlyList<LeaderboardEntry> Entries { get; } = [.. entries.OrderBy(entry => entry.Rank)];

    public bool IsEmpty => Entries.Count == 0;

    public bool ContainsUser(string? userId) => GetUser(userId) != null;

    public LeaderboardEntry? GetUser(string? userId) => Entries.FirstOrDefault(entry => entry.UserId == userId);

    /// <summary>
    /// Returns a copy with the player at the rank for their present score, before others with the same score. If the score is lower than
    /// all others, the player is added only to <see cref="LeaderboardType.Around"/>, or if the server's list contains them too.
    /// </summary>
    public Leaderboard WithLocalEntry(LeaderboardEntry localEntry)
    {
        var entries = new List<LeaderboardEntry>();
        var isPlaced = false;
        foreach (var entry in Entries)
        {
            if (entries.Count >= LeaderboardsManager.MaxLeaderboardEntries)
                break;
            if (entry.UserId == localEntry.UserId)
                continue;
            if (!isPlaced && entry.TotalScore <= localEntry.TotalScore)
            {
                entries.Add(localEntry);
                isPlaced = true;
            }
            entries.Add(entry);
        }
        var isLast = !isPlaced && (LeaderboardType is LeaderboardType.Around || ContainsUser(localEntry.UserId));
        if (isLast)
            entries.Add(localEntry);
        var firstRank = IsEmpty ? 0 : Entries[0].Rank;
        var excess = isLast ? entries.Count - LeaderboardsManager.MaxLeaderboardEntries : 0;
        return new Leaderboard(LeaderboardType, entries.Select((entry, index) => entry with { Rank = firstRank + index }).Skip(excess));
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(EntriesKey, Entries);
        return storage;
    }
}
