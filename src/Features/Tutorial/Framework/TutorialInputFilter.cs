using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Blocks all clicks on roads and buildings that the running tutorial doesn't allow.</summary>
internal sealed class TutorialInputFilter(ITutorial tutorial) : IRoadBuilderInputFilter, IBuildingInputFilter
{
    private readonly IRoadBuilderInputFilter? _roads = tutorial as IRoadBuilderInputFilter;
    private readonly IBuildingInputFilter? _buildings = tutorial as IBuildingInputFilter;

    public bool CanInteractWithIndex(GridIndex gridIndex, RoadType roadType) => _roads?.CanInteractWithIndex(gridIndex, roadType) == true;

    public bool CanApplyChanges() => _roads?.CanApplyChanges() != false;

    public bool CanInteractWithGrid() => _buildings?.CanInteractWithGrid() == true;

    public bool CanInteractWithBuilding(IGridObject gridObject) => _buildings?.CanInteractWithBuilding(gridObject) == true;
}
