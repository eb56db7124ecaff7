using System.Numerics;
using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Anything drawn at a place on a grid: what stands on tiles, and what moves across them.</summary>
public abstract class GridObjectBaseView : Component
{
    /// <summary>Its pictures, if it has any.</summary>
    public GridObjectRendererGroup? RendererGroup { get; init; }

    /// <summary>Puts it on tiles, of which the index is the front corner.</summary>
    public void UpdatePosition(GridIndex index, GridSize size) =>
        Place(IsometricProjection.GridPointToLocalPosition(new GridPoint(index)), IsometricProjection.GetSortingOrder(new GridPoint(index), size));

    /// <summary>Puts it anywhere on the tiles, for those who move.</summary>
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
