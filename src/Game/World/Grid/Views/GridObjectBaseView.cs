using System.Numerics;
using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>
/// Base of all views with a position on a grid: those of objects on tiles, and those of people and vehicles that move freely.
/// </summary>
public abstract class GridObjectBaseView : Component
{
    /// <summary>The pictures of the view, if any.</summary>
    public GridObjectRendererGroup? RendererGroup { get; init; }

    /// <summary>The main picture of the view, without its shadow.</summary>
    public SpriteRenderer? SpriteRenderer => RendererGroup?.MainRenderer;

    /// <summary>
    /// The sorting order of an object on tiles; objects further in front have higher values. Exact only for areas that are as long as wide.
    /// </summary>
    public static int GetSortingOrder(GridPoint frontCorner, GridSize size) => (int)((frontCorner.U + frontCorner.V - size.U) * 10);

    /// <summary>
    /// The sorting order of a moving object: in front of everything on or behind its tile, and behind everything in front of the tile.
    /// </summary>
    public static int GetSortingOrder(GridPoint position)
    {
        var tile = new GridPoint(new GridIndex(position));
        var depth = (position.U - tile.U + position.V - tile.V) / 2;
        return GetSortingOrder(tile, new GridSize(1, 1)) + (int)(depth * 10);
    }

    /// <summary>Places the view on an area of tiles, given by its front corner.</summary>
    public void UpdatePosition(GridIndex index, GridSize size) =>
        Place(IsometricGridView.GridIndexToLocalPosition(index), GetSortingOrder(new GridPoint(index), size));

    /// <summary>Places a moving view anywhere on the grid.</summary>
    public void UpdatePosition(GridPoint point) => Place(
        IsometricGridView.GridPointToLocalPosition(point) + new Vector2(0, IsometricGridView.ElementSize.Y),
        GetSortingOrder(point));

    protected virtual void OnSortingOrderChanged(int sortingOrder) => RendererGroup?.SetSortingOrder(sortingOrder);

    private void Place(Vector2 position, int sortingOrder)
    {
        Transform.Position = new Vector3(position, 0);
        OnSortingOrderChanged(sortingOrder);
    }
}
