using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>
/// All products that the store offers or has offered. The game contains a list, and a server can replace it. Products that a newer list
/// leaves out stay in the save, because the player may still have to receive them.
/// </summary>
public sealed class IAPCatalog
{
    private const string DefaultPricepointsAssetName = "defaultpricepoints-android";
    private const string StoreProductsKey = "StoreProductsKey";
    private const string DefaultPricePointsVersionKey = "DefaultPricePointsVersionKey";
    private const string CacheDateTimeKey = "CacheDateTimeKey";
    private const string GameVersionKey = "GameVersionKey";
    private const string FormatVersion = "1.1.1";

    private static readonly TimeSpan PricePointsExpirationTime = TimeSpan.FromDays(1);

    private readonly StorageDictionary _storage;
    private readonly BuildingPropertiesList _buildings;
    private readonly List<KORV2StoreProduct> _products;

    public IAPCatalog(StorageDictionary storage, BuildingPropertiesList buildings)
    {
        (_storage, _buildings) = (storage, buildings);
        _products = storage.GetModels(StoreProductsKey, node => new KORV2StoreProduct(node));
        if (!PricePointsParser.TryParsePricePoints(ReadOwnList(), out var own, out var version))
            Log.Error("Invalid default pricepoints. - Not using them.");
        else if (storage.Get(DefaultPricePointsVersionKey, -1) is var last && (last < version || last == -1))
        {
            // -1 means that the last list had no version. It may have changed since, so it is replaced.
            Update(own);
            storage.Set(DefaultPricePointsVersionKey, version);

            // The list of the server was replaced, so it is requested again.
            storage.Remove(CacheDateTimeKey);
        }
    }

    /// <summary>Whether the list of the server should be requested again.</summary>
    public bool AreCachedPricePointsOutDated => _storage.Get(GameVersionKey, "") != FormatVersion
        || AntiCheatDateTime.UtcNow - _storage.GetPastDateTime(CacheDateTimeKey, DateTime.MinValue) > PricePointsExpirationTime;

    /// <summary>All products, also those that are no longer offered.</summary>
    public IReadOnlyList<KORV2StoreProduct> AllProducts => _products;

    public IReadOnlyList<KORV2StoreProduct> AvailableProducts => _products.FindAll(product => product.Available);

    public KORV2StoreProduct? FindProduct(string identifier) => _products.Find(product => product.Identifier == identifier);

    /// <summary>Finds the cheapest product that satisfies the condition.</summary>
    public KORV2StoreProduct? FindProduct(Predicate<KORV2StoreProduct> predicate, bool includeUnavailable = false) =>
        GetProducts(predicate, includeUnavailable).FirstOrDefault();

    public KORV2StoreProduct? FindProduct(StoreProductCategory category, string gameProductName) =>
        FindProduct(product => product.Category == category && product.GameProductName == gameProductName);

    /// <summary>Finds the product with the same number of cranes and the longest waiting time; null if the product contains no crane.</summary>
    public KORV2StoreProduct? GetLowestValueProduct(KORV2StoreProduct? product) => GetLowestValueProduct(GetCranes(product));

    /// <summary>Finds the product with this number of cranes and the longest waiting time.</summary>
    public KORV2StoreProduct? GetLowestValueProduct(long cranes) => cranes <= 0
        ? null
        : GetProducts(product => product.Category is StoreProductCategory.Crane && GetCranes(product) == cranes).MaxBy(product => product.DollarPrice);

    /// <summary>Gets the products that satisfy the condition, the cheapest first.</summary>
    public KORV2StoreProduct[] GetProducts(Predicate<KORV2StoreProduct> predicate, bool includeUnavailable = false) =>
        [.. _products.Where(product => (includeUnavailable || product.Available) && predicate(product)).Order()];

    /// <summary>Uses the list of a server from now on. If the server has none (null), the list of the game returns.</summary>
    public void UpdateRemoteProducts(string? text)
    {
        if (!PricePointsParser.TryParsePricePoints(text ?? ReadOwnList(), out var products, out _))
        {
            Log.Error("Invalid remote pricepoints. - Not using them.");
            return;
        }

        _storage.Set(GameVersionKey, FormatVersion);
        _storage.SetDateTime(CacheDateTimeKey, AntiCheatDateTime.UtcNow);
        Update(products);
    }

    private static long GetCranes(KORV2StoreProduct? product) => product?.Currencies.GetValue(CurrencyType.Crane) ?? 0;

    private static string? ReadOwnList() => Resources.Content.ReadText($"{DefaultPricepointsAssetName}.txt");

    // Products that the new list leaves out, or whose new content can't be delivered, are kept as they were, but no longer offered.
    private void Update(List<KORV2StoreProduct> list)
    {
        foreach (var product in _products)
            product.Available = false;
        foreach (var product in list.Where(product => product.ToReward(_buildings) is { IsEmpty: false }))
        {
            if (FindProduct(product.Identifier) is { } known)
                known.Update(product.Serialize());
            else
                _products.Add(product);
        }
        _storage.Set(StoreProductsKey, _products);
    }
}
