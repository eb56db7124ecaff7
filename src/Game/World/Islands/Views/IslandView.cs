using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>An island on which the player builds.</summary>
public sealed class IslandView(IslandViewParts parts) : BaseIslandView(parts)
{
    public required GridColorManager GridColorManager { get; init; }

    public required ExpansionManagerView ExpansionManagerView { get; init; }

    public required BuildingBuilderView BuildingBuilderView { get; init; }

    public required RoadBuilderView RoadBuilderView { get; init; }

    public required IslandCinematicView IslandCinematicView { get; init; }

    public override void Initialize(BaseIsland island, IslandViewDependencies dependencies)
    {
        base.Initialize(island, dependencies);
        var town = (TownIsland)island;
        if (town is Island { IslandCinematic: { } cinematic })
            IslandCinematicView.Initialize(cinematic, dependencies, CameraOperatorView);
        GridColorManager.Initialize(IsometricGridView, town.BuildingBuilder, town.ExpansionManager, GridOverlay);
        GridColorManager.Follow(town.RoadBuilder);
        ExpansionManagerView.Initialize(town.ExpansionManager, IsometricGridView, IslandInput);
        BuildingBuilderView.Initialize(
            town.BuildingBuilder, IsometricGridView, CameraOperatorView, IslandInput, dependencies.InputDisableRequestHandler,
            dependencies.HUDRegionUpdater);
        RoadBuilderView.Initialize(
            town.RoadBuilder, dependencies.InputFilters, dependencies.PopupManagerView, IsometricGridView, IslandInput,
            dependencies.InputDisableRequestHandler);
    }
}
