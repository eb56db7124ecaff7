using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Has the player lay a street in front of a building that has none.</summary>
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

    protected override bool HasNothingToTeach => CurrentIsland is { } island && FindTutorialData(island, null) == null;

    protected override bool IsDrawingFinished => CurrentState is TutorialState.ApplyRoads;

    private bool HasRoad => TutorialData?.Building.HasRoad == true;

    // One stroke lays it all, from either end. Whoever would rather click lays it tile by tile.
    public override bool CanInteractWithIndex(GridIndex gridIndex, RoadType roadType) =>
        TutorialData?.Indices.Any(tile => !tile.HasBuiltRoadPreview && tile.GridArea.Index == gridIndex) == true;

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

    // The street may also come from elsewhere.
    private void OnHasRoadChanged(bool hasRoad) => UpdateState();

    // Another one may need a street.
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

/// <summary>
/// A building without a road, and a strip of free land along one of its sides. It is longer than a small building, so that the next ones find
/// room beside the street.
/// </summary>
public sealed class BuildRoadTutorialData(Building building, GridArea strip) : BuildRoadIndices([.. strip.Indices])
{
    private const int ShortestStreet = 3;

    public Building Building => building;

    public GridArea Strip => strip;

    /// <summary>Keeps the building that was chosen, as long as it can be reached.</summary>
    public static BuildRoadTutorialData? TryFindArea(Island island, BuildRoadTutorialData? current)
    {
        if (current is { Building.HasRoad: false } && current.Building.Island == island && current.Indices.All(index => IsValidArea(island, index.GridArea)))
            return current;
        var buildings = island.GridObjectCollection.FindBuildings<Building>(
            building => building.BuildingProperties.CheckForRoad && !building.HasRoad);
        return Enumerable.Range(0, 4)
            .SelectMany(side => buildings.Select(building => (Building: building, Side: side, Strip: GetStrip(building.Area, side))))
            .Where(place => IsValidArea(island, place.Strip))
            .Select(place => new BuildRoadTutorialData(place.Building, Lengthen(island, place.Strip, isAlongV: place.Side % 2 == 0)))
            .FirstOrDefault();
    }

    private static GridArea Lengthen(Island island, GridArea strip, bool isAlongV)
    {
        var step = isAlongV ? new GridIndex(0, 1) : new GridIndex(1, 0);
        GridIndex[] shifts = [step, default];
        foreach (var shift in shifts)
        {
            var longer = new GridArea(strip.Index + shift, new GridSize(strip.Size.U + step.U, strip.Size.V + step.V));
            if (strip.Size.U * strip.Size.V < ShortestStreet && IsValidArea(island, longer))
                strip = longer;
        }
        return strip;
    }

    // The sides in front come first, where the street is seen.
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
