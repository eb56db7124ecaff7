using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>The starter pack that is offered to a beginner now.</summary>
public sealed class StarterPack : IStorable
{
    private const string IdKey = "Id";
    private const string IAPKey = "IAP";
    private const string IAPFullPriceKey = "IAPFullPrice";
    private const string EndTimeKey = "EndTime";
    private const string Unknown = "unknown";

    private readonly Game _game;
    private readonly string _iap;
    private readonly string _iapFullPrice;
    private bool _isTaken;

    public StarterPack(StarterPackProperties properties, Game game)
    {
        Id = properties.Id;
        _iap = properties.Iap;
        _iapFullPrice = properties.IapFullPrice;
        _game = game;
        EndTime = AntiCheatDateTime.UtcNow.AddHours(properties.DurationHours);
    }

    public StarterPack(StorageDictionary storage, Game game)
    {
        _game = game;
        Id = storage.Get(IdKey, Unknown);
        _iap = storage.Get(IAPKey, Unknown);
        _iapFullPrice = storage.Get(IAPFullPriceKey, "");
        EndTime = storage.GetDateTime(EndTimeKey, DateTime.MinValue);
    }

    public string Id { get; }

    public DateTime EndTime { get; }

    public TimeSpan TimeLeft => EndTime - AntiCheatDateTime.UtcNow;

    public bool IsActive => TimeLeft > TimeSpan.Zero;

    public KORV2StoreProduct? StoreProduct => FindProduct(_iap);

    public KORV2StoreProduct? StoreProductFullPrice => _iapFullPrice.Length == 0 ? null : FindProduct(_iapFullPrice);

    public bool CanBeShown => IsActive && !_isTaken && StoreProduct != null;

    public void TryShowOffer()
    {
        if (CanBeShown)
            _game.PopupManager.RequestSinglePopup(new StarterPackPopupRequest(this));
    }

    /// <summary>Gets the names of the products for analytics.</summary>
    public (string Iap, string IapFullPrice) GetGameProductNames() =>
        (StoreProduct?.GameProductName ?? Unknown, StoreProductFullPrice?.GameProductName ?? "none");

    /// <summary>Marks the pack as taken, so that it isn't shown again.</summary>
    public void MarkAsTaken() => _isTaken = true;

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(IdKey, Id);
        storage.Set(IAPKey, _iap);
        storage.Set(IAPFullPriceKey, _iapFullPrice);
        storage.SetDateTime(EndTimeKey, EndTime);
        return storage;
    }

    private KORV2StoreProduct? FindProduct(string name) =>
        _game.Get<IAPStore>().Catalog.FindProduct(StoreProductCategory.StarterPack, name);
}
