using System.Globalization;
using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Shop;

/// <summary>
/// Sorts the cards in the shop: first the buildings that the player can buy, beginning with those on sale, then those that are still
/// locked.
/// </summary>
public sealed class ShopPopupComparer : IComparer<BuildingShopItemElement>
{
    public int Compare(BuildingShopItemElement? x, BuildingShopItemElement? y)
    {
        if (x == null || y == null)
            return (x == null ? 0 : 1) - (y == null ? 0 : 1);
        var (first, second) = (x.BuildingUnlockStatus, y.BuildingUnlockStatus);
        var order = (first.UnlockStatusType, y.IsOnSale).CompareTo((second.UnlockStatusType, x.IsOnSale));
        if (order == 0)
        {
            order = first.UnlockStatusType is BuildingUnlockStatusType.LevelLocked
                ? first.UnlockLevel.CompareTo(second.UnlockLevel)
                : GetRank(x.BuildingProperties).CompareTo(GetRank(y.BuildingProperties));
        }
        return order != 0
            ? order
            : string.Compare(GetName(x), GetName(y), Localization.CurrentCulture.Info, CompareOptions.None);
    }

    private static string GetName(BuildingShopItemElement element) => element.BuildingProperties.LocalizedName.Translate();

    private static int GetRank(BuildingProperties building) => building switch
    {
        RareDecorationBuildingProperties rare => rare.UnlockIndex,
        DecorationBuildingProperties { SurfaceType: SurfaceType.AnyTypeOfLand } => int.MaxValue,
        DecorationBuildingProperties decoration => (int)decoration.SurfaceType,
        _ => building.UnlockLevels.First(),
    };
}
