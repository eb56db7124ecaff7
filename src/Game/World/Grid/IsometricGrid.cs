using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// Stores which object occupies each tile of an island, and checks where objects can be placed. Lookups take constant time. Positions
/// outside the island are valid arguments and always empty.
/// </summary>
public sealed partial class IsometricGrid : IWritableIsometricGrid, IStorable
{
    private static readonly Direction[] Sides = [Direction.NE, Direction.SE, Direction.SW, Direction.NW];

    private readonly TilesData _tiles;
    private readonly IGridObject?[] _occupants;
    private readonly Dictionary<string, Entry> _objects = [];

    public IsometricGrid(IslandId islandId, TilesData tiles)
    {
        IslandId = islandId;
        _tiles = tiles;
        _occupants = new IGridObject?[Size.Magnitude];
    }

    public IslandId IslandId { get; }

    public GridSize Size => _tiles.Size;

    /// <inheritdoc cref="TilesData.SurfaceTypePercentages"/>
    public IReadOnlyDictionary<SurfaceType, float> SurfaceTypePercentages => _tiles.SurfaceTypePercentages;

    public bool IsWithinBounds(GridIndex index) => _tiles.IsWithinBounds(index);

    /// <summary>Whether all tiles of the area exist. True for an area without tiles.</summary>
    public bool IsWithinBounds(GridArea area) =>
        area.Size.U <= 0 || area.Size.V <= 0
        || (IsWithinBounds(area.Index) && IsWithinBounds(area.Index - new GridIndex(area.Size.U - 1, area.Size.V - 1)));

    public SurfaceType GetSurfaceType(GridIndex index) => _tiles.GetSurfaceType(index);

    public bool IsSurfaceType(GridIndex index, SurfaceType mask) => IsWithinBounds(index) && mask.Contains(GetSurfaceType(index));

    public bool IsBuildable(GridIndex index) => _tiles.IsBuildable(index);

    /// <inheritdoc cref="TilesData.Springs"/>
    public IReadOnlySet<GridIndex> Springs => _tiles.Springs;

    /// <summary>Whether the island has buildable tiles with this surface, or with one of several.</summary>
    public bool HasSurfaceType(SurfaceType surfaceType) => SurfaceTypePercentages.Keys.Any(surface => surfaceType.Contains(surface));

    public IGridObject? GetGridObject(GridIndex index) => IsWithinBounds(index) ? _occupants[ToPosition(index)] : null;

    public IGridObject? GetGridObject(string uniqueIdentifier) => _objects.GetValueOrDefault(uniqueIdentifier)?.Object;

    public bool IsOccupied(GridIndex index, IGridObject? ignoreObject = null) =>
        GetGridObject(index) is { } occupant && occupant != ignoreObject;

    /// <summary>Whether anything is on the island.</summary>
    public bool ContainsGridObject() => _objects.Count > 0;

    public bool ContainsGridObject(IGridObject gridObject) => GetGridObject(gridObject.UniqueIdentifier) == gridObject;

    /// <summary>The objects in an area, each once.</summary>
    public IReadOnlyList<IGridObject> GetGridObjects(GridArea area)
    {
        var found = new List<IGridObject>();
        foreach (var index in area.Indices)
        {
            if (GetGridObject(index) is { } occupant && !found.Contains(occupant))
                found.Add(occupant);
        }
        return found;
    }

    /// <summary>All objects of a type on the island.</summary>
    public IReadOnlyList<T> GetGridObjects<T>() => [.. _objects.Values.Select(entry => entry.Object).OfType<T>()];

    public IGridObject? FindGridObject(Func<IGridObject, bool> predicate) =>
        _objects.Values.Select(entry => entry.Object).FirstOrDefault(predicate);

    public IReadOnlyList<IGridObject> FindGridObjects(Func<IGridObject, bool> predicate) =>
        [.. _objects.Values.Select(entry => entry.Object).Where(predicate)];

    /// <summary>
    /// Whether an object that needs these surfaces can stand in the area. The island also has to check whether the land is unlocked.
    /// </summary>
    /// <param name="ignoreObject">The object that is being moved; it may overlap its own old position.</param>
    public bool CanPlaceGridObject(GridArea area, SurfaceType surfaceType, bool ignoreBuildable, IGridObject? ignoreObject)
    {
        if (!IsWithinBounds(area))
            return false;
        foreach (var index in area.Indices)
        {
            if (!(ignoreBuildable || IsBuildable(index)) || !IsSurfaceType(index, surfaceType) || IsOccupied(index, ignoreObject))
                return false;
        }
        return true;
    }

    /// <summary>The objects that touch a side of the area, each once. Touching a corner isn't enough.</summary>
    public List<IGridObject> GetDirectNeighbours(GridArea area, Func<IGridObject, bool>? predicate = null)
    {
        var neighbours = new List<IGridObject>();
        GetDirectNeighbours(area, neighbours, predicate);
        return neighbours;
    }

    /// <summary>Adds the objects that touch a side of the area to a list, unless it contains them already.</summary>
    public void GetDirectNeighbours(GridArea area, List<IGridObject> neighbours, Func<IGridObject, bool>? predicate = null)
    {
        foreach (var side in Sides)
        {
            foreach (var index in GetStrip(area, side).Indices)
            {
                if (GetGridObject(index) is { } neighbour && predicate?.Invoke(neighbour) != false && !neighbours.Contains(neighbour))
                    neighbours.Add(neighbour);
            }
        }
    }

    /// <summary>Whether a matching object touches a side of the area. Touching a corner isn't enough.</summary>
    public bool ContainsDirectNeighbour(GridArea area, Func<IGridObject, bool> predicate)
    {
        foreach (var side in Sides)
        {
            foreach (var index in GetStrip(area, side).Indices)
            {
                if (GetGridObject(index) is { } neighbour && predicate(neighbour))
                    return true;
            }
        }
        return false;
    }

    /// <summary>The row of tiles just outside one side of an area.</summary>
    private static GridArea GetStrip(GridArea area, Direction side) => side switch
    {
        Direction.NE => new GridArea(area.Index - new GridIndex(0, area.Size.V), area.Size with { V = 1 }),
        Direction.SE => new GridArea(area.Index + new GridIndex(1, 0), area.Size with { U = 1 }),
        Direction.SW => new GridArea(area.Index + new GridIndex(0, 1), area.Size with { V = 1 }),
        _ => new GridArea(area.Index - new GridIndex(area.Size.U, 0), area.Size with { U = 1 }),
    };

    private int ToPosition(GridIndex index) => index.U + (index.V * Size.U);
}
