using Harborside.Game.LiveOps;

namespace Harborside.Game.Shop;

/// <summary>A store product, and the better one that replaces it during a sale.</summary>
/// <param name="saleProduct">Null if the product is never on sale.</param>
public abstract class ShopProductBundleBase(
    LiveOpsEventQueryManager queryManager, KORV2StoreProduct normalProduct, KORV2StoreProduct? saleProduct)
{
    private readonly LiveOpsEventQuery _saleEventQuery = queryManager.GetQuery(saleProduct);

    public KORV2StoreProduct NormalStoreProduct => normalProduct;

    public KORV2StoreProduct? SaleStoreProduct => saleProduct;

    /// <summary>The running sale of this product; null if there is none.</summary>
    public LiveOpsEvent? SaleEvent => saleProduct == null ? null : _saleEventQuery.RunningEvent;

    public bool IsOnSale => SaleEvent != null;

    public KORV2StoreProduct ActiveProduct => IsOnSale ? saleProduct! : normalProduct;
}
