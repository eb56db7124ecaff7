using Harborside.Game.LiveOps;

namespace Harborside.Game.Shop;

/// <summary>Something that the shop sells, and the better product that takes its place during a sale.</summary>
/// <param name="saleProduct">None where there are never sales.</param>
public abstract class ShopProductBundleBase(
    LiveOpsEventQueryManager queryManager, KORV2StoreProduct normalProduct, KORV2StoreProduct? saleProduct)
{
    private readonly LiveOpsEventQuery _saleEventQuery = queryManager.GetQuery(saleProduct);

    public KORV2StoreProduct NormalStoreProduct => normalProduct;

    public KORV2StoreProduct? SaleStoreProduct => saleProduct;

    /// <summary>The sale that is on now.</summary>
    public LiveOpsEvent? SaleEvent => saleProduct == null ? null : _saleEventQuery.RunningEvent;

    public bool IsOnSale => SaleEvent != null;

    public KORV2StoreProduct ActiveProduct => IsOnSale ? saleProduct! : normalProduct;
}
