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

    private readonly StorageDictionary _storage;
    private readonly List<KORV2StoreProduct> _products;

    public IAPCatalog(StorageDictionary storage)
    {
        _storage = storage;
        _products = storage.GetModels(StoreProductsKey, node => new KORV2StoreProduct(node));
        LoadDefaultPricePoints();
    }

    public KORV2StoreProduct? FindProduct(string identifier) => _products.Find(product => product.Identifier == identifier);

    /// <summary>The cheapest of those that are offered.</summary>
    public KORV2StoreProduct? FindProduct(Predicate<KORV2StoreProduct> predicate) => GetProducts(predicate).FirstOrDefault();

    public KORV2StoreProduct? FindProduct(StoreProductCategory category, string gameProductName) =>
        FindProduct(product => product.Category == category && product.GameProductName == gameProductName);

    /// <summary>What is offered, the cheapest first.</summary>
    public KORV2StoreProduct[] GetProducts(Predicate<KORV2StoreProduct> predicate) =>
        [.. _products.Where(product => product.Available && predicate(product)).Order()];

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
        _products.ForEach(product => product.Available = false);
        foreach (var product in products.Select(node => new KORV2StoreProduct(node)))
        {
            _products.RemoveAll(old => old.Identifier == product.Identifier);
            _products.Add(product);
        }
        _storage.Set(StoreProductsKey, _products);
        _storage.Set(DefaultPricePointsVersionKey, version);
    }
}
