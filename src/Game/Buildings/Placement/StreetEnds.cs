using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The tiles on which the streets of an island can go on. Whoever builds there walls them up.</summary>
internal sealed class StreetEnds
{
    public static readonly GridIndex[] Steps = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    private readonly IBuildingBuilderIsland _island;
    private readonly List<GridIndex> _waysOn = [];

    public StreetEnds(IBuildingBuilderIsland island)
    {
        _island = island;
        foreach (var road in island.IsometricGrid.FindGridObjects(static other => other is Road))
            AddWayOn(road.Area.Index);
    }

    public int Count => _waysOn.Count;

    public int CountClosedBy(GridArea area) => _waysOn.Count(area.Contains);

    /// <summary>Whether a street could be laid there.</summary>
    public static bool IsFree(IBuildingBuilderIsland island, GridIndex index) => island.CanPlaceGridObject(
        new GridArea(index, GridSize.One), SurfaceType.AnyTypeOfLand, ignoreBuildable: false, ignoreObject: null);

    // Straight on if possible; else round the last corner that is left.
    private void AddWayOn(GridIndex road)
    {
        var former = Steps.Where(step => _island.IsometricGrid.GetGridObject(road + step) is Road).ToList();
        if (former.Count > 1)
            return;
        var free = Steps.Where(step => IsFree(_island, road + step)).ToList();
        if (former.Count == 1 && free.Contains(default(GridIndex) - former[0]))
            _waysOn.Add(road - former[0]);
        else if (free.Count == 1)
            _waysOn.Add(road + free[0]);
    }
}
