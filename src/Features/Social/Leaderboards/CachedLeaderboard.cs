using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// A leaderboard that is cached for a minute. The last response is also saved, and shown when the server can't be reached.
/// </summary>
internal sealed class CachedLeaderboard(
    LeaderboardType leaderboardType, StorageDictionary storage,
    Action<Action<GetLeaderboardEntriesResponse>, Action<TavrinErrorResponse>> fetchLeaderboard) : IStorable
{
    private const string LeaderboardKey = "Leaderboard";

    private static readonly TimeSpan ExpirationTime = TimeSpan.FromMinutes(1);

    private bool _isUpdating;

    // No new request is sent before this time, even if the last one has failed.
    private DateTime _expirationTime;

    public event Action<Leaderboard>? ChangedEvent;

    /// <summary>Raised when loading has failed and there is no saved leaderboard either.</summary>
    public event Action<LeaderboardType>? ErrorEvent;

    public Leaderboard Leaderboard { get; private set; } = new(leaderboardType, storage.GetStorageDict(LeaderboardKey));

    public bool HasPulledThisSession { get; private set; }

    /// <summary>
    /// Raises <see cref="ChangedEvent"/> or <see cref="ErrorEvent"/>: at once if the leaderboard is cached, otherwise after the response.
    /// </summary>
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
