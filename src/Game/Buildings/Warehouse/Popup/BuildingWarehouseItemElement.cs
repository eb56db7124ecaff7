using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A place in the warehouse.</summary>
/// <param name="Buildings">What stands there; nothing in an empty place.</param>
/// <param name="IsUnlocked">Whether the player has the place already.</param>
public sealed record BuildingWarehouseItemElement(IGroupedWarehouseBuildings? Buildings, bool IsUnlocked)
    : IRecyclerElement
{
    // Five stand beside the scroll bar.
    public Vector2 Size => new(260, 376);
}
