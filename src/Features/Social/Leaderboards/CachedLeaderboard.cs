using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// A leaderboard that is loaded once in each session. The last response is also saved, and shown when the server can't be reached.
/// </summary>
internal sealed class CachedLeaderboard(
    LeaderboardType leaderboardType, StorageDictionary storage,
    Action<Action<GetLeaderboardEntriesResponse>, Action<TavrinErrorResponse>> fetchLeaderboard) : IStorable
{
    private const string LeaderboardKey = "Leaderboard";

    private static readonly TimeSpan FailureExpirationTime = TimeSpan.FromMinutes(1);

    private bool _isUpdating;

    // After a failure, no new request is sent before this time.
    private DateTime _failureCooldownTime;

    public event Action<Leaderboard>? ChangedEvent;

    /// <summary>Raised when loading has failed and there is no saved leaderboard either.</summary>
    public event Action<LeaderboardType>? ErrorEvent;

    public Leaderboard Leaderboard { get; private set; } = new(leaderboardType, storage.GetStorageDict(LeaderboardKey));

    public bool HasPulledThisSession { get; private set; }

    /// <summary>
    /// Raises <see cref="ChangedEvent"/> or <see cref="ErrorEvent"/>: at once if the leaderboard was already loaded, otherwise after the response.
    /// </summary>
    public void GetLeaderboard()
    {
        if (_isUpdating)
            return;
        if (HasPulledThisSession)
        {
            ChangedEvent?.Invoke(Leaderboard);
        }
        else if (AntiCheatDateTime.UtcNow < _failureCooldownTime)
        {
            OnFailed();
        }
        else
        {
            _isUpdating = true;
            fetchLeaderboard(OnFetched, OnError);
        }
    }

    public StorageDictionary Serialize()
    {
        storage.Set(LeaderboardKey, Leaderboard);
        return storage;
    }

    private void OnFetched(GetLeaderboardEntriesResponse response)
    {
        (_isUpdating, HasPulledThisSession) = (false, true);
        Leaderboard = new Leaderboard(leaderboardType, response.Entries.Select(entry => new LeaderboardEntry(entry)));
        ChangedEvent?.Invoke(Leaderboard);
    }

    private void OnError(TavrinErrorResponse error)
    {
        _isUpdating = false;
        error.LogErrorResponse(nameof(LeaderboardsManager), "Leaderboard fetch failed");
        _failureCooldownTime = AntiCheatDateTime.UtcNow + FailureExpirationTime;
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
