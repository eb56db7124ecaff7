using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>Tells the server every minute how well the player does, and keeps the place that he has for it.</summary>
public sealed class LeaderboardScoreSyncer : IGameFeature<LeaderboardScoreSyncer>
{
    private const float WaitForResyncTimeSeconds = 60;
    private const string LastSyncedEntryKey = "LastSyncedEntry", Unknown = "unknown";

    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;
    private readonly TavrinServer _server;
    private readonly RestartableRoutine _syncScoreLoop;

    private LeaderboardScoreSyncer(StorageDictionary storage, Core.Game game)
    {
        (_storage, _game, _server) = (storage, game, game.GameServer.TavrinServer);
        _syncScoreLoop = new RestartableRoutine(game.GameRoutineRunner, SyncScoreAgainAndAgain);
        LastSyncedEntry = storage.GetModelOrDefault(LastSyncedEntryKey, node => new LeaderboardEntry(node));
    }

    public event Action<LeaderboardEntry>? ScoreUpdatedEvent;

    public static string StorageKey => "LeaderboardScoreSyncer";

    /// <summary>The player as the server ranked him last; none while nobody is signed in.</summary>
    public LeaderboardEntry? LastSyncedEntry { get; private set; }

    public static LeaderboardScoreSyncer Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        _server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
        OnAccountChanged();
    }

    /// <summary>The player as he is now. His rank is the last one known.</summary>
    public LeaderboardEntry GetLocalEntry()
    {
        var (primary, secondary) = _game.IslandsManager.GetLeaderboardScoreComponents();
        var account = _server.CachedMasterAccountUserData;
        var entry = LastSyncedEntry ?? new LeaderboardEntry(account?.DisplayName ?? Unknown, account?.UserId ?? Unknown, Rank: -1, 0, 0, 0, 0);
        return entry with
        {
            XPLevel = _game.XPLevel.Level,
            PrimaryScore = primary,
            SecondaryScore = secondary,
            TertiaryScore = _game.GameState.GlobalEmployees.Value,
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
        if (_server.IsAuthenticated)
            _syncScoreLoop.StartRoutine(restartIfPlaying: true);
        else
            _syncScoreLoop.StopRoutine();
    }

    private IEnumerator SyncScoreAgainAndAgain()
    {
        while (true)
        {
            var isAnswered = false;
            SyncScore(() => isAnswered = true);
            yield return new WaitUntil(() => isAnswered);
            yield return new WaitRealSeconds(WaitForResyncTimeSeconds);
        }
    }

    private void SyncScore(Action onAnswered)
    {
        var local = GetLocalEntry();
        _server.API.SimpleLeaderboardsAPI.PostLeaderboardScore(
            local.XPLevel,
            local.PrimaryScore,
            local.SecondaryScore,
            local.TertiaryScore,
            response =>
            {
                onAnswered();

                // Somebody else may have signed in meanwhile.
                if (response.UpdatedEntry is not { } updated || updated.UserId != _server.CachedMasterAccountUserData?.UserId)
                    return;
                LastSyncedEntry = new LeaderboardEntry(updated);
                AnalyticsEvents.LeaderboardScorePosted(LastSyncedEntry.TotalScore, LastSyncedEntry.XPLevel);
                ScoreUpdatedEvent?.Invoke(LastSyncedEntry);
            },
            error =>
            {
                onAnswered();
                error.LogErrorResponse(nameof(LeaderboardScoreSyncer), "Failed to sync score");
            });
    }
}
