using System.Collections;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Remembers a building that has no free position, while the player opens another island, buys land or builds a road. Continues the
/// placement as soon as the player can place the building.
/// </summary>
public sealed class PendingPlacement
{
    private readonly IslandsManager _islandsManager;
    private readonly PopupManager _popupManager;
    private readonly RestartableRoutine _continuation;
    private BuildingBuilderRequest? _building;
    private IExpansionBlock? _expansion;

    public PendingPlacement(IslandsManager islandsManager, BuildingDependencies dependencies)
    {
        (_islandsManager, _popupManager) = (islandsManager, dependencies.PopupManager);
        _continuation = new RestartableRoutine(dependencies.RoutineRunner, ContinueWhenIdle);
    }

    public event Action? PlannedAreaChangedEvent;

    /// <summary>The planned position of the building, while the player builds a road to it.</summary>
    public GridArea? Place { get; private set; }

    private bool IsBusy => _islandsManager.CurrentIsland is not { } island || _islandsManager.IsTravelling || _popupManager.IsShowingPopup
        || island is Island { IslandCinematic.IsShowingCinematic: true };

    public void ContinueOnIsland(BuildingBuilderRequest building, Island island)
    {
        Take(building);
        _islandsManager.OpenIsland(island);
    }

    public void ContinueFromMap(BuildingBuilderRequest building)
    {
        Take(building);
        _islandsManager.CloseCurrentIsland();
    }

    /// <summary>Continues if the player buys the land, and drops the building otherwise.</summary>
    public void ContinueAfterBuyingLand(BuildingBuilderRequest building, TownIsland island, IExpansionBlock land)
    {
        Take(building, land);
        island.ShowLand(land);
    }

    public void ContinueAfterBuildingRoad(BuildingBuilderRequest building, TownIsland island, GridArea place)
    {
        Take(building, place: place);
        island.DrawRoadTo(place);
    }

    private void Take(BuildingBuilderRequest building, IExpansionBlock? land = null, GridArea? place = null)
    {
        (_building, _expansion) = (building, land);
        Mark(place);
        _continuation.StartRoutine(restartIfPlaying: true);
    }

    private void Mark(GridArea? place)
    {
        if (Place == place)
            return;
        Place = place;
        PlannedAreaChangedEvent?.Invoke();
    }

    private IEnumerator ContinueWhenIdle()
    {
        do
            yield return null;
        while (IsBusy);
        Mark(null);

        // If the player hasn't bought the land or is on an unsuitable island, the placement ends without a message: they have already read
        // why the building can't stand there.
        if (_expansion is not { Unlocked: false } && _islandsManager.CurrentIsland is TownIsland island
            && island.SupportsBuilding(_building!.BuildingProperties)
            && island.IsometricGrid.HasSurfaceType(_building.BuildingProperties.SurfaceType))
            BuildingPlacement.Start(_popupManager, _islandsManager, _building);
    }
}
