using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>
/// Stands in for a store that takes money. Nobody pays here: what is ordered comes by boat, and a product is ready when as many days have
/// passed since the last one as it would cost dollars. Gifts cost none and keep nothing else waiting. What was taken is delivered again until
/// the player has it.
/// </summary>
public sealed class IAPStore : IGameFeature<IAPStore>
{
    private const string CatalogKey = "IAPCatalogStorage";
    private const string LastPurchaseKey = "LastPurchase";
    private const string UndeliveredKey = "Undelivered";

    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;
    private readonly IReadOnlyList<IProductConsumer> _productConsumers;
    private readonly List<string> _undelivered;
    private DateTime _lastPurchase;

    private IAPStore(StorageDictionary storage, Core.Game game)
    {
        (_storage, _game) = (storage, game);

        // The first that wants a product gets it.
        _productConsumers =
        [
            game.Get<PreOrderRewardDistributor>(),
            new GenericProductConsumer(game.PopupManager, game.Properties.BuildingPropertiesList, game.RewardDistributor, game.XPLevel),
        ];
        PurchaseConsumedEvent += _ => game.GameStats.IAPConsumed();
        Catalog = new IAPCatalog(game.PurchaseRoot.GetStorageDict(CatalogKey));

        // Older versions kept the orders beside the town. The first boat was there before the player.
        var last = GetLastPurchase(storage) is var own && GetLastPurchase(game.PurchaseRoot) is var old && own > old ? own : old;
        _lastPurchase = last > DateTime.MinValue ? last : AntiCheatDateTime.UtcNow.AddDays(-1);
        _undelivered = [.. storage.GetList<string>(UndeliveredKey).Union(game.PurchaseRoot.GetList<string>(UndeliveredKey))];

        static DateTime GetLastPurchase(StorageDictionary orders) => orders.GetPastDateTime(LastPurchaseKey, DateTime.MinValue);
    }

    /// <summary>The player has taken a product; what it brings may still be on its way.</summary>
    public event Action<KORV2StoreProduct>? PurchaseSucceededEvent;

    /// <summary>The player has everything that a product brings.</summary>
    public event Action<KORV2StoreProduct>? PurchaseConsumedEvent;

    public static string StorageKey => "IAPStore";

    public IAPCatalog Catalog { get; }

    public static IAPStore Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        foreach (var identifier in _undelivered.ToArray())
            Deliver(identifier, onConsumed: null);
    }

    public DateTime GetArrivalTime(KORV2StoreProduct product) => _lastPurchase.AddDays((double)product.DollarPrice);

    /// <summary>Whoever takes it waits no longer for anything else.</summary>
    public static bool IsGift(KORV2StoreProduct product) => product.DollarPrice == 0;

    public bool HasArrived(KORV2StoreProduct product) => AntiCheatDateTime.UtcNow >= GetArrivalTime(product);

    /// <param name="onConsumed">Called when the player has taken everything that it brings.</param>
    public void Purchase(KORV2StoreProduct product, Action? onConsumed = null)
    {
        if (!HasArrived(product) || _undelivered.Contains(product.Identifier))
            return;
        if (!IsGift(product))
            _lastPurchase = AntiCheatDateTime.UtcNow;
        _undelivered.Add(product.Identifier);
        _game.SaveSoon();
        Deliver(product.Identifier, onConsumed);
        _game.Get<InterstitialAdsTrigger>().OnPurchased();
        PurchaseSucceededEvent?.Invoke(product);
    }

    /// <summary>The boat comes to the town, on whatever computer that is.</summary>
    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(LastPurchaseKey, _lastPurchase);
        _storage.Set(UndeliveredKey, _undelivered);
        _game.PurchaseRoot.Remove(LastPurchaseKey);
        _game.PurchaseRoot.Remove(UndeliveredKey);
        return _storage;
    }

    private void Deliver(string identifier, Action? onConsumed)
    {
        if (Catalog.FindProduct(identifier) is not { } product)
            return;
        _productConsumers.First(consumer => consumer.CanConsumeProduct(product))?.TryConsumeProduct(product, () =>
        {
            _undelivered.Remove(identifier);
            _game.SaveSoon();
            onConsumed?.Invoke();
            PurchaseConsumedEvent?.Invoke(product);
        });
    }
}
