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
    private static readonly Comparison<BuildingShopItemElement>[] Comparers =
    [
        (x, y) => x.BuildingUnlockStatus.UnlockStatusType.CompareTo(y.BuildingUnlockStatus.UnlockStatusType),
        (x, y) => y.IsOnSale.CompareTo(x.IsOnSale),
        (x, y) => GetRank(x).CompareTo(GetRank(y)),
        (x, y) => string.Compare(GetName(x), GetName(y), Localization.CurrentCulture.Info, CompareOptions.None),
    ];

    public int Compare(BuildingShopItemElement? x, BuildingShopItemElement? y) =>
        x == null || y == null ? ComparerHelper.CompareNull(x, y) : ComparerHelper.Compare(x, y, Comparers);

    private static string GetName(BuildingShopItemElement element) => element.BuildingProperties.LocalizedName.Translate();

    private static int GetRank(BuildingShopItemElement element) => element.BuildingProperties switch
    {
        _ when element.BuildingUnlockStatus.UnlockStatusType is BuildingUnlockStatusType.LevelLocked => element.BuildingUnlockStatus.UnlockLevel,
        RareDecorationBuildingProperties rare => rare.UnlockIndex,
        DecorationBuildingProperties { SurfaceType: SurfaceType.AnyTypeOfLand } => int.MaxValue,
        DecorationBuildingProperties decoration => (int)decoration.SurfaceType,
        var building => building.UnlockLevels.First(),
    };
}
