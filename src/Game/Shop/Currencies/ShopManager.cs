/*
 * Matches the configured packs of cash and gold with products of the catalog and finds the right
 * pack for a shortage. CreateBundles makes both lists once, when the manager is constructed, and
 * keeps the configured order. GetShopBundles picks the list for a currency, and FindBundle
 * searches that list.
 */
using Harborside.Game.Economy;

namespace Harborside.Game.Shop;

/// <summary>Knows the packs of cash and gold that the shop offers.</summary>
public sealed class ShopManager(
    IAPCatalog catalog, IReadOnlyList<CurrencyIapProperties> cashIaps, IReadOnlyList<CurrencyIapProperties> goldIaps)
{
    /// <summary>
    /// The spread runs the iterator to its end here, so products are looked up and missing ones
    /// logged during construction, not at first use.
    /// </summary>
    public IReadOnlyList<CurrencyShopProductBundle> CashBundles { get; } = [.. CreateBundles(catalog, CurrencyType.Cash, cashIaps)];

    public IReadOnlyList<CurrencyShopProductBundle> GoldBundles { get; } = [.. CreateBundles(catalog, CurrencyType.Gold, goldIaps)];

    /// <summary>
    /// A type other than cash or gold is logged as an error and gives an empty list, so callers
    /// needn't check for null.
    /// </summary>
    public IReadOnlyList<CurrencyShopProductBundle> GetShopBundles(CurrencyType type)
    {
        switch (type)
        {
            case CurrencyType.Cash: return CashBundles;
            case CurrencyType.Gold: return GoldBundles;
            default:
                Log.Error($"Can't determine {nameof(CurrencyShopProductBundle)} for currency {type}");
                return [];
        }
    }

    /// <summary>The smallest pack that helps somebody who is short of an amount, or else the largest one.</summary>
    public CurrencyShopProductBundle? FindBundle(Currency missing)
    {
        var bundles = GetShopBundles(missing.ToCurrencyType());
        // Relies on the packs being ordered from small to large, as the first match is taken. The
        // test is strict: for a shortage of 500, packs of 500 and 1200 give the one of 1200. For
        // 2000 none matches, and the largest is taken. An empty list gives null.
        return bundles.FirstOrDefault(bundle => GetAmount(bundle) > missing.Value) ?? bundles.MaxBy(GetAmount);

        long GetAmount(CurrencyShopProductBundle bundle) => bundle.ActiveProduct.Currencies.GetValue(missing.Name);
    }

    private static IEnumerable<CurrencyShopProductBundle> CreateBundles(
        IAPCatalog catalog, CurrencyType type, IReadOnlyList<CurrencyIapProperties> packs)
    {
        // The index counts every configured pack, also those skipped below. If the first is
        // disabled, the second still gets index 1, so its picture and banner stay the same.
        foreach (var (index, pack) in packs.Index())
        {
            if (!pack.Enabled)
                continue;
            // Category, name and currency must all match; a product with the right name that lacks
            // this currency counts as missing.
            var product = catalog.FindProduct(product => product.Category is StoreProductCategory.Shop
                && product.GameProductName == pack.Identifier && product.Currencies.Contains(type));
            // A pack without a product is logged and left out, and the remaining ones are still
            // offered.
            if (product != null)
                yield return new CurrencyShopProductBundle(product, index, pack.IsNew);
            else
                Log.Error($"There is no {nameof(KORV2StoreProduct)} in {nameof(StoreProductCategory)} {StoreProductCategory.Shop} with "
                    + $"{nameof(KORV2StoreProduct.GameProductName)} '{pack.Identifier}'");
        }
    }
}
