using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>
/// Stands in for a store that takes money. Nobody pays here: what is ordered comes by boat, and a product is ready when as many days have
/// passed since the last one as it would cost dollars. What was taken is delivered again until the player has it.
/// </summary>
public sealed class IAPStore
{
    private const string CatalogKey = "IAPCatalogStorage";
    private const string LastPurchaseKey = "LastPurchase";
    private const string UndeliveredKey = "Undelivered";

    private readonly StorageController _storageController;
    private readonly IReadOnlyList<IProductConsumer> _productConsumers;
    private readonly List<string> _undelivered;
    private DateTime _lastPurchase;

    /// <param name="productConsumers">The first that wants a product gets it.</param>
    public IAPStore(StorageController storageController, params IReadOnlyList<IProductConsumer> productConsumers)
    {
        (_storageController, _productConsumers) = (storageController, productConsumers);
        var storage = storageController.PurchaseRoot;
        Catalog = new IAPCatalog(storage.GetStorageDict(CatalogKey));

        // The first boat was there before the player.
        _lastPurchase = storage.GetPastDateTime(LastPurchaseKey, AntiCheatDateTime.UtcNow.AddDays(-1));
        _undelivered = storage.GetList<string>(UndeliveredKey);
        Serialize();
        foreach (var identifier in _undelivered.ToArray())
            Deliver(identifier, onConsumed: null);
    }

    /// <summary>The player has taken a product; what it brings may still be on its way.</summary>
    public event Action<KORV2StoreProduct>? PurchaseSucceededEvent;

    /// <summary>The player has everything that a product brings.</summary>
    public event Action<KORV2StoreProduct>? PurchaseConsumedEvent;

    public IAPCatalog Catalog { get; }

    public DateTime GetArrivalTime(KORV2StoreProduct product) => _lastPurchase.AddDays((double)product.DollarPrice);

    public bool HasArrived(KORV2StoreProduct product) => AntiCheatDateTime.UtcNow >= GetArrivalTime(product);

    /// <param name="onConsumed">Called when the player has taken everything that it brings.</param>
    public void Purchase(KORV2StoreProduct product, Action? onConsumed = null)
    {
        if (!HasArrived(product))
            return;
        _lastPurchase = AntiCheatDateTime.UtcNow;
        _undelivered.Add(product.Identifier);
        Keep();
        Deliver(product.Identifier, onConsumed);
        PurchaseSucceededEvent?.Invoke(product);
    }

    private void Deliver(string identifier, Action? onConsumed)
    {
        if (Catalog.FindProduct(identifier) is not { } product)
            return;
        _productConsumers.First(consumer => consumer.CanConsumeProduct(product))?.TryConsumeProduct(product, () =>
        {
            _undelivered.Remove(identifier);
            Keep();
            onConsumed?.Invoke();
            PurchaseConsumedEvent?.Invoke(product);
        });
    }

    private void Keep()
    {
        Serialize();
        _storageController.SaveSoon();
    }

    private void Serialize()
    {
        _storageController.PurchaseRoot.SetDateTime(LastPurchaseKey, _lastPurchase);
        _storageController.PurchaseRoot.Set(UndeliveredKey, _undelivered);
    }
}
