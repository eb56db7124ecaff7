using Harborside.Game.Economy;
using Harborside.Game.LiveOps;

namespace Harborside.Game.Shop;

/// <summary>A pack of cash or gold.</summary>
/// <param name="index">Its place among the packs of its currency, from the smallest on.</param>
public sealed class CurrencyShopProductBundle(
    LiveOpsEventQueryManager queryManager, KORV2StoreProduct normalProduct, KORV2StoreProduct? saleProduct, int index, bool isNew)
    : ShopProductBundleBase(queryManager, normalProduct, saleProduct)
{
    public int Index => index;

    public bool IsNew => isNew;

    public Currency NormalCurrency => NormalStoreProduct.Currencies.First();
}
