using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A slot in the list of the warehouse popup.</summary>
/// <param name="Buildings">The buildings in the slot, or null if it is empty.</param>
/// <param name="IsUnlocked">Whether the player already owns the slot.</param>
public sealed record BuildingWarehouseItemElement(IGroupedWarehouseBuildings? Buildings, bool IsUnlocked)
    : IRecyclerElement
{
    // Five columns fit beside the scroll bar.
    public Vector2 Size => new(260, 376);
}
