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
    /// Saves the list of a server. It is used from the next start on, so that offers don't change while the player looks at them. If the
    /// server has none (null), the list of the game returns.
    /// </summary>
    public void KeepRemoteProducts(string? text)
    {
        var (own, _) = ReadDefaultPricePoints();
        var products = own;
        if (text != null && !PricePointsParser.TryParsePricePoints(text, out products, out _))
            return;
        if (products.Find(product => GetIdentifier(product) == "" || IsFreeByMistake(product, own)) is { } mistake)
        {
            Log.Error($"Invalid remote pricepoints. - Not using them. '{GetIdentifier(mistake)}' needs a name and a price in dollars.");
            return;
        }
        _storage.SetDateTime(CacheDateTimeKey, AntiCheatDateTime.UtcNow);

        // Copies, because the store still uses the products themselves.
        var current = _storage.GetModels(StoreProductsKey, node => new KORV2StoreProduct(new StorageDictionary(new(node.InternalDictionary))));
        _storage.Set(StoreProductsKey, Update(current, products));
    }

    // Only gifts in the game's own list are free. Otherwise a missing price would give a product away.
    private static bool IsFreeByMistake(StorageDictionary product, IReadOnlyList<StorageDictionary> own) =>
        GetPrice(product) <= 0 && !(GetPrice(product) == 0 && own.Any(gift => GetIdentifier(gift) == GetIdentifier(product) && GetPrice(gift) == 0));

    private static string GetIdentifier(StorageDictionary product) => product.Get("ProductIdentifier", "");

    private static decimal GetPrice(StorageDictionary product) => product.Get("ProductDollarPrice", 0m);

    // Products that the new list leaves out are kept, but no longer offered.
    private static List<KORV2StoreProduct> Update(List<KORV2StoreProduct> products, IReadOnlyList<StorageDictionary> list)
    {
        if (list.Count == 0)
            return products;
        products.ForEach(product => product.Available = false);
        foreach (var product in list.Select(node => new KORV2StoreProduct(node)))
        {
            products.RemoveAll(old => old.Identifier == product.Identifier);
            products.Add(product);
        }
        return products;
    }

    private static (List<StorageDictionary> Products, int Version) ReadDefaultPricePoints()
    {
        var text = Resources.Content.ReadText($"{DefaultPricepointsAssetName}.txt");
        if (PricePointsParser.TryParsePricePoints(text, out var products, out var version))
            return (products, version);
        Log.Error("Invalid default pricepoints. - Not using them.");
        return ([], -1);
    }

    private void LoadDefaultPricePoints()
    {
        var (products, version) = ReadDefaultPricePoints();

        // Older versions also saved lists of servers in which prices were missing.
        if (_storage.Get(DefaultPricePointsVersionKey, -1) is >= 0 and var known && known >= version
            && !_products.Exists(product => product.Available && IsFreeByMistake(product.Serialize(), products)))
            return;
        _storage.Set(StoreProductsKey, Update(_products, products));
        _storage.Set(DefaultPricePointsVersionKey, version);
    }
}
