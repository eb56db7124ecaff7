using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>
/// Decides where simulated players build on an island: along roads, as near as possible to the centre of the first land. The rows between
/// the roads are two, three or four tiles deep, so that buildings of every size find one that they fill.
/// </summary>
internal sealed class TownPlan
{
    // In tiles: the twelve tiles between two crossings have room for buildings of two, three and four tiles.
    private const int CrossingDistance = 13;

    // In tiles: a building of this size may be placed where a road is planned.
    private const int LargeSize = 5;

    private const int MisfitCost = 8;

    // Costs, in tiles of road: a road beside the planned grid wastes land, and a road without connection is better than none.
    private const int OffGridCost = 5;
    private const int UnconnectedCost = 20;
    private const int Unreachable = int.MaxValue;

    // The depth of the row that contains a tile, beginning in the middle of the town; 0 is a road.
    private static readonly int[] Rows = [0, 2, 2, 0, 2, 2, 0, 3, 3, 3, 0, 4, 4, 4, 4];

    private readonly TownIsland _island;
    private readonly IsometricGrid _grid;
    private readonly GridIndex _centre;

    // A planned crossing beyond the island, from which all others are counted.
    private readonly GridIndex _origin;
    private readonly int[] _distances;
    private readonly GridIndex[] _previous;

    public TownPlan(TownIsland island)
    {
        _island = island;
        _grid = island.IsometricGrid;
        var firstLand = island.ExpansionManager.AllExpansionBlocks
            .Where(block => block.IslandSetupExpansion is { InitiallyUnlocked: true } or { PortalUnlockable: true }).ToList();
        _centre = new GridIndex(
            (int)firstLand.Average(block => block.GridArea.Center.U), (int)firstLand.Average(block => block.GridArea.Center.V));
        _origin = new GridIndex((_centre.U % CrossingDistance) - CrossingDistance, (_centre.V % Rows.Length) - Rows.Length);
        _distances = new int[_grid.Size.Magnitude];
        _previous = new GridIndex[_grid.Size.Magnitude];
    }

    /// <summary>Returns the free fraction of the player's dry land. Tiles of planned roads aren't free.</summary>
    public double GetFreeShare()
    {
        var land = _island.ExpansionManager.AllExpansionBlocks.Where(block => block.Unlocked).SelectMany(block => block.BuildableIndices)
            .Where(index => _grid.IsSurfaceType(index, SurfaceType.AnyTypeOfLand)).ToList();
        return land.Count(index => !_grid.IsOccupied(index) && !IsPlannedRoad(index)) / (double)land.Count;
    }

    /// <summary>Returns the best place for a building, and the road that must be built to it. Null if there is none.</summary>
    public (GridIndex Index, IReadOnlyList<GridIndex> Road)? FindPlace(IBuildingProperties building)
    {
        if (building.CheckForRoad)
            MeasureDistancesToRoads();
        (GridIndex Index, GridIndex Door)? best = null;
        var lowest = float.MaxValue;
        foreach (var block in _island.ExpansionManager.AllExpansionBlocks)
        {
            if (!block.Unlocked)
                continue;
            foreach (var index in block.BuildableIndices)
            {
                var area = new GridArea(index, building.Size);
                if (!_grid.IsSurfaceType(index, building.SurfaceType) || _grid.IsOccupied(index) || BlocksPlannedRoad(area)
                    || !_island.CanPlaceBuilding(building, area, building.SurfaceType, null))
                    continue;
                var (door, roadLength) = building.CheckForRoad ? FindDoor(area) : (GridIndex.Invalid, 0);
                if (roadLength == Unreachable)
                    continue;
                var cost = GetDistance(area) + (2 * roadLength)
                    + (building.CheckForRoad ? CountMisfits(area) * MisfitCost : CountRoadSides(area) * 2);
                if (cost >= lowest)
                    continue;
                best = (index, door);
                lowest = cost;
            }
        }
        return best is { } place ? (place.Index, GetPath(place.Door)) : null;
    }

    /// <summary>
    /// Returns the place for a building where the cheapest buildings must be demolished, and these buildings. Null if there is no such
    /// place.
    /// </summary>
    public (GridIndex Index, List<Building> Old)? FindCheapestPlace(IBuildingProperties building, Func<IBuildingProperties, long> getPrice)
    {
        (GridIndex Index, List<Building> Old)? best = null;
        var lowest = long.MaxValue;
        foreach (var index in _island.ExpansionManager.AllExpansionBlocks.Where(block => block.Unlocked).SelectMany(block => block.BuildableIndices))
        {
            var area = new GridArea(index, building.Size);
            if (!area.Indices.All(tile => CanClear(tile, building)) || BlocksPlannedRoad(area)
                || (building.CheckForRoad && !GetSurroundings(area).Any(IsRoad)))
                continue;
            var old = _grid.GetGridObjects(area).OfType<Building>().ToList();
            if (old.Sum(other => getPrice(other.BuildingProperties)) is var price && price < lowest)
                (best, lowest) = ((index, old), price);
        }
        return best;
    }

    private bool IsRoad(GridIndex index) => _grid.GetGridObject(index) is Road;

    private bool CanClear(GridIndex index, IBuildingProperties building) =>
        _grid.IsSurfaceType(index, building.SurfaceType) && _grid.IsBuildable(index)
        && _island.ExpansionManager.GetBlockForWorldIndex(index) is { Unlocked: true }
        && _grid.GetGridObject(index) is null or Building { Destructible: true, State: BuildingState.Normal };

    // Every island has its own grid of planned roads, so that a road runs through the middle of the first land.
    private bool IsPlannedRoad(GridIndex index) =>
        !_grid.IsSurfaceType(index, SurfaceType.Water)
        && (GetRow(index) == 0 || GetColumn(index) == 0);

    private int GetRow(GridIndex index) => Rows[(index.V - _origin.V) % Rows.Length];

    private int GetColumn(GridIndex index) => (index.U - _origin.U) % CrossingDistance;

    /// <summary>Returns along how many axes a building leaves gaps in its row.</summary>
    private int CountMisfits(GridArea area) =>
        (GetRow(area.Index) % area.Size.V == 0 ? 0 : 1) + (GetColumn(area.Index) % area.Size.U == 0 ? 0 : 1);

    private bool BlocksPlannedRoad(GridArea area)
    {
        if (area.Size.U >= LargeSize)
            return false;
        foreach (var index in area.Indices)
        {
            if (IsPlannedRoad(index))
                return true;
        }
        return false;
    }

    private float GetDistance(GridArea area) =>
        MathF.Sqrt(MathF.Pow(area.Center.U - _centre.U, 2) + MathF.Pow(area.Center.V - _centre.V, 2));

    private int CountRoadSides(GridArea area) => GetSurroundings(area).Count(IsPlannedRoad);

    private static IEnumerable<GridIndex> GetSurroundings(GridArea area)
    {
        for (var step = 0; step < area.Size.U; step++)
        {
            yield return area.Index + new GridIndex(1, -step);
            yield return area.Index + new GridIndex(-step, 1);
            yield return area.Index - new GridIndex(area.Size.U, step);
            yield return area.Index - new GridIndex(step, area.Size.V);
        }
    }

    private (GridIndex Door, int StreetLength) FindDoor(GridArea area)
    {
        var (door, length) = (GridIndex.Invalid, Unreachable);
        foreach (var index in GetSurroundings(area))
        {
            if (_grid.IsWithinBounds(index) && _distances[ToPosition(index)] < length && !area.IsWithinBounds(index))
                (door, length) = (index, _distances[ToPosition(index)]);
        }
        return (door, length);
    }

    /// <summary>Calculates for every free tile how many tiles of road it takes to connect it with the town.</summary>
    private void MeasureDistancesToRoads()
    {
        Array.Fill(_distances, Unreachable);
        var queue = new PriorityQueue<GridIndex, int>();
        foreach (var road in _island.Roads)
            Reach(road.Area.Index, 0, GridIndex.Invalid);
        foreach (var block in _island.ExpansionManager.AllExpansionBlocks.Where(block => block.Unlocked))
        {
            foreach (var index in block.BuildableIndices.Where(index => IsPlannedRoad(index) && CanBuildRoad(index)))
                Reach(index, UnconnectedCost, GridIndex.Invalid);
        }
        while (queue.TryDequeue(out var index, out var distance))
        {
            if (distance > _distances[ToPosition(index)])
                continue;
            foreach (var neighbour in ExpansionUtilities.GetNeighbours(index))
            {
                if (_grid.IsWithinBounds(neighbour) && CanBuildRoad(neighbour))
                    Reach(neighbour, distance + (IsPlannedRoad(neighbour) ? 1 : OffGridCost), index);
            }
        }

        void Reach(GridIndex index, int distance, GridIndex from)
        {
            var position = ToPosition(index);
            if (distance >= _distances[position])
                return;
            _distances[position] = distance;
            _previous[position] = from;
            queue.Enqueue(index, distance);
        }
    }

    private bool CanBuildRoad(GridIndex index) =>
        _grid.IsBuildable(index) && !_grid.IsOccupied(index) && !_grid.IsSurfaceType(index, SurfaceType.Water)
        && _island.ExpansionManager.GetBlockForWorldIndex(index) is { Unlocked: true };

    private List<GridIndex> GetPath(GridIndex door)
    {
        var path = new List<GridIndex>();
        for (var index = door; !index.IsInvalid && !_grid.IsOccupied(index); index = _previous[ToPosition(index)])
            path.Add(index);
        return path;
    }

    private int ToPosition(GridIndex index) => index.U + (index.V * _grid.Size.U);
}
