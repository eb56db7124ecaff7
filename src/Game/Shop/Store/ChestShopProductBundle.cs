namespace Harborside.Game.Shop;

/// <summary>The product that brings a chest, and the one that does so during a sale.</summary>
public sealed record ChestShopProductBundle(KORV2StoreProduct NormalStoreProduct, KORV2StoreProduct SaleStoreProduct)
{
    /// <summary>Nothing when the store lacks one of them.</summary>
    public static ChestShopProductBundle? Find(IAPCatalog catalog, string gameProductName)
    {
        return FindProduct(StoreProductCategory.Chest) is { } normal && FindProduct(StoreProductCategory.ChestSale) is { } sale
            ? new ChestShopProductBundle(normal, sale)
            : null;

        KORV2StoreProduct? FindProduct(StoreProductCategory category) =>
            catalog.FindProduct(product => product.Category == category && product.GameProductName == gameProductName);
    }
}
