using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to build a road, next to a residential building that has none.</summary>
[Tutorial(TutorialType.BuildRoad)]
public sealed class BuildRoadTutorial(TutorialDependencies dependencies)
    : RoadTutorial<TutorialProperties, BuildRoadTutorial.TutorialState, BuildRoadTutorialData>(dependencies)
{
    private Building? _building;

    public enum TutorialState
    {
        None = 0,
        OpenRoadsPopup = 1,
        BuildRoad = 2,
        ApplyRoads = 3,
    }

    public BuildRoadIndex? NextRoadIndex => TutorialData?.Next;

    public bool HasRoad => TutorialData?.Building.HasRoad == true;

    protected override bool HasNothingToTeach => CurrentIsland is { } island && FindTutorialData(island, null) == null;

    public override bool CanApplyChanges() => CurrentState is TutorialState.ApplyRoads;

    public override bool CanInteractWithIndex(GridIndex gridIndex, RoadType roadType) => NextRoadIndex?.GridArea.Index == gridIndex;

    protected override void OnBegun()
    {
        _building = TutorialData!.Building;
        _building.HasRoadChangedEvent += OnHasRoadChanged;
        UpdateState();
    }

    protected override void Deinitialize()
    {
        _building?.HasRoadChangedEvent -= OnHasRoadChanged;
        _building = null;
        base.Deinitialize();
    }

    protected override void OnIslandOpened(Island island)
    {
        base.OnIslandOpened(island);
        island.BuildingRemovedEvent += OnBuildingRemoved;
    }

    protected override void OnIslandClosed(Island island)
    {
        base.OnIslandClosed(island);
        island.BuildingRemovedEvent -= OnBuildingRemoved;
    }

    protected override BuildRoadTutorialData? FindTutorialData(Island island, BuildRoadTutorialData? current) =>
        BuildRoadTutorialData.TryFindArea(island, current);

    protected override void UpdateState()
    {
        if (HasRoad)
            Finish();
        else
            SetState(DetermineState());
    }

    // The building may also get its road outside the marked area.
    private void OnHasRoadChanged(bool hasRoad) => UpdateState();

    // Stopped tutorials can begin again, with another building that needs a road.
    private void OnBuildingRemoved(IBuilding building, IslandId islandId)
    {
        if (building == _building)
            Stop();
    }

    private TutorialState DetermineState()
    {
        if (TutorialData == null)
            return TutorialState.None;
        if (!IsRoadBuilding)
            return TutorialState.OpenRoadsPopup;
        return NextRoadIndex == null ? TutorialState.ApplyRoads : TutorialState.BuildRoad;
    }
}

/// <summary>A building without a road, and a strip of free land along one of its sides.</summary>
public sealed class BuildRoadTutorialData(Building building, GridArea strip) : BuildRoadIndices([.. strip.Indices])
{
    private readonly GridArea _buildingArea = building.Area;

    public Building Building => building;

    /// <summary>Finds a building and a strip. Keeps the present ones until the building is moved or something stands on the strip.</summary>
    public static BuildRoadTutorialData? TryFindArea(Island island, BuildRoadTutorialData? current)
    {
        if (current is { Building.HasRoad: false } && current.Building.Island == island && current.Building.Area == current._buildingArea
            && current.Indices.All(index => IsValidArea(island, index.GridArea)))
        {
            return current;
        }
        var buildings = island.GridObjectCollection.FindBuildings<ResidentialBuilding>(
            building => building.BuildingProperties.CheckForRoad && !building.HasRoad);
        return Enumerable.Range(0, 4)
            .SelectMany(side => buildings.Select(building => (Building: building, Strip: GetStrip(building.Area, side))))
            .Where(place => IsValidArea(island, place.Strip))
            .Select(place => new BuildRoadTutorialData(place.Building, place.Strip))
            .FirstOrDefault();
    }

    // The sides that face the camera come first, because there the building doesn't hide the road.
    private static GridArea GetStrip(GridArea area, int side)
    {
        var (index, size) = (area.Index, area.Size);
        return side switch
        {
            0 => new(index + new GridIndex(1, 0), new(1, size.V)),
            1 => new(index + new GridIndex(0, 1), new(size.U, 1)),
            2 => new(index - new GridIndex(size.U, 0), new(1, size.V)),
            _ => new(index - new GridIndex(0, size.V), new(size.U, 1)),
        };
    }
}
