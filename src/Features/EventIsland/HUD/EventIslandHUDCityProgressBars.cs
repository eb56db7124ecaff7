using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>
/// Shows happiness, population and jobs of the event island. Clicks open the warehouse with the buildings that improve them.
/// </summary>
public sealed class EventIslandHUDCityProgressBars : HUDCityProgressBars
{
    // The numbers are smaller than at home, and the name of the island needs room in narrow windows.
    private const float NarrowBar = 140;

    private readonly EventIsland _island;
    private readonly IslandState _islandState;
    private readonly EventIslandBuildingWarehouseManager _warehouse;

    public EventIslandHUDCityProgressBars(Game game, EventIslandEvent islandEvent)
        : base(game)
    {
        (_island, _warehouse) = (islandEvent.EventIsland!, islandEvent.BuildingWarehouseManager!);
        _islandState = _island.IslandState;
        PopulationProgressBar.AtLeast(NarrowBar);
        JobsProgressBar.AtLeast(NarrowBar);
        Listen(OnStateChanged, on => _islandState.StateChangedEvent += on, on => _islandState.StateChangedEvent -= on);
        UpdateAll(instant: true);
    }

    protected override int Happiness => _islandState.Happiness;

    protected override int Population => _islandState.Population;

    protected override int Housing => _islandState.Housing;

    protected override int Employees => _islandState.Employees;

    protected override int Jobs => _islandState.Jobs;

    protected override PopupRequest GetPopupRequest(BuildingType buildingType) => new EventIslandBuildingWarehousePopupRequest(_warehouse);

    private void OnStateChanged() => UpdateAll(instant: false);
}
