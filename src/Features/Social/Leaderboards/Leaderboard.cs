using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

public enum LeaderboardType
{
    /// <summary>The best of all.</summary>
    Top = 0,

    /// <summary>Those who are about as good as the player.</summary>
    Around = 1,
}

/// <summary>A part of the rankings.</summary>
public sealed class Leaderboard(LeaderboardType leaderboardType, IEnumerable<LeaderboardEntry> entries) : IStorable
{
    public const int MaxEntries = 100;

    private const string EntriesKey = "Entries";

    public Leaderboard(LeaderboardType leaderboardType, StorageDictionary storage)
        : this(leaderboardType, storage.GetModels(EntriesKey, node => new LeaderboardEntry(node)))
    {
    }

    public LeaderboardType LeaderboardType => leaderboardType;

    /// <summary>By rank.</summary>
    public IReadOnlyList<LeaderboardEntry> Entries { get; } = [.. entries.OrderBy(entry => entry.Rank)];

    public bool IsEmpty => Entries.Count == 0;

    public bool ContainsUser(string? userId) => Entries.Any(entry => entry.UserId == userId);

    /// <summary>
    /// The same part with the player where he belongs by now. Among equals he stands first. One who is worse than all others is only seen
    /// among his neighbours, or where the server has him too.
    /// </summary>
    public Leaderboard WithLocalEntry(LeaderboardEntry localEntry)
    {
        var entries = new List<LeaderboardEntry>();
        var isPlaced = false;
        foreach (var entry in Entries)
        {
            if (entries.Count >= MaxEntries)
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
        return new Leaderboard(
            LeaderboardType,
            entries.Select((entry, index) => entry with { Rank = firstRank + index }).Skip(isLast ? entries.Count - MaxEntries : 0));
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(EntriesKey, Entries);
        return storage;
    }
}
