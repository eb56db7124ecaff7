using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>
/// One run of an event island. The player gets currencies and buildings at the start, builds a town and opens the chests on its expansions.
/// At the end, the player also gets the content of the chests that they could have opened.
/// </summary>
public sealed class EventIslandEvent : GameplayEvent<EventIslandLiveOpsEvent, EventIslandEventProperties, EventIslandEventAssets>
{
    private const string HasGivenStartCurrenciesKey = "HasGivenStartCurrencies";
    private const string HasShownInitialHelpPopupKey = "HasShownInitialHelpPopup";
    private const string HasOpenedIslandKey = "HasOpenedIsland";
    private const string MinutesPlayedKey = "MinutesPlayed";
    private const string SpecialChestsReachedKey = "SpecialChestsReached";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly EventIntroduction _introduction;
    private EventIslandTown? _town;
    private bool _hasGivenStartCurrencies;
    private bool _hasOpenedIsland;
    private double _minutesPlayed;
    private int _specialChestsReached;
    private long _finalCash;
    private DateTime? _islandOpenedTime;
    private ExpansionChest? _endRewardChest;

    public EventIslandEvent(StorageDictionary storage, EventIslandLiveOpsEvent liveOpsEvent, Game game)
        : base(storage, liveOpsEvent, game.Balance, CurrencyType.EventIsland_Crane, CurrencyType.EventIsland_Currency1)
    {
        (_storage, _game) = (storage, game);
        _hasGivenStartCurrencies = storage.Get(HasGivenStartCurrenciesKey, false);
        _introduction = new EventIntroduction(
            storage, HasShownInitialHelpPopupKey, game, this,
            onSeen => new EventIslandEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Announcement, this, onSeen));
        _hasOpenedIsland = storage.Get(HasOpenedIslandKey, false);
        _minutesPlayed = storage.Get(MinutesPlayedKey, 0.0);
        _specialChestsReached = storage.Get(SpecialChestsReachedKey, 0);
        game.IslandsManager.IslandChangedEvent += OnIslandChanged;
        if (EventIslandTown.IsSaved(storage))
            CreateIsland();
    }

    /// <summary>What the player does on the island.</summary>
    public enum EventIslandType
    {
        None = 0,

        /// <summary>To build a town and collect its profits.</summary>
        ClassicProfitCollected = 1,
    }

    public EventIsland? EventIsland => _town?.Island;

    public EventIslandCraneManager? CraneManager => _town?.CraneManager;

    public EventIslandBuildingWarehouseManager? BuildingWarehouseManager => _town?.WarehouseManager;

    public long EventCash => _game.Balance.GetValue(CurrencyType.EventIsland_Currency1);

    public double MinutesPlayedRounded => Math.Round(_minutesPlayed, 1);

    /// <summary>Whether the player is on the event island now.</summary>
    public bool IsOnIsland => EventIsland != null && _game.IslandsManager.CurrentIsland == EventIsland;

    /// <summary>
    /// Whether a free crane, a chest or the profit of all shops waits for the player. False when the island has no chests left.
    /// </summary>
    public bool GetRequiresAttention() =>
        _town is { } town
        && town.Island.HasExpansionChests
        && (town.CraneManager.AvailableCranes > 0 || town.Island.HasUncollectedExpansionChests || town.Island.HasAllProfitAvailable);

    protected override bool CanEndAfterExpire => EventIsland?.HasUncollectedExpansionChests != true;

    public void OpenEventIsland()
    {
        if (EventIsland is not { } island)
            return;
        _game.IslandsManager.OpenIsland(island);
        if (_hasOpenedIsland)
            return;
        _hasOpenedIsland = true;
        Analytics.EventIslandJoined(LiveOpsEvent.Id);
    }

    /// <summary>Explains the event island to a player who asks.</summary>
    public void ShowInfoPopup() => _game.PopupManager.RequestSinglePopup(
        new EventIslandEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Announcement, this, closeCallback: null));

    public void ApplicationPaused(bool isPaused)
    {
        if (!IsOnIsland)
            return;
        if (isPaused)
            CountMinutes();
        else
            _islandOpenedTime = AntiCheatDateTime.UtcNow;
    }

    public override void Release()
    {
        _game.IslandsManager.IslandChangedEvent -= OnIslandChanged;
        _introduction.Release();
        _town?.Release();
        base.Release();
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(HasGivenStartCurrenciesKey, _hasGivenStartCurrencies);
        _introduction.Serialize();
        storage.Set(HasOpenedIslandKey, _hasOpenedIsland);
        storage.Set(MinutesPlayedKey, _minutesPlayed);
        storage.Set(SpecialChestsReachedKey, _specialChestsReached);
        EventIslandTown.Save(storage, _town);
        return storage;
    }

    protected override void EnterEnabledState()
    {
        CreateIsland();
        if (!_hasGivenStartCurrencies)
            GiveStartItems(_town!);
        _introduction.TryShow();
    }

    protected override void EnterExpiredState()
    {
        _finalCash = EventCash;
        var rewards = new Reward();
        foreach (var chest in EventIsland?.UncollectedChests.ToList() ?? [])
            rewards += chest.CollectReward();
        if (!rewards.IsEmpty)
            _game.RewardDistributor.AddPendingReward(rewards, BuildingObtainSource.EventIslandEvent, CurrenciesEarnedReason.EventIsland_ExpansionChest);
    }

    protected override void EnterEndedState()
    {
        if (IsOnIsland)
        {
            // The open popups are about the island, which is being closed.
            foreach (var request in _game.PopupManager.OpenedPopupRequests.Where(request => request is not EndOfEventPopupRequest).ToList())
                _game.PopupManager.ClosePopup(request);
            _game.IslandsManager.CloseCurrentIsland();
        }
        if (_town == null)
            return;
        CountMinutes();
        _town = null;
        Analytics.EventIslandEnded(LiveOpsEvent.Id, _finalCash, MinutesPlayedRounded);
    }

    protected override void OnLiveOpsAssetsLoaded()
    {
        base.OnLiveOpsAssetsLoaded();
        _introduction.TryShow();
    }

    private void CreateIsland()
    {
        if (_town != null)
            return;
        _town = new EventIslandTown(_storage, LiveOpsEvent, _game);
        var island = _town.Island;
        island.BuildingAddedEvent += (building, _) => Analytics.EventIslandBuildingBuilt(LiveOpsEvent.Id, EventCash, building.Properties.BaseKey);
        island.BuildingUpgradedEvent += building => Analytics.EventIslandBuildingUpgraded(LiveOpsEvent.Id, EventCash, building.Properties.BaseKey);
        island.ExpansionUnlockedEvent += OnExpansionUnlocked;
        island.ExpansionManager.ExpansionChestChangedEvent += (_, _, chest) => FollowEndReward(chest);
        foreach (var block in island.ExpansionManager.AllExpansionBlocks)
            FollowEndReward(block.Chest);
    }

    private void GiveStartItems(EventIslandTown town)
    {
        _hasGivenStartCurrencies = true;
        _game.Balance.EarnCurrencies(Properties.StartCurrencies, CurrenciesEarnedReason.EventIslandStartingCurrencies);
        foreach (var building in Properties.StartBuildings)
        {
            town.WarehouseManager.SaveBuilding(
                building, town.AccessoryIndexRegistrar.GetNextAccessoryIndex(building), level: 0, isNew: true,
                BuildingObtainSource.EventIslandEvent, earnSource: null);
        }
    }

    private void OnExpansionUnlocked(IExpansionBlock block)
    {
        var expansions = EventIsland!.ExpansionManager;
        Analytics.EventIslandExpansionUnlocked(
            LiveOpsEvent.Id, EventCash, expansions.NumberOfUnlockedExpansions, expansions.NumberOfExpansionsWithBuildableTiles);
        if (block.IslandSetupExpansion.ExpansionChestType
            is ExpansionChestType.EarlyReward or ExpansionChestType.MidReward or ExpansionChestType.EndReward)
            ReportMilestone(++_specialChestsReached);
    }

    // The first three chests are milestones.
    private void ReportMilestone(int number)
    {
        Action<long, long, double>? report = number switch
        {
            1 => Analytics.EventIslandMilestone1,
            2 => Analytics.EventIslandMilestone2,
            3 => Analytics.EventIslandMilestone3,
            _ => null,
        };
        report?.Invoke(LiveOpsEvent.Id, EventCash, MinutesPlayedRounded);
    }

    private void FollowEndReward(ExpansionChest? chest)
    {
        if (chest?.ExpansionChestType is not ExpansionChestType.EndReward || chest == _endRewardChest)
            return;
        _endRewardChest = chest;
        chest.CollectedEvent += OnEndRewardCollected;
    }

    private void OnEndRewardCollected(Reward reward, decimal multiplier, ExpansionChestType chestType)
    {
        var body = Assets?.OptionalEventSuccessBodyTextFormat1 is { } format ? Localization.Format(format, Assets.Title) : null;
        _game.PopupManager.RequestSinglePopup(new EndOfEventPopupRequest(
            LiveOpsEvent, closeCallback: null, Title, body, Assets?.OptionalEventSuccessLargeImage));
    }

    private void OnIslandChanged(BaseIsland? island)
    {
        if (EventIsland == null)
            return;
        if (island == EventIsland)
            _islandOpenedTime = AntiCheatDateTime.UtcNow;
        else
            CountMinutes();
    }

    private void CountMinutes()
    {
        if (_islandOpenedTime is { } opened)
            _minutesPlayed += (AntiCheatDateTime.UtcNow - opened).TotalMinutes;
        _islandOpenedTime = null;
    }
}
