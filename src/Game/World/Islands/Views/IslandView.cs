using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>One of the player's own islands, as the player sees it.</summary>
public sealed class IslandView : BaseIslandView
{
    public required IslandIsometricGridView GridView { get; init; }

    public required GridColorManager GridColorManager { get; init; }

    public required ExpansionManagerView ExpansionManagerView { get; init; }

    public required BuildingBuilderView BuildingBuilderView { get; init; }

    public required RoadBuilderView RoadBuilderView { get; init; }

    public required IslandCinematicView IslandCinematicView { get; init; }

    public void Initialize(Island island, IslandViewDependencies dependencies)
    {
        Initialize(island);
        GridView.Initialize(island, dependencies.InputFilters, IslandInput, OverlayManager, dependencies.GridTileViewDependencies);
        Initialize(island.ExpansionManager, GridView, dependencies);
        IslandCinematicView.Initialize(island.IslandCinematic, dependencies, CameraOperatorView);
        GridColorManager.Initialize(GridView, island.BuildingBuilder, island.ExpansionManager, GridOverlay);
        ExpansionManagerView.Initialize(island.ExpansionManager, GridView, IslandInput);
        BuildingBuilderView.Initialize(
            island.BuildingBuilder, GridView, CameraOperatorView, dependencies.InputDisableRequestHandler, dependencies.HUDRegionUpdater);
        RoadBuilderView.Initialize(
            island.RoadBuilder, dependencies.InputFilters, dependencies.PopupManagerView, GridView, IslandInput,
            dependencies.InputDisableRequestHandler);
    }
}
