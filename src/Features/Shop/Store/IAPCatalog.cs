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

    private static readonly TimeSpan PricePointsExpirationTime = TimeSpan.FromDays(1);

    private readonly StorageDictionary _storage;
    private readonly List<KORV2StoreProduct> _products;

    public IAPCatalog(StorageDictionary storage)
    {
        _storage = storage;
        _products = storage.GetModels(StoreProductsKey, node => new KORV2StoreProduct(node));
        LoadDefaultPricePoints();
    }

    /// <summary>Whether the list of the server should be requested again.</summary>
    public bool IsOutdated => AntiCheatDateTime.UtcNow - _storage.GetPastDateTime(CacheDateTimeKey, DateTime.MinValue) > PricePointsExpirationTime;

    public KORV2StoreProduct? FindProduct(string identifier) => _products.Find(product => product.Identifier == identifier);

    /// <summary>Finds the cheapest available product that satisfies the condition.</summary>
    public KORV2StoreProduct? FindProduct(Predicate<KORV2StoreProduct> predicate) => GetProducts(predicate).FirstOrDefault();

    public KORV2StoreProduct? FindProduct(StoreProductCategory category, string gameProductName) =>
        FindProduct(product => product.Category == category && product.GameProductName == gameProductName);

    /// <summary>Gets the available products that satisfy the condition, the cheapest first.</summary>
    public KORV2StoreProduct[] GetProducts(Predicate<KORV2StoreProduct> predicate) =>
        [.. _products.Where(product => product.Available && predicate(product)).Order()];

    /// <summary>
    /// Saves the list of a server. It is used from the next start on, so that offers don't change while the player looks at them. An empty
    /// list changes nothing.
    /// </summary>
    public void KeepRemoteProducts(IReadOnlyList<StorageDictionary> products)
    {
        _storage.SetDateTime(CacheDateTimeKey, AntiCheatDateTime.UtcNow);
        if (products.Count > 0)
            _storage.Set(StoreProductsKey, Update(_storage.GetModels(StoreProductsKey, node => new KORV2StoreProduct(node)), products));
    }

    // Products that the new list leaves out are kept, but no longer offered.
    private static List<KORV2StoreProduct> Update(List<KORV2StoreProduct> products, IReadOnlyList<StorageDictionary> list)
    {
        products.ForEach(product => product.Available = false);
        foreach (var product in list.Select(node => new KORV2StoreProduct(node)))
        {
            products.RemoveAll(old => old.Identifier == product.Identifier);
            products.Add(product);
        }
        return products;
    }

    private void LoadDefaultPricePoints()
    {
        var text = Resources.Content.ReadText($"{DefaultPricepointsAssetName}.txt");
        if (!PricePointsParser.TryParsePricePoints(text, out var products, out var version))
        {
            Log.Error("Invalid default pricepoints. - Not using them.");
            return;
        }
        if (_storage.Get(DefaultPricePointsVersionKey, -1) is >= 0 and var known && known >= version)
            return;
        _storage.Set(StoreProductsKey, Update(_products, products));
        _storage.Set(DefaultPricePointsVersionKey, version);
    }
}
