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

/// <summary>Opens the warehouse of the event island.</summary>
public sealed class EventIslandHUDWarehouseButton : BaseHUDWarehouseButton<EventIslandBuildingProperties>
{
    public EventIslandHUDWarehouseButton(PopupManager popupManager, EventIslandBuildingWarehouseManager warehouse)
        : base(warehouse, "build", "event_island_camp", Tone.Green, size: 124)
    {
        Listen<Action<EventIslandBuildingProperties, IBuildingImageData, object?>>(
            (building, imageData, earnSource) => ShowArrival(building, imageData, amount: 1, earnSource),
            on => warehouse.WarehouseBuildingAddedEvent += on, on => warehouse.WarehouseBuildingAddedEvent -= on);
        Button.Clicked += () => popupManager.RequestSinglePopup(new EventIslandBuildingWarehousePopupRequest(warehouse));
    }

    /// <summary>Repeats the animation in which buildings fly into the warehouse.</summary>
    public static void ShowArrivals(IEnumerable<EventIslandBuildingProperties> buildings)
    {
        foreach (var (index, building) in buildings.Index())
            ShowArrival(
                building, new ManualBuildingImageData(AccessoryUtilities.GetDefaultAccessoryIndex(building), Level: 0), amount: 0, earnSource: null,
                index * CurrencyAnimatorTrigger.DelayBetweenObjects);
    }

    private static void ShowArrival(
        EventIslandBuildingProperties building, IBuildingImageData imageData, int amount, object? earnSource, float delay = 0) =>
        CurrencyAnimationSpawner.Instance!.Spawn(
            new FlyingBuildingData(building, imageData, BuildingSource.EventIslandWarehouse, amount, earnSource, delay));
}
