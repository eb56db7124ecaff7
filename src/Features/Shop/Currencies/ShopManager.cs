using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Finds the packs of cash and gold that the shop offers.</summary>
public sealed class ShopManager : IGameFeature<ShopManager>
{
    private readonly StorageDictionary _storage;
    private readonly Game _game;

    private ShopManager(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        game.Get<IAPStore>().InitializedEvent += CreateProductBundles;
        CreateProductBundles();
    }

    /// <summary>Raised when the lists of packs have been replaced, because the store has new products.</summary>
    public event Action? ShopProductBundlesChangedEvent;

    public static string StorageKey => "ShopManager";

    public IReadOnlyList<CurrencyShopProductBundle> CashBundles { get; private set; } = [];

    public IReadOnlyList<CurrencyShopProductBundle> GoldBundles { get; private set; } = [];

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

    /// <summary>Finds the pack that contains a store product, either always or during a sale.</summary>
    public CurrencyShopProductBundle? GetShopBundleForStoreProduct(KORV2StoreProduct product) =>
        CashBundles.Concat(GoldBundles).FirstOrDefault(bundle => bundle.NormalStoreProduct == product || bundle.SaleStoreProduct == product);

    /// <summary>Finds the smallest pack that covers a missing amount, or the largest pack if none does.</summary>
    public CurrencyShopProductBundle? FindBundle(Currency missing)
    {
        var bundles = GetShopBundles(missing.ToCurrencyType());
        return bundles.FirstOrDefault(bundle => GetAmount(bundle) > missing.Value) ?? bundles.MaxBy(GetAmount);

        long GetAmount(CurrencyShopProductBundle bundle) => bundle.ActiveProduct.Currencies.GetValue(missing.Name);
    }

    public StorageDictionary Serialize() => _storage;

    private void CreateProductBundles()
    {
        CashBundles = [.. CreateBundles(CurrencyType.Cash, _game.Properties.CashIapsProperties)];
        GoldBundles = [.. CreateBundles(CurrencyType.Gold, _game.Properties.GoldIapsProperties)];
        ShopProductBundlesChangedEvent?.Invoke();
    }

    private IEnumerable<CurrencyShopProductBundle> CreateBundles(CurrencyType type, IReadOnlyList<CurrencyIapProperties> packs)
    {
        var catalog = _game.Get<IAPStore>().Catalog;
        foreach (var (index, pack) in packs.Index())
        {
            if (!pack.Enabled)
                continue;
            if (Find(StoreProductCategory.Shop, pack) is { } product)
                yield return new CurrencyShopProductBundle(
                    _game.LiveOpsEventQueryManager, product, Find(StoreProductCategory.ShopSale, pack), index, pack.IsNew);
            else
                Log.Error($"There is no {nameof(KORV2StoreProduct)} in {nameof(StoreProductCategory)} {StoreProductCategory.Shop} with "
                    + $"{nameof(KORV2StoreProduct.GameProductName)} '{pack.Identifier}'");
        }

        KORV2StoreProduct? Find(StoreProductCategory category, CurrencyIapProperties pack) => catalog.FindProduct(
            product => product.Category == category && product.GameProductName == pack.Identifier && product.Currencies.Contains(type));
    }
}
