using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Shop;

/// <summary>
/// The store. The player never pays money, but waits: a product is ready when as many days have passed since the last purchase as it costs
/// dollars. Products that cost 0 dollars are gifts, which don't delay the others. A purchase is delivered again at each start until the
/// player has received its content.
/// </summary>
public sealed class IAPStore : IGameFeature<IAPStore>
{
    private const string CatalogKey = "IAPCatalogStorage";
    private const string LastPurchaseKey = "LastPurchase";
    private const string UndeliveredKey = "Undelivered";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly IReadOnlyList<IProductConsumer> _productConsumers;
    private readonly List<string> _undelivered;
    private DateTime _lastPurchase;

    private IAPStore(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);

        _productConsumers =
        [
            game.PreOrderRewardDistributor,
            new GenericProductConsumer(game.PopupManager, game.Properties.BuildingPropertiesList, game.RewardDistributor),
        ];
        PurchaseConsumedEvent += _ => game.GameStats.IAPConsumed();
        Catalog = new IAPCatalog(game.PurchaseRoot.GetStorageDict(CatalogKey), game.Properties.BuildingPropertiesList);

        // A new player has already waited for one day.
        _lastPurchase = storage.GetPastDateTime(LastPurchaseKey, AntiCheatDateTime.UtcNow.AddDays(-1));
        _undelivered = [.. storage.GetList<string>(UndeliveredKey)];
    }

    /// <summary>Raised when the store has a new list of products.</summary>
    public event Action? InitializedEvent;

    /// <summary>Raised when the player has taken a product. They may not have received its content yet.</summary>
    public event Action<KORV2StoreProduct>? PurchaseSucceededEvent;

    /// <summary>Raised when the player has received the content of a product.</summary>
    public event Action<KORV2StoreProduct>? PurchaseConsumedEvent;

    public static string StorageKey => "IAPStore";

    public IAPCatalog Catalog { get; }

    public static IAPStore Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        foreach (var identifier in _undelivered.ToArray())
            Deliver(identifier, onConsumed: null);
    }

    /// <summary>Uses the list of a server from now on. If the server has none (null), the list of the game returns.</summary>
    public void UpdatePricePoints(string? text)
    {
        Catalog.UpdateRemoteProducts(text);
        InitializedEvent?.Invoke();
    }

    public DateTime GetArrivalTime(KORV2StoreProduct product) => _lastPurchase.AddDays((double)product.DollarPrice);

    /// <summary>Whether the product has no waiting time. Taking it doesn't delay the others.</summary>
    public static bool IsGift(KORV2StoreProduct product) => product.DollarPrice == 0;

    public bool HasArrived(KORV2StoreProduct product) => AntiCheatDateTime.UtcNow >= GetArrivalTime(product);

    /// <param name="onConsumed">Called when the player has received the content of the product.</param>
    public void Purchase(KORV2StoreProduct product, IapSource source = IapSource.Unknown, Action? onConsumed = null)
    {
        if (!HasArrived(product) || _undelivered.Contains(product.Identifier))
            return;
        if (!IsGift(product))
        {
            _lastPurchase = AntiCheatDateTime.UtcNow;
            _game.GameServer.User.SetPayingUser();
        }
        _undelivered.Add(product.Identifier);
        _game.SaveSoon();
        Deliver(product.Identifier, onConsumed);
        _game.InterstitialAdsTrigger.OnPurchased();
        Analytics.LogEvent("iap_purchased", ("product", product.Identifier), ("source", source));
        PurchaseSucceededEvent?.Invoke(product);
    }

    /// <summary>Gets the first consumer that accepts the product. The last one accepts all.</summary>
    public IProductConsumer GetProductConsumer(KORV2StoreProduct product) =>
        _productConsumers.First(consumer => consumer.CanConsumeProduct(product))!;

    /// <summary>Saves the purchases with the town, so that they are the same on every computer of the player.</summary>
    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(LastPurchaseKey, _lastPurchase);
        _storage.Set(UndeliveredKey, _undelivered);
        return _storage;
    }

    private void Deliver(string identifier, Action? onConsumed)
    {
        if (Catalog.FindProduct(identifier) is not { } product)
            return;
        GetProductConsumer(product).TryConsumeProduct(product, () =>
        {
            _undelivered.Remove(identifier);
            _game.SaveSoon();
            onConsumed?.Invoke();
            PurchaseConsumedEvent?.Invoke(product);
        });
    }
}
