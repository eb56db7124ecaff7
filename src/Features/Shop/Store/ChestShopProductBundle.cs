using Harborside.Game.LiveOps;

namespace Harborside.Game.Shop;

/// <summary>The products that bring a chest.</summary>
public sealed class ChestShopProductBundle(
    LiveOpsEventQueryManager queryManager, KORV2StoreProduct normalProduct, KORV2StoreProduct saleProduct)
    : ShopProductBundleBase(queryManager, normalProduct, saleProduct)
{
    /// <summary>Nothing when the store lacks one of them.</summary>
    public static ChestShopProductBundle? Find(Core.Game game, string gameProductName) =>
        game.Get<IAPStore>().Catalog.FindProduct(StoreProductCategory.Chest, gameProductName) is { } normal
        && game.Get<IAPStore>().Catalog.FindProduct(StoreProductCategory.ChestSale, gameProductName) is { } sale
            ? new ChestShopProductBundle(game.LiveOpsEventQueryManager, normal, sale)
            : null;
}
