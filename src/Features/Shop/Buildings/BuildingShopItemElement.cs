using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>One card of the shop. A building has two while the player can have it, and one more at a later level.</summary>
public sealed record BuildingShopItemElement(
    BuildingProperties BuildingProperties, IBuildingImageData BuildingImageData, bool IsNew, bool IsOnSale, BuildingUnlockStatus BuildingUnlockStatus)
    : IRecyclerElement
{
    // Two rows fit into the window, prices and all.
    public const float Height = 354;

    /// <summary>Whether the next chest may hold one, although the shop sells none.</summary>
    public bool IsInChests { get; init; }

    public bool IsForSale => BuildingUnlockStatus.UnlockStatusType is BuildingUnlockStatusType.Unlocked;

    public Vector2 Size => new(Build.CardWidth, Height);
}
