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
        if (!PricePointsParser.TryParsePricePoints(ReadOwnList(), out var own, out var version))
            Log.Error("Invalid default pricepoints. - Not using them.");

        // Older versions also saved lists of servers in which prices were missing.
        else if (storage.Get(DefaultPricePointsVersionKey, -1) < version || _products.Exists(product => product is { Available: true, Fault: not null }))
        {
            _products = Replace(own);
            storage.Set(DefaultPricePointsVersionKey, version);
        }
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
        if (!PricePointsParser.TryParsePricePoints(text ?? ReadOwnList(), out var products, out _))
            return;
        _storage.SetDateTime(CacheDateTimeKey, AntiCheatDateTime.UtcNow);
        Replace(products);
    }

    private static string? ReadOwnList() => Resources.Content.ReadText($"{DefaultPricepointsAssetName}.txt");

    // Products that the new list leaves out are kept, but no longer offered. Those are copies, because the store still uses the originals.
    private List<KORV2StoreProduct> Replace(List<KORV2StoreProduct> list)
    {
        var others = _products.ExceptBy(list.Select(product => product.Identifier), product => product.Identifier)
            .Select(product => new KORV2StoreProduct(new StorageDictionary(new(product.Serialize().InternalDictionary))) { Available = false });
        List<KORV2StoreProduct> all = [.. others, .. list];
        _storage.Set(StoreProductsKey, all);
        return all;
    }
}
