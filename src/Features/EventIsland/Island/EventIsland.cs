using Harborside.Game.Buildings;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>A town on an island of its own, which exists only during its event.</summary>
public sealed class EventIsland : TownIsland, INotificationProvider
{
    private readonly EventIslandLiveOpsEvent _liveOpsEvent;
    private readonly LocalNotificationManager _notifications;

    public EventIsland(
        StorageDictionary storage, IslandDependencies dependencies, EventIslandLiveOpsEvent liveOpsEvent,
        PerformanceListener weatherPerformanceListener)
        : base(storage, liveOpsEvent.Properties!.IslandSetup, dependencies, weatherPerformanceListener)
    {
        (_liveOpsEvent, _notifications) = (liveOpsEvent, dependencies.LocalNotificationManager);
        var isNew = !storage.Contains(IslandStateKey);
        IslandState = new IslandState(storage.GetStorageDict(IslandStateKey), $"{IslandId}");
        if (isNew)
            IslandState.AddHappiness(BaseHappiness);
        ExpansionManager = new EventIslandExpansionManager(
            storage.GetStorageDict(ExpansionsKey), IslandSetup, LandDependencies, liveOpsEvent.Properties.AllowedExpansionSaleDiscountType);
        LoadGrid(storage);
        FinishLoading();
        ExpansionManager.ExpansionUnlockedEvent += (block, _) => ExpansionUnlockedEvent?.Invoke(block);
        _notifications.RegisterNotificationProvider(this);
    }

    /// <summary>Raised when the player starts an upgrade.</summary>
    public event Action<IBuilding>? BuildingUpgradedEvent;

    public event Action<IExpansionBlock>? ExpansionUnlockedEvent;

    public override bool IsActive => true;

    public override IslandState IslandState { get; }

    public override EventIslandExpansionManager ExpansionManager { get; }

    protected override int BaseHappiness => _liveOpsEvent.Properties!.BaseHappiness;

    /// <summary>The chests that the player can open now.</summary>
    public IEnumerable<ExpansionChest> UncollectedChests =>
        ExpansionManager.AllExpansionBlocks.Where(block => block.Unlocked).Select(block => block.Chest).OfType<ExpansionChest>();

    public bool HasUncollectedExpansionChests => UncollectedChests.Any();

    public bool HasExpansionChests => ExpansionManager.AllExpansionBlocks.Any(block => block.Chest != null);

    /// <summary>Whether the profit of every shop is ready to be collected.</summary>
    public bool HasAllProfitAvailable
    {
        get
        {
            var shops = GridObjectCollection.FindBuildings<ICommercialBuilding>(
                shop => shop is { State: BuildingState.Normal, IsUpgrading: false });
            return shops.Count > 0 && shops.TrueForAll(shop => shop.ProfitCollectBehaviour is { CanCollect: true });
        }
    }

    /// <summary>Stops the weather and the notifications, because the event is over.</summary>
    public void Release()
    {
        _notifications.UnregisterNotificationProvider(this);
        WeatherManager.Release();
    }

    public string NotificationPlace => _liveOpsEvent.NotificationPlace;

    /// <summary>Notifies the player when all cranes are free again, and when the profit of all shops is ready.</summary>
    public IEnumerable<NotificationData> GetNotifications()
    {
        if (_liveOpsEvent.Assets is not { } assets)
            yield break;
        var (cranes, profits) = (-1.0, -1.0);
        foreach (var building in GridObjectCollection.Buildings)
        {
            if (building.State is BuildingState.Constructing)
                cranes = Math.Max(cranes, building.ConstructionTimeLeft);
            else if (building.UpgradeUpspeedableProcess is { } upgrade)
                cranes = Math.Max(cranes, upgrade.TimeLeft);
            else if (building is ICommercialBuilding { ProfitTimingProcess: { Paused: false } profit })
                profits = Math.Max(profits, profit.TimeLeft);
        }
        if (cranes > 0 && assets.OptionalCranesReadyNotificationTextFormat1 is { } cranesReady)
            yield return Notify(cranes, cranesReady, EmojiUtilities.Emoji.Construction);
        if (profits > 0 && assets.OptionalProfitReadyNotificationTextFormat1 is { } profitReady)
            yield return Notify(profits, profitReady, EmojiUtilities.Emoji.MoneyBag);

        NotificationData Notify(double seconds, ILocalizedString text, EmojiUtilities.Emoji emoji) =>
            EventIslandLiveOpsEvent.CreateNotification(seconds, Localization.Format(text, assets.Title), emoji);
    }

    public void ShowNotificationPlace(Game game) => _liveOpsEvent.ShowNotificationPlace(game);

    public override bool SupportsBuilding(IBuildingProperties properties) => properties is EventIslandBuildingProperties;

    protected override void AddGridTile(IGridObject gridObject)
    {
        base.AddGridTile(gridObject);
        if (gridObject is IBuilding building)
            building.UpgradeStartedEvent += OnUpgradeStarted;
    }

    protected override void RemoveGridTile(IGridObject gridObject)
    {
        base.RemoveGridTile(gridObject);
        if (gridObject is IBuilding building)
            building.UpgradeStartedEvent -= OnUpgradeStarted;
    }

    private void OnUpgradeStarted(IBuilding building) => BuildingUpgradedEvent?.Invoke(building);
}
