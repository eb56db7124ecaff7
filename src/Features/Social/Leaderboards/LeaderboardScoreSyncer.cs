using System.Collections;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Social;

/// <summary>Sends the player's scores to the server every minute, and saves the rank that the server returns.</summary>
public sealed class LeaderboardScoreSyncer : IGameFeature<LeaderboardScoreSyncer>
{
    private const float WaitForResyncTimeSeconds = 60;
    private const string LastSyncedEntryKey = "LastSyncedEntry", Unknown = "unknown";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly TavrinServer _server;
    private readonly RestartableRoutine _syncScoreLoop;

    private LeaderboardScoreSyncer(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _server = game.GameServer.TavrinServer;
        _syncScoreLoop = new RestartableRoutine(game.GameRoutineRunner, SyncScorePeriodically);
        LastSyncedEntry = storage.GetModelOrDefault(LastSyncedEntryKey, node => new LeaderboardEntry(node));
    }

    public event Action<LeaderboardEntry>? ScoreUpdatedEvent;

    public static string StorageKey => "LeaderboardScoreSyncer";

    /// <summary>The player's entry from the last response; null until there is one for the present account.</summary>
    public LeaderboardEntry? LastSyncedEntry { get; private set; }

    public bool CanSyncScore => _server.IsAuthenticated;

    /// <summary>Whether the open town belongs to the account. The score of another town would replace the player's own.</summary>
    public bool ShouldSyncToServer => _server.CloudStorage.IsTownOfAccount;

    public static LeaderboardScoreSyncer Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        _server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
        OnAccountChanged();
    }

    /// <summary>Returns the player's present scores.</summary>
    public (int Primary, int Secondary, int Tertiary) GetLeaderboardScores()
    {
        var (primary, secondary) = _game.IslandsManager.GetLeaderboardScoreComponents();
        return (primary, secondary, _game.GameState.GlobalEmployees.Value);
    }

    /// <summary>Returns an entry with the player's present scores and the last known rank.</summary>
    public LeaderboardEntry GetLocalEntry()
    {
        var (primary, secondary, tertiary) = GetLeaderboardScores();
        var account = _server.CachedMasterAccountUserData;
        var entry = LastSyncedEntry ?? new LeaderboardEntry(account?.DisplayName ?? Unknown, account?.UserId ?? Unknown, Rank: -1, 0, 0, 0, 0);
        return entry with
        {
            XPLevel = _game.XPLevel.Level,
            PrimaryScore = primary,
            SecondaryScore = secondary,
            TertiaryScore = tertiary,
        };
    }

    public StorageDictionary Serialize()
    {
        _storage.SetOrRemove(LastSyncedEntryKey, LastSyncedEntry);
        return _storage;
    }

    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnAccountChanged;

    private void OnAccountChanged()
    {
        if (LastSyncedEntry?.UserId != _server.CachedMasterAccountUserData?.UserId)
            LastSyncedEntry = null;
        if (CanSyncScore)
            _syncScoreLoop.StartRoutine(restartIfPlaying: true);
        else
            _syncScoreLoop.StopRoutine();
    }

    private IEnumerator SyncScorePeriodically()
    {
        while (true)
        {
            yield return new WaitUntil(() => ShouldSyncToServer);
            var hasFinished = false;
            SyncScore(() => hasFinished = true);
            yield return new WaitUntil(() => hasFinished);
            yield return new WaitRealSeconds(WaitForResyncTimeSeconds);
        }
    }

    private void SyncScore(Action onFinished)
    {
        var local = GetLocalEntry();
        _server.Leaderboards.PostLeaderboardScore(
            local.XPLevel,
            local.PrimaryScore,
            local.SecondaryScore,
            local.TertiaryScore,
            response =>
            {
                onFinished();

                // The player may have changed the account before the response arrived.
                if (response.UpdatedEntry is not { } updated || updated.UserId != _server.CachedMasterAccountUserData?.UserId)
                    return;
                LastSyncedEntry = new LeaderboardEntry(updated);
                Analytics.LeaderboardScorePosted(LastSyncedEntry.TotalScore, LastSyncedEntry.XPLevel);
                ScoreUpdatedEvent?.Invoke(LastSyncedEntry);
            },
            error =>
            {
                onFinished();
                error.LogErrorResponse(nameof(LeaderboardScoreSyncer), "Failed to sync score");
            });
    }
}
