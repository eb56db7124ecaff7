using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>Shows an island on which the player can build.</summary>
public sealed class IslandView : BaseIslandView
{
    public IslandView(SceneObject parent, TownIsland island, IslandViewDependencies dependencies)
        : base(parent, island, dependencies)
    {
        var isBuilding = () => island.BuildingBuilder.CurrentPreview != null || island.RoadBuilder.CurrentProcess != null;
        CameraOperatorView.IsBuilding = isBuilding;
        var tiles = new GridOverlay(new SceneObject("Tiles", Object), island.IsometricGrid.Size, isBuilding);
        Object.Add(new ExpansionManagerView(island.ExpansionManager, IsometricGridView, IslandInput));
        BuildingBuilderView = Object.Add(new BuildingBuilderView(
            island.BuildingBuilder, IsometricGridView, CameraOperatorView, IslandInput, dependencies.InputDisableRequestHandler,
            dependencies.HUDRegionUpdater));

        // After the view that hides a building while the player moves it, because the colours depend on what is visible.
        Object.Add(new GridColorManager(IsometricGridView, island, tiles));
        Object.Add(new RoadBuilderView(
            island.RoadBuilder, dependencies.InputFilters, dependencies.PopupManagerView, IsometricGridView, IslandInput,
            dependencies.InputDisableRequestHandler));
        IslandCinematicView = new IslandCinematicView(Object, (island as Island)?.IslandCinematic, dependencies, CameraOperatorView);
    }

    public BuildingBuilderView BuildingBuilderView { get; }

    public IslandCinematicView IslandCinematicView { get; }
}
