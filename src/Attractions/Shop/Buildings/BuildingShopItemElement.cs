using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>One card of the shop. A building has two while the player can have it, and one more at a later level.</summary>
/// <param name="IsAtHome">Whether it belongs on the island on which the player is.</param>
/// <param name="IsInFront">Whether it stands among those that the player can have.</param>
public sealed record BuildingShopItemElement(
    BuildingProperties BuildingProperties, IBuildingImageData BuildingImageData, bool IsNew, bool IsOnSale, bool IsAtHome,
    bool IsInFront, BuildingUnlockStatus BuildingUnlockStatus)
    : IRecyclerElement
{
    // Two rows fit into the window, prices and all.
    public Vector2 Size => new(Build.CardWidth, 354);
}
