using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>An island on which the player builds.</summary>
public sealed class IslandView : BaseIslandView
{
    public IslandView(SceneObject parent, TownIsland island, IslandViewDependencies dependencies)
        : base(parent, island, dependencies)
    {
        Object.Add(new GridColorManager(IsometricGridView, island, GridOverlay));
        Object.Add(new ExpansionManagerView(island.ExpansionManager, IsometricGridView, IslandInput));
        BuildingBuilderView = Object.Add(new BuildingBuilderView());
        BuildingBuilderView.Initialize(
            island.BuildingBuilder, IsometricGridView, CameraOperatorView, IslandInput, dependencies.InputDisableRequestHandler,
            dependencies.HUDRegionUpdater);
        RoadBuilderView = Object.Add(new RoadBuilderView());
        RoadBuilderView.Initialize(
            island.RoadBuilder, dependencies.InputFilters, dependencies.PopupManagerView, IsometricGridView, IslandInput,
            dependencies.InputDisableRequestHandler);
        IslandCinematicView = Object.Add(new IslandCinematicView());
        if (island is Island { IslandCinematic: { } cinematic })
            IslandCinematicView.Initialize(cinematic, dependencies, CameraOperatorView);
    }

    public BuildingBuilderView BuildingBuilderView { get; }

    public RoadBuilderView RoadBuilderView { get; }

    public IslandCinematicView IslandCinematicView { get; }
}
