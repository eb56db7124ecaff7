using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Finds the packs of cash and gold that the shop offers.</summary>
public sealed class ShopManager(StorageDictionary storage, Game game) : IGameFeature<ShopManager>
{
    public static string StorageKey => "ShopManager";

    public IReadOnlyList<CurrencyShopProductBundle> CashBundles { get; } =
        [.. CreateBundles(game, CurrencyType.Cash, game.Properties.Get<CurrencyIapsProperties>().Cash)];

    public IReadOnlyList<CurrencyShopProductBundle> GoldBundles { get; } =
        [.. CreateBundles(game, CurrencyType.Gold, game.Properties.Get<CurrencyIapsProperties>().Gold)];

    public static ShopManager Create(StorageDictionary node, Game game) => new(node, game);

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

    /// <summary>Finds the smallest pack that covers a missing amount, or the largest pack if none does.</summary>
    public CurrencyShopProductBundle? FindBundle(Currency missing)
    {
        var bundles = GetShopBundles(missing.ToCurrencyType());
        return bundles.FirstOrDefault(bundle => GetAmount(bundle) > missing.Value) ?? bundles.MaxBy(GetAmount);

        long GetAmount(CurrencyShopProductBundle bundle) => bundle.ActiveProduct.Currencies.GetValue(missing.Name);
    }

    public StorageDictionary Serialize() => storage;

    private static IEnumerable<CurrencyShopProductBundle> CreateBundles(
        Game game, CurrencyType type, IReadOnlyList<CurrencyIapProperties> packs)
    {
        var catalog = game.Get<IAPStore>().Catalog;
        foreach (var (index, pack) in packs.Index())
        {
            if (!pack.Enabled)
                continue;
            if (Find(StoreProductCategory.Shop, pack) is { } product)
                yield return new CurrencyShopProductBundle(
                    game.LiveOpsEventQueryManager, product, Find(StoreProductCategory.ShopSale, pack), index, pack.IsNew);
            else
                Log.Error($"There is no {nameof(KORV2StoreProduct)} in {nameof(StoreProductCategory)} {StoreProductCategory.Shop} with "
                    + $"{nameof(KORV2StoreProduct.GameProductName)} '{pack.Identifier}'");
        }

        KORV2StoreProduct? Find(StoreProductCategory category, CurrencyIapProperties pack) => catalog.FindProduct(
            product => product.Category == category && product.GameProductName == pack.Identifier && product.Currencies.Contains(type));
    }
}
