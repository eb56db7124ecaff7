using Harborside.Game.Economy;
using Harborside.Game.LiveOps;

namespace Harborside.Game.Shop;

/// <summary>A pack of cash or gold, with the better one that replaces it during a sale.</summary>
/// <param name="index">Index among the packs of the same currency; 0 is the smallest.</param>
public sealed class CurrencyShopProductBundle(
    LiveOpsEventQueryManager queryManager, KORV2StoreProduct normalProduct, KORV2StoreProduct? saleProduct, int index, bool isNew)
    : ShopProductBundleBase(queryManager, normalProduct, saleProduct)
{
    private readonly LiveOpsEventQuery _currencySaleQuery = queryManager.GetQuery(normalProduct.Currencies[0].ToCurrencyType());

    public int Index => index;

    public bool IsNew => isNew;

    public Currency NormalCurrency => NormalStoreProduct.Currencies[0];

    /// <summary>Whether packs of this currency are on sale, even if this one isn't.</summary>
    public bool IsCurrencyTypeOnSale => _currencySaleQuery.RunningEvent != null;
}
