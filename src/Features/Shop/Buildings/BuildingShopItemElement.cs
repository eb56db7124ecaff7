using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A card in the shop. A building that can be bought has a second card if a later level allows one more of it.</summary>
public sealed record BuildingShopItemElement(
    BuildingProperties BuildingProperties, IBuildingImageData BuildingImageData, bool IsNew, bool IsOnSale, BuildingUnlockStatus BuildingUnlockStatus)
    : IRecyclerElement
{
    // Two rows of cards fit into the popup.
    public const float Height = 354;

    public bool IsForSale => BuildingUnlockStatus.UnlockStatusType is BuildingUnlockStatusType.Unlocked;

    public Vector2 Size => new(Build.CardWidth, Height);
}
