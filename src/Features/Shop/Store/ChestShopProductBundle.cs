using Harborside.Game.LiveOps;

namespace Harborside.Game.Shop;

/// <summary>The store products that contain a chest: the normal one, and the one for sales.</summary>
public sealed class ChestShopProductBundle(
    LiveOpsEventQueryManager queryManager, KORV2StoreProduct normalProduct, KORV2StoreProduct saleProduct)
    : ShopProductBundleBase(queryManager, normalProduct, saleProduct)
{
    /// <summary>Finds both products. Returns null if the store lacks one of them.</summary>
    public static ChestShopProductBundle? Find(Game game, string gameProductName) =>
        game.Get<IAPStore>().Catalog.FindProduct(StoreProductCategory.Chest, gameProductName) is { } normal
        && game.Get<IAPStore>().Catalog.FindProduct(StoreProductCategory.ChestSale, gameProductName) is { } sale
            ? new ChestShopProductBundle(game.LiveOpsEventQueryManager, normal, sale)
            : null;
}
