using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>
/// Owns the modules for friends, avatars, visits and leaderboards. It caches the profiles of other players and uploads the player's own.
/// </summary>
public sealed partial class SocialFeaturesManager : IGameFeature<SocialFeaturesManager>
{
    private const string FriendsModuleKey = "FriendsModule", AvatarsModuleKey = "AvatarsModule", LeaderboardModuleKey = "LeaderboardsModule";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly TavrinServer _server;
    private readonly XPLevel _xpLevel;
    private readonly RoutineRunner _routineRunner;
    private readonly IReadOnlyList<IProfileDataProvider> _providers;

    private SocialFeaturesManager(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _server = game.GameServer.TavrinServer;
        _xpLevel = game.XPLevel;
        _routineRunner = game.GameRoutineRunner;
        SocialStats = game.SocialStats;
        AvatarsModule = new AvatarsModule(storage.GetStorageDict(AvatarsModuleKey), game.Properties.AvatarsProperties, game.Balance);
        FriendsModule = new FriendsModule(storage.GetStorageDict(FriendsModuleKey), game, this);
        VisitingModule = new VisitingModule(game.IslandsManager, _server, game.PopupManager);
        LeaderboardModule = new LeaderboardModule(storage.GetStorageDict(LeaderboardModuleKey), _server.Leaderboards);
        _providers = [game.GameStats, AvatarsModule, SocialStats];
        foreach (var provider in _providers)
            provider.ProfileDataChangedEvent += OnProfileDataChanged;
        foreach (var requester in _providers.Append<IProfileDataRequester>(VisitingModule))
            requester.AddRequestedProfileDataKeys(_requestedKeys);
        FriendsModule.FriendsPulledEvent += PullGameProfiles;
        _xpLevel.LevelUpEvent += OnLevelUp;
        _server.CachedMasterAccountDataChangedEvent += TrySyncWithServer;
    }

    public static string StorageKey => "SocialFeaturesManager";

    public FriendsModule FriendsModule { get; }

    public AvatarsModule AvatarsModule { get; }

    public VisitingModule VisitingModule { get; }

    public LeaderboardModule LeaderboardModule { get; }

    public SocialStats SocialStats { get; }

    public string? MyUserId => _server.CachedMasterAccountUserData?.UserId;

    public static SocialFeaturesManager Create(StorageDictionary node, Game game) => new(node, game);

    /// <summary>Returns a section of the leaderboard as it was last loaded, perhaps in an earlier session.</summary>
    public Leaderboard GetLeaderboard(LeaderboardType type) => _game.LeaderboardsManager.GetLoadedLeaderboard(type);

    public void OnGameStarted()
    {
        _profiles[Friend.DummyProfile.UserId] = new ProfileData(Friend.DummyProfile);
        FriendsModule.Start();
        _routineRunner.BeginRoutine(PushProfilePeriodically());
    }

    public void OnSaved(StorageController storageController, bool isLeaving) => VisitingModule.TryPush(storageController, isLeaving);

    public StorageDictionary Serialize()
    {
        _storage.Set(AvatarsModuleKey, AvatarsModule);
        _storage.Set(FriendsModuleKey, FriendsModule);
        _storage.Set(LeaderboardModuleKey, LeaderboardModule);
        return _storage;
    }

    public void Release()
    {
        foreach (var provider in _providers)
            provider.ProfileDataChangedEvent -= OnProfileDataChanged;
        FriendsModule.FriendsPulledEvent -= PullGameProfiles;
        _xpLevel.LevelUpEvent -= OnLevelUp;
        FriendsModule.Release();
        _server.CachedMasterAccountDataChangedEvent -= TrySyncWithServer;
    }
}
