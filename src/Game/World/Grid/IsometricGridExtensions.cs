using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Queries of the grid for points, and for objects instead of areas.</summary>
public static class IsometricGridExtensions
{
    /// <summary>Returns the object at a point. A point less than a tile outside the upper edges still belongs to the first row.</summary>
    public static IGridObject? GetGridObject(this IsometricGrid grid, GridPoint point) =>
        grid.GetGridObject(new GridIndex((int)point.U, (int)point.V));

    /// <inheritdoc cref="IsometricGrid.GetDirectNeighbours(GridArea, Func{IGridObject, bool}?)"/>
    public static List<IGridObject> GetDirectNeighbours(this IsometricGrid grid, IGridObject gridObject, Func<IGridObject, bool>? predicate = null) =>
        grid.GetDirectNeighbours(gridObject.Area, predicate);

    /// <inheritdoc cref="IsometricGrid.ContainsDirectNeighbour"/>
    public static bool ContainsDirectNeighbour(this IsometricGrid grid, IGridObject gridObject, Func<IGridObject, bool> predicate) =>
        grid.ContainsDirectNeighbour(gridObject.Area, predicate);

    /// <summary>Whether a road touches a side of the area.</summary>
    public static bool TouchesRoad(this IsometricGrid grid, GridArea area) =>
        grid.ContainsDirectNeighbour(area, static neighbour => neighbour is Road);
}
