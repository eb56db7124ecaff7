namespace Harborside.Game.Buildings;

/// <summary>The pictures of something that stands on a grid.</summary>
public sealed class GridObjectRendererGroup : Component
{
    public required SpriteRenderer MainRenderer { get; init; }

    public void SetSortingOrder(int sortingOrder) => MainRenderer.SortingOrder = sortingOrder;
}
