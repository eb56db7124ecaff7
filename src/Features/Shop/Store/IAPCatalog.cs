using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>
/// All products that the store has or ever had. The list comes with the game; the save keeps what a newer list leaves out, because
/// somebody may still wait for it.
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

    /// <summary>Whether a server should be asked for its list.</summary>
    public bool IsOutdated => AntiCheatDateTime.UtcNow - _storage.GetPastDateTime(CacheDateTimeKey, DateTime.MinValue) > PricePointsExpirationTime;

    public KORV2StoreProduct? FindProduct(string identifier) => _products.Find(product => product.Identifier == identifier);

    /// <summary>The cheapest of those that are offered.</summary>
    public KORV2StoreProduct? FindProduct(Predicate<KORV2StoreProduct> predicate) => GetProducts(predicate).FirstOrDefault();

    public KORV2StoreProduct? FindProduct(StoreProductCategory category, string gameProductName) =>
        FindProduct(product => product.Category == category && product.GameProductName == gameProductName);

    /// <summary>What is offered, the cheapest first.</summary>
    public KORV2StoreProduct[] GetProducts(Predicate<KORV2StoreProduct> predicate) =>
        [.. _products.Where(product => product.Available && predicate(product)).Order()];

    /// <summary>Keeps the list of a server for the next start, so that nothing changes under the player's hands. An empty one changes nothing.</summary>
    public void KeepRemoteProducts(IReadOnlyList<StorageDictionary> products)
    {
        _storage.SetDateTime(CacheDateTimeKey, AntiCheatDateTime.UtcNow);
        if (products.Count > 0)
            _storage.Set(StoreProductsKey, Update(_storage.GetModels(StoreProductsKey, node => new KORV2StoreProduct(node)), products));
    }

    // What a list leaves out stays known, and isn't offered any more.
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
