using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// Loads two sections of the leaderboard: the best players, and those around the player. Both need the player's own score first.
/// </summary>
public sealed class LeaderboardsManager : IGameFeature<LeaderboardsManager>
{
    public const int MaxLeaderboardEntries = 100;

    private const string TopKey = "GlobalTopCache", AroundKey = "GlobalAroundCache";

    private readonly StorageDictionary _storage;
    private readonly TavrinServer _server;
    private readonly SocialFeaturesManager _social;
    private readonly LeaderboardScoreSyncer _scoreSyncer;
    private readonly CachedLeaderboard _top;
    private readonly CachedLeaderboard _around;
    private readonly HashSet<string> _requestedProfiles = [];

    private LeaderboardsManager(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _server = game.GameServer.TavrinServer;
        _social = game.SocialFeaturesManager;
        _scoreSyncer = game.LeaderboardScoreSyncer;
        _top = CreateLeaderboard(LeaderboardType.Top, TopKey, (onSuccess, onError) =>
            _server.Leaderboards.GetLeaderboardTop(MaxLeaderboardEntries, _social.RequestedProfileDataKeys, onSuccess, onError));
        _around = CreateLeaderboard(LeaderboardType.Around, AroundKey, (onSuccess, onError) => _server.Leaderboards.GetLeaderboardAround40(
            (_scoreSyncer.LastSyncedEntry ?? _scoreSyncer.GetLocalEntry()).TotalScore, _social.RequestedProfileDataKeys, onSuccess, onError));
        _scoreSyncer.ScoreUpdatedEvent += OnScoreUpdated;
        LeaderboardChangedEvent += LoadProfileData;
    }

    public event Action<Leaderboard>? LeaderboardChangedEvent;

    public event Action<LeaderboardType>? LeaderboardErrorEvent;

    public static string StorageKey => "LeaderboardsManager";

    public static LeaderboardsManager Create(StorageDictionary node, Game game) => new(node, game);

    /// <summary>
    /// Raises <see cref="LeaderboardChangedEvent"/> or <see cref="LeaderboardErrorEvent"/>, perhaps at once. If the player's score isn't on
    /// the server yet, the event follows after it has been sent. If a newer game has written the cloud save, no score is sent, so the event
    /// doesn't wait for it.
    /// </summary>
    public void GetLeaderboard(LeaderboardType type)
    {
        if (_server.IsAuthenticated && (_scoreSyncer.LastSyncedEntry != null || _server.CloudStorage.Step is CloudSaveStep.NewerGame))
            GetCachedLeaderboard(type).GetLeaderboard();
    }

    /// <summary>Returns the section as it was last loaded, perhaps in an earlier session.</summary>
    public Leaderboard GetLoadedLeaderboard(LeaderboardType type) => GetCachedLeaderboard(type).Leaderboard;

    public StorageDictionary Serialize()
    {
        _storage.Set(TopKey, _top);
        _storage.Set(AroundKey, _around);
        return _storage;
    }

    public void Release() => _scoreSyncer.ScoreUpdatedEvent -= OnScoreUpdated;

    private CachedLeaderboard GetCachedLeaderboard(LeaderboardType type) => type is LeaderboardType.Top ? _top : _around;

    private CachedLeaderboard CreateLeaderboard(
        LeaderboardType type, string key, Action<Action<GetLeaderboardEntriesResponse>, Action<TavrinErrorResponse>> fetch)
    {
        var leaderboard = new CachedLeaderboard(type, _storage.GetStorageDict(key), (onSuccess, onError) => fetch(
            response =>
            {
                // The response contains the profiles of the players too, for their avatars.
                _social.AddProfiles(response.Entries.Select(entry => entry.GameProfile).OfType<TavrinGameProfile>());
                onSuccess(response);
            },
            onError));
        leaderboard.ChangedEvent += changed => LeaderboardChangedEvent?.Invoke(changed);
        leaderboard.ErrorEvent += failed => LeaderboardErrorEvent?.Invoke(failed);
        return leaderboard;
    }

    // Only needed for a saved leaderboard: a new one comes with the profiles. The open list asks for it again after each response, so a profile that
    // can't be loaded is only requested once.
    private void LoadProfileData(Leaderboard leaderboard)
    {
        if (!_server.IsAuthenticated)
            return;
        string[] missing =
            [.. leaderboard.Entries.Select(entry => entry.UserId).Where(userId => !_social.HasProfileData(userId) && _requestedProfiles.Add(userId))];
        if (missing.Length > 0)
            _social.PullGameProfiles(missing);
    }

    private void OnScoreUpdated(LeaderboardEntry entry)
    {
        foreach (var leaderboard in (ReadOnlySpan<CachedLeaderboard>)[_top, _around])
        {
            if (!leaderboard.HasPulledThisSession)
                leaderboard.GetLeaderboard();
        }
    }
}
