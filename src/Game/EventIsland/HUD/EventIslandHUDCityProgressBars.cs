using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>The totals of the event's island. Whatever is missing there waits in its warehouse.</summary>
public sealed class EventIslandHUDCityProgressBars : HUDCityProgressBars
{
    private EventIsland _island = null!;
    private IslandState _islandState = null!;
    private EventIslandBuildingWarehouseManager _warehouse = null!;

    protected override TownIsland? Town => _island;

    protected override int Happiness => _islandState.Happiness;

    protected override int Population => _islandState.Population;

    protected override int Housing => _islandState.Housing;

    protected override int Employees => _islandState.Employees;

    protected override int Jobs => _islandState.Jobs;

    public static Component Create(Core.Game game, EventIslandEvent islandEvent)
    {
        var bars = Compose((happiness, people, jobs) => new EventIslandHUDCityProgressBars
        {
            _island = islandEvent.EventIsland!,
            _islandState = islandEvent.EventIsland!.IslandState,
            _warehouse = islandEvent.BuildingWarehouseManager!,
            HappinessProgressBar = happiness,
            PopulationProgressBar = people,
            JobsProgressBar = jobs,
        });
        bars.Initialize(game.Properties.HUDProperties, game.PopupManager, game.TutorialIntermediary);
        bars._islandState.StateChangedEvent += bars.OnStateChanged;
        return bars;
    }

    protected override PopupRequest GetPopupRequest(BuildingType buildingType) => new EventIslandBuildingWarehousePopupRequest(_warehouse);

    protected override void OnDestroyed() => _islandState.StateChangedEvent -= OnStateChanged;

    private void OnStateChanged() => UpdateAll(instant: false);
}
