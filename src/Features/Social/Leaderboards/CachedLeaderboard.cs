using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>A part of the rankings, no older than a minute. The last answer is saved, for days without a server.</summary>
internal sealed class CachedLeaderboard(
    LeaderboardType leaderboardType, StorageDictionary storage,
    Action<Action<GetLeaderboardEntriesResponse>, Action<TavrinErrorResponse>> fetchLeaderboard) : IStorable
{
    private const string LeaderboardKey = "Leaderboard";

    private static readonly TimeSpan ExpirationTime = TimeSpan.FromMinutes(1);

    private bool _isUpdating;

    // Until then nobody is asked again, whatever the answer was.
    private DateTime _expirationTime;

    public event Action<Leaderboard>? ChangedEvent;

    /// <summary>There is nothing to show, not even something old.</summary>
    public event Action<LeaderboardType>? ErrorEvent;

    public Leaderboard Leaderboard { get; private set; } = new(leaderboardType, storage.GetStorageDict(LeaderboardKey));

    public bool HasPulledThisSession { get; private set; }

    /// <summary>Answers by an event, at once where nothing must be fetched.</summary>
    public void GetLeaderboard()
    {
        if (HasPulledThisSession)
            ChangedEvent?.Invoke(Leaderboard);
        if (_isUpdating)
            return;
        if (AntiCheatDateTime.UtcNow >= _expirationTime)
        {
            _isUpdating = true;
            fetchLeaderboard(OnFetched, OnError);
        }
        else if (!HasPulledThisSession)
        {
            OnFailed();
        }
    }

    public StorageDictionary Serialize()
    {
        storage.Set(LeaderboardKey, Leaderboard);
        return storage;
    }

    private void OnFetched(GetLeaderboardEntriesResponse response)
    {
        (_isUpdating, HasPulledThisSession, _expirationTime) = (false, true, AntiCheatDateTime.UtcNow + ExpirationTime);
        Leaderboard = new Leaderboard(leaderboardType, response.Entries.Select(entry => new LeaderboardEntry(entry)));
        ChangedEvent?.Invoke(Leaderboard);
    }

    private void OnError(TavrinErrorResponse error)
    {
        _isUpdating = false;
        error.LogErrorResponse(nameof(LeaderboardsManager), "Leaderboard fetch failed");
        _expirationTime = AntiCheatDateTime.UtcNow + ExpirationTime;
        OnFailed();
    }

    private void OnFailed()
    {
        if (Leaderboard.IsEmpty)
            ErrorEvent?.Invoke(leaderboardType);
        else
            ChangedEvent?.Invoke(Leaderboard);
    }
}
