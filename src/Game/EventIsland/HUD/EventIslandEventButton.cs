using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>Leads to the event's island while there is one. Its badge tells that something waits there.</summary>
public sealed class EventIslandEventButton : HUDButton, IHUDPart
{
    private readonly HUDRegionHideRequest _hideRequest = new(HUDRegionHideRequestSource.EventIslandEvent, HUDRegionType.HUDEventIslandButton);
    private readonly EventIslandEventManager _manager;
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly DateTimeTimerView _timer;
    private readonly HashSet<ICommercialBuilding> _shops = [];
    private EventIsland? _island;
    private EventIslandCraneManager? _cranes;

    private EventIslandEventButton(GameStage stage)
        : base("map", Tone.Purple)
    {
        (_manager, _regionUpdater, _timer) = (stage.Game.EventIslandEventManager, stage.HUDRegionUpdater, AddTimer());
        Button.Clicked += OnClicked;
    }

    public static HUDPlace Place => new(HUDCorner.Offers, 90, HUDRegionType.HUDEventIslandButton);

    public static Component Create(GameStage stage) => new EventIslandEventButton(stage).Finish();

    protected override void OnFirstFrame()
    {
        _manager.StateChangedEvent += OnStateChanged;
        OnStateChanged(_manager.CurrentState);
    }

    protected override void OnDestroyed()
    {
        _manager.StateChangedEvent -= OnStateChanged;
        Follow(null);
    }

    private void OnClicked()
    {
        Badge.Object.IsActive = false;
        _manager.CurrentEvent?.OpenEventIsland();
    }

    private void OnStateChanged(GameplayEventState state)
    {
        var islandEvent = _manager.CurrentEvent;
        Follow(state is GameplayEventState.Enabled ? islandEvent : null);
        if (state is not (GameplayEventState.Enabled or GameplayEventState.Expired))
        {
            _timer.StopTimer();
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        ((Image)Button.Icons[0]).Sprite = islandEvent!.Assets!.HUDImage;
        _timer.StartTimer(islandEvent.EndTime);
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
        UpdateBadge();
    }

    private void Follow(EventIslandEvent? islandEvent)
    {
        if (_island != null)
        {
            _cranes!.AvailableCranesChangedEvent -= UpdateBadge;
            _island.BuildingAddedEvent -= OnBuildingAdded;
            _island.BuildingRemovedEvent -= OnBuildingRemoved;
            foreach (var shop in _shops)
                shop.AvailableProfitChangedEvent -= OnProfitChanged;
            _shops.Clear();
        }
        (_island, _cranes) = (islandEvent?.EventIsland, islandEvent?.CraneManager);
        if (_island == null)
            return;
        _cranes!.AvailableCranesChangedEvent += UpdateBadge;
        _island.BuildingAddedEvent += OnBuildingAdded;
        _island.BuildingRemovedEvent += OnBuildingRemoved;
        foreach (var building in _island.GridObjectCollection.Buildings)
            OnBuildingAdded(building, _island.IslandId);
    }

    private void OnBuildingAdded(IBuilding building, IslandId islandId)
    {
        if (building is not ICommercialBuilding shop || !_shops.Add(shop))
            return;
        shop.AvailableProfitChangedEvent += OnProfitChanged;
        UpdateBadge();
    }

    private void OnBuildingRemoved(IBuilding building, IslandId islandId)
    {
        if (building is not ICommercialBuilding shop || !_shops.Remove(shop))
            return;
        shop.AvailableProfitChangedEvent -= OnProfitChanged;
        UpdateBadge();
    }

    private void OnProfitChanged(ProfitCollectBehaviour? profit) => UpdateBadge();

    private void UpdateBadge() => Badge.Object.IsActive = _manager.CurrentEvent is { RequiresAttention: true };
}
