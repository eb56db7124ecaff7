using System.Collections;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Carries a building for which there was no place: to another island, to land that is for sale, or while a street is laid. As soon as the player
/// can place it, he has it in his hand again.
/// </summary>
public sealed class PendingPlacement
{
    private readonly IslandsManager _islandsManager;
    private readonly PopupManager _popupManager;
    private readonly RestartableRoutine _way;
    private BuildingBuilderRequest? _building;
    private IExpansionBlock? _land;

    public PendingPlacement(IslandsManager islandsManager, BuildingDependencies dependencies)
    {
        (_islandsManager, _popupManager) = (islandsManager, dependencies.PopupManager);
        _way = new RestartableRoutine(dependencies.RoutineRunner, WayRoutine);
    }

    public event Action? PlaceChangedEvent;

    /// <summary>Where the building is to stand, while the player lays a street to it.</summary>
    public GridArea? Place { get; private set; }

    private bool IsOnTheWay => _islandsManager.CurrentIsland is not { } island || _islandsManager.IsTravelling || _popupManager.IsShowingPopup
        || island is Island { IslandCinematic.IsShowingCinematic: true };

    public void TakeToIsland(BuildingBuilderRequest building, Island island)
    {
        Take(building);
        _islandsManager.OpenIsland(island);
    }

    public void TakeToMap(BuildingBuilderRequest building)
    {
        Take(building);
        _islandsManager.CloseCurrentIsland();
    }

    /// <summary>Whoever buys the land can place it; else it is put away.</summary>
    public void TakeToLand(BuildingBuilderRequest building, TownIsland island, IExpansionBlock land)
    {
        Take(building, land);
        island.ShowLand(land);
    }

    public void TakeToStreet(BuildingBuilderRequest building, TownIsland island, GridArea place)
    {
        Take(building, place: place);
        island.DrawRoadTo(place);
    }

    private void Take(BuildingBuilderRequest building, IExpansionBlock? land = null, GridArea? place = null)
    {
        (_building, _land) = (building, land);
        Mark(place);
        _way.StartRoutine(restartIfPlaying: true);
    }

    private void Mark(GridArea? place)
    {
        if (Place == place)
            return;
        Place = place;
        PlaceChangedEvent?.Invoke();
    }

    private IEnumerator WayRoutine()
    {
        do
            yield return null;
        while (IsOnTheWay);
        Mark(null);

        // Whoever has changed his mind on the way isn't told again that it can't stand here.
        if (_land is not { Unlocked: false } && _islandsManager.CurrentIsland is TownIsland island
            && island.SupportsBuilding(_building!.BuildingProperties)
            && island.IsometricGrid.HasSurfaceType(_building.BuildingProperties.SurfaceType))
            BuildingPlacement.Start(_popupManager, _islandsManager, _building);
    }
}
