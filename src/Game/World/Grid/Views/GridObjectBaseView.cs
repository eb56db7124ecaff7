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

    /// <summary>Places the view on an area of tiles, given by its front corner.</summary>
    public void UpdatePosition(GridIndex index, GridSize size) =>
        Place(IsometricProjection.GridIndexToLocalPosition(index), IsometricProjection.GetSortingOrder(new GridPoint(index), size));

    /// <summary>Places a moving view anywhere on the grid.</summary>
    public void UpdatePosition(GridPoint point) => Place(
        IsometricProjection.GridPointToLocalPosition(point) + new Vector2(0, IsometricProjection.ElementSize.Y),
        IsometricProjection.GetSortingOrder(point));

    protected virtual void OnSortingOrderChanged(int sortingOrder) => RendererGroup?.SetSortingOrder(sortingOrder);

    private void Place(Vector2 position, int sortingOrder)
    {
        Transform.Position = new Vector3(position, 0);
        OnSortingOrderChanged(sortingOrder);
    }
}
