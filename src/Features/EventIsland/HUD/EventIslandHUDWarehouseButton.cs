using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>Opens the warehouse of the event island.</summary>
public sealed class EventIslandBuildingWarehousePopupRequest(EventIslandBuildingWarehouseManager warehouse)
    : BuildingWarehousePopupRequest(warehouse)
{
    public override string AnalyticsScreenName => "event_island_building_warehouse";
}

/// <summary>
/// HUD button that opens the warehouse of the event island. The badge counts the buildings in it; new ones count when their flying picture
/// arrives.
/// </summary>
public sealed class EventIslandHUDWarehouseButton : HUDButton
{
    private readonly EventIslandBuildingWarehouseManager _warehouse;

    public EventIslandHUDWarehouseButton(PopupManager popupManager, EventIslandBuildingWarehouseManager warehouse)
        : base("build", caption: "event_island_camp", tone: Tone.Green, size: 124)
    {
        _warehouse = warehouse;
        Listen<Action<EventIslandBuildingProperties, IBuildingImageData, object?>>(
            (building, imageData, earnSource) => ShowArrival(building, imageData, earnSource),
            on => warehouse.WarehouseBuildingAddedEvent += on, on => warehouse.WarehouseBuildingAddedEvent -= on);
        Listen<Action<EventIslandBuildingProperties, int, int>>(
            OnBuildingRemoved, on => warehouse.WarehouseBuildingRemovedEvent += on, on => warehouse.WarehouseBuildingRemovedEvent -= on);
        Target = CurrencyAnimationTarget.Create(Button, Button);
        Target.FlyingCurrencyFinishedPlayingEvent += _ => Show();
        Button.Clicked += () => popupManager.RequestSinglePopup(new EventIslandBuildingWarehousePopupRequest(warehouse));
        Show();
    }

    /// <summary>The position to which new buildings fly.</summary>
    public CurrencyAnimationTarget Target { get; }

    /// <summary>Repeats the animation in which buildings fly into the warehouse.</summary>
    public static void ShowArrivals(IEnumerable<EventIslandBuildingProperties> buildings)
    {
        foreach (var (index, building) in buildings.Index())
            ShowArrival(
                building, new ManualBuildingImageData(AccessoryUtilities.GetDefaultAccessoryIndex(building), Level: 0), earnSource: null,
                index * CurrencyAnimatorTrigger.DelayBetweenObjects);
    }

    private static void ShowArrival(EventIslandBuildingProperties building, IBuildingImageData imageData, object? earnSource, float delay = 0) =>
        CurrencyAnimationSpawner.Instance!.Spawn(
            new FlyingBuildingData(building, imageData, BuildingSource.EventIslandWarehouse, Amount: 1, earnSource, delay));

    private void OnBuildingRemoved(EventIslandBuildingProperties building, int before, int now) => Show();

    private void Show() => Badge.SetAmount(_warehouse.AllBuildingsCount);
}
