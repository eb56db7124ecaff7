using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>
/// Offers emergencies on the islands of other players: waits for a cooldown, looks for a suitable player, offers the emergency for a
/// limited time, and starts it when the player visits the island.
/// </summary>
public sealed partial class FriendEmergenciesManager : IGameFeature<FriendEmergenciesManager>
{
    private const string CooldownTimeKey = "CooldownTime", LastEventCompleteTimeKey = "LastEventCompleteTime", EventManagersKey = "EventManagers";

    private readonly StorageDictionary _storage;
    private readonly StorageDictionary _factoryStorage;
    private readonly Game _game;
    private readonly FriendEmergenciesProperties _properties;
    private readonly SocialFeaturesManager _social;
    private readonly FriendEmergenciesPlayerPool _playerPool;
    private readonly List<BaseFriendEmergencyFactory> _factories;
    private int _cooldown;
    private DateTime _cooldownStart;
    private Routine? _timer;
    private PreparedEmergency? _prepared;

    private FriendEmergenciesManager(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _social = game.SocialFeaturesManager;
        _properties = game.Properties.FriendEmergenciesProperties;
        DialogManager = new FriendEmergenciesDialogManager(game.PopupManager);
        _playerPool = new FriendEmergenciesPlayerPool(_social);
        _cooldown = storage.Get(CooldownTimeKey, 0);
        _cooldownStart = storage.GetPastDateTime(LastEventCompleteTimeKey, AntiCheatDateTime.UtcNow);
        _factoryStorage = storage.GetStorageDict(EventManagersKey);
        _factories = [.. _properties.FriendEmergencies.Select(kind => kind.CreateFactory(_factoryStorage.GetStorageDict(kind.Identifier), game))];
        _pendingRewards = storage.GetModels(PendingRewardsKey, node => new Reward(node, game.Properties.BuildingPropertiesList));
        _earnedFriendPoints = storage.Get(EarnedFriendPointsKey, 0L);
        _earningDay = storage.GetDateTime(EarningDayKey, _cooldownStart).Date;
    }

    public enum State
    {
        Cooldown = 0,
        Matchmaking = 1,
        Prepared = 2,
        EventActive = 3,
    }

    /// <summary>Raised when the state of <see cref="ActiveEvent"/> changes.</summary>
    public event Action? FriendEmergenciesStateChangedEvent;

    public event Action? FriendEmergenciesManagerStateChangedEvent;

    public static string StorageKey => "FriendEmergenciesManager";

    public State ManagerState
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            FriendEmergenciesManagerStateChangedEvent?.Invoke();
        }
    }

    public FriendEmergenciesDialogManager DialogManager { get; }

    public BaseFriendEmergencyEvent? ActiveEvent { get; private set; }

    /// <summary>The state of <see cref="ActiveEvent"/>.</summary>
    public BaseFriendEmergencyEvent.EventState EventState => ActiveEvent?.CurrentState ?? BaseFriendEmergencyEvent.EventState.None;

    /// <inheritdoc cref="BaseFriendEmergencyEvent.HasStarted"/>
    public bool HasStarted => ActiveEvent is { HasStarted: true };

    public bool HasMetTimingRequirements => GetCooldownSeconds() <= 0;

    /// <summary>The islands on which an emergency is offered at the moment.</summary>
    public IslandsVisitingData? PreparedVisitingData => _prepared?.Data;

    /// <summary>When the offered emergency expires.</summary>
    public DateTime EngagementTimerEndTime { get; private set; }

    private bool CanStartNewEvent =>
        HasMetTimingRequirements && ActiveEvent == null && _game.SocialLoginManager.IsLoggedIn && CanEarnMoreFriendPoints && !HasMetGiftLimits;

    // When all gifts that friends share after an emergency have reached their limit, no new emergency is offered.
    private bool HasMetGiftLimits => _factories.TrueForAll(factory =>
        _social.FriendsModule.HasMetGiftSentLimit(factory.Properties.PartialFriendGiftType)
        && _social.FriendsModule.HasMetGiftSentLimit(factory.Properties.SuccessFriendGiftType));

    public static FriendEmergenciesManager Create(StorageDictionary node, Game game) => new(node, game);

    /// <summary>Returns the seconds until the next emergency can be offered; a negative number if it already can.</summary>
    public double GetCooldownSeconds() => _cooldown - Math.Truncate((AntiCheatDateTime.UtcNow - _cooldownStart).TotalSeconds);

    public void OnGameStarted()
    {
        foreach (var factory in _factories)
        {
            factory.RequirementsChangedEvent += Search;
            _social.VisitingModule.AddVisitingFlagsProvider(factory);
        }
        _social.VisitingModule.VisitingStartedEvent += OnVisitingStarted;
        _game.GameServer.TavrinServer.CachedMasterAccountDataChangedEvent += OnAccountChanged;
        HandOverRewards(isExpected: false);
        ContinueCooldown();
    }

    /// <summary>Visits the islands with the offered emergency, which starts it.</summary>
    public void VisitPreparedIsland()
    {
        if (_prepared != null)
            _social.VisitingModule.StartVisiting(_prepared.Data);
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(CooldownTimeKey, _cooldown);
        _storage.SetDateTime(LastEventCompleteTimeKey, _cooldownStart);
        _storage.Set(PendingRewardsKey, _pendingRewards.ToArray());
        _storage.Set(EarnedFriendPointsKey, _earnedFriendPoints);
        _storage.SetDateTime(EarningDayKey, _earningDay);
        foreach (var factory in _factories)
            _factoryStorage.Set(factory.Properties.Identifier, factory);
        _storage.Set(EventManagersKey, _factoryStorage);
        return _storage;
    }

    public void Release()
    {
        _social.VisitingModule.VisitingStartedEvent -= OnVisitingStarted;
        _game.GameServer.TavrinServer.CachedMasterAccountDataChangedEvent -= OnAccountChanged;
    }

    // Continues the saved cooldown. It lasts at least the minimum session time, so that no emergency appears right after the start, and at
    // most as long as the longest cooldown, in case the clock was wrong.
    private void ContinueCooldown()
    {
        var least = _properties.MinSessionTimeSeconds;
        var most = Math.Max(least, _properties.CooldownBetweenFriendEmergenciesSeconds.Maximum);
        StartCooldown((int)Math.Clamp(GetCooldownSeconds(), least, most));
    }

    private void StartRandomCooldown() => StartCooldown(_properties.CooldownBetweenFriendEmergenciesSeconds.PickRandom());

    private void StartCooldown(int seconds)
    {
        ManagerState = State.Cooldown;
        (_cooldown, _cooldownStart) = (seconds, AntiCheatDateTime.UtcNow);
        WaitUntil(_cooldownStart.AddSeconds(seconds), Search);
    }

    // Replaces the previous timer: only one runs at a time.
    private void WaitUntil(DateTime time, Action then)
    {
        _timer?.Stop();
        _timer = _game.GameRoutineRunner.BeginRoutine(Wait());

        IEnumerator Wait()
        {
            yield return new WaitUntilUTCDateTime(time);
            _timer = null;
            then();
        }
    }

    private void Search()
    {
        if (ManagerState is not State.Cooldown)
            return;

        if (!CanStartNewEvent)
        {
            StartRandomCooldown();
            return;
        }
        ManagerState = State.Matchmaking;
        string[] flags = [.. _factories.Where(factory => factory.HasMetUnlockRequirements).Select(factory => $"{factory.EventType}")];
        _playerPool.SelectPlayer(flags, OnPlayerSelected, StartRandomCooldown);
    }

    private void OnPlayerSelected(Friend player, IslandsVisitingData data)
    {
        // The state may have changed before the response arrived.
        if (ManagerState is not State.Matchmaking)
            return;
        if (!CanStartNewEvent)
        {
            StartRandomCooldown();
            return;
        }

        if (PickFactory(data) is { } factory)
            Prepare(new PreparedEmergency(factory, player, data));
        else
            StartCooldown(_properties.RetryCooldownSeconds);
    }

    // Kinds that were played less often are more likely.
    private BaseFriendEmergencyFactory? PickFactory(IslandsVisitingData data)
    {
        var plays = _factories.Sum(factory => factory.PlayCount);
        var possible = new WeightedList<BaseFriendEmergencyFactory>();
        foreach (var factory in _factories.Where(factory => factory.CanStart(data)))
            possible.Add(factory, factory.DefaultWeight * (1 + plays - factory.PlayCount));
        return possible.PickRandom();
    }

    private void Prepare(PreparedEmergency emergency)
    {
        _prepared = emergency;
        EngagementTimerEndTime = AntiCheatDateTime.UtcNow.AddSeconds(_properties.TimeToEngageSeconds);
        WaitUntil(EngagementTimerEndTime, CancelPrepared);
        ManagerState = State.Prepared;
    }

    private void CancelPrepared()
    {
        _prepared = null;
        StartRandomCooldown();
    }

    private void OnAccountChanged()
    {
        if (ManagerState is State.Prepared && !_game.SocialLoginManager.IsLoggedIn)
            CancelPrepared();
    }

    // Visiting another player cancels the offered emergency, and the cooldown begins again.
    private void OnVisitingStarted(IslandsVisitingData data)
    {
        var prepared = _prepared?.Data.UserId == data.UserId ? _prepared : null;
        _prepared = null;

        // The two players may have become friends since the call.
        if (prepared != null && FindIsland(prepared.Factory) is { } island)
            Start(prepared.Factory, _social.FriendsModule.GetUser(prepared.Player.UserId) ?? prepared.Player, island);
        else if (ActiveEvent == null)
            StartRandomCooldown();
    }

    private VisitingIsland? FindIsland(BaseFriendEmergencyFactory factory)
    {
        var islands = _game.IslandsManager.VisitingIslands.Where(factory.CanStartOnIsland).ToList();
        if (islands.Count > 0)
            return islands.PickRandom();
        Log.Warning($"Using fallback island, none of the islands were compatible with the prepared event. {factory.EventType}");
        return _game.IslandsManager.GetVisitingIsland(IslandId.IslandA);
    }

    private void Start(BaseFriendEmergencyFactory factory, Friend player, VisitingIsland island)
    {
        _timer?.Stop();
        _game.IslandsManager.OpenIsland(island);
        ActiveEvent = factory.CreateAndStartEvent(player, island);
        ActiveEvent.StateChangedEvent += OnEventStateChanged;
        ActiveEvent.RewardEarnedEvent += OnRewardEarned;
        ManagerState = State.EventActive;
        ActiveEvent.StartIntroDialog();
    }

    private void OnEventStateChanged()
    {
        FriendEmergenciesStateChangedEvent?.Invoke();
        if (ActiveEvent is not { CurrentState: BaseFriendEmergencyEvent.EventState.Ended } ended)
            return;
        ended.StateChangedEvent -= OnEventStateChanged;
        ended.RewardEarnedEvent -= OnRewardEarned;
        ended.Release();
        ActiveEvent = null;
        StartRandomCooldown();
        HandOverRewards(isExpected: true);
    }

    private sealed record PreparedEmergency(BaseFriendEmergencyFactory Factory, Friend Player, IslandsVisitingData Data);
}
