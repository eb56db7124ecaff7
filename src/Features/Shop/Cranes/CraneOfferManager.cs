using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Counts how often the player declines to hire a crane, and then offers permanent ones.</summary>
public sealed class CraneOfferManager : IGameFeature<CraneOfferManager>
{
    private const string HireCraneCloseCountKey = "HireCraneCloseCount";
    private const string OfferShowCountKey = "OfferShowCount";
    private const string CurrentOfferIndexKey = "CurrentOfferIndex";
    private const string ActiveCraneOfferBaseKeyKey = "ActiveCraneOfferBaseKey";
    private const string ActiveCraneOfferKey = "ActiveCraneOffer";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly CraneOfferManagerProperties _properties;
    private int _hireCraneCloseCount;
    private int _offerShowCount;
    private int _currentOfferIndex;

    private CraneOfferManager(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _properties = game.Properties.CraneOfferManagerProperties;
        _hireCraneCloseCount = storage.Get(HireCraneCloseCountKey, 0);
        _offerShowCount = storage.Get(OfferShowCountKey, 0);
        _currentOfferIndex = storage.Get(CurrentOfferIndexKey, 0);
        if (FindProperties(storage.Get(ActiveCraneOfferBaseKeyKey, "")) is { } offer)
            CraneOffer = CreateOffer(offer, storage.GetStorageDict(ActiveCraneOfferKey));
    }

    /// <summary>Raised with the new offer, or with null when an offer has ended.</summary>
    public event Action<CraneOffer?>? OfferChangedEvent;

    public static string StorageKey => "CraneOfferManager";

    public CraneOffer? CraneOffer { get; private set; }

    public static CraneOfferManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        if (CraneOffer != null)
            SetOffer(CraneOffer);
        OfferChangedEvent += _ => _game.SaveSoon();
        _game.CraneManager.CraneHireCanceledEvent += OnCraneHireCanceled;
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(HireCraneCloseCountKey, _hireCraneCloseCount);
        _storage.Set(OfferShowCountKey, _offerShowCount);
        _storage.Set(CurrentOfferIndexKey, _currentOfferIndex);
        _storage.SetOrRemove(ActiveCraneOfferBaseKeyKey, CraneOffer?.Properties.BaseKey);
        _storage.SetOrRemove(ActiveCraneOfferKey, CraneOffer);
        return _storage;
    }

    private void OnCraneHireCanceled()
    {
        _hireCraneCloseCount++;
        if (!_properties.Enabled || CraneOffer != null || _offerShowCount > _properties.MaxShowCount
            || _hireCraneCloseCount < _properties.RequiredCloseHireCraneCount || FindNextProperties() is not { } next)
        {
            return;
        }
        _hireCraneCloseCount = 0;
        _offerShowCount++;
        SetOffer(CreateOffer(next, storage: null));
    }

    // An unknown key in the game data is skipped, so that the next offers still come.
    private CraneOfferBaseProperties? FindNextProperties()
    {
        for (; _currentOfferIndex < _properties.OfferOrder.Count; _currentOfferIndex++)
        {
            var key = _properties.OfferOrder[_currentOfferIndex];
            if (FindProperties(key) is { } found)
                return found;
            Log.Error($"Crane offer properties '{key}' could not be found");
        }
        return null;
    }

    private CraneOfferBaseProperties? FindProperties(string key) => _properties.Offers.FirstOrDefault(offer => offer.BaseKey == key);

    private CraneOffer CreateOffer(CraneOfferBaseProperties properties, StorageDictionary? storage) => properties switch
    {
        CraneOfferIAPProperties iap => new CraneOfferIAP(iap, storage, _game),
        CraneOfferCurrencyProperties currency => new CraneOfferCurrency(currency, storage, _game),
        _ => throw new ArgumentException($"Unknown CraneOfferBaseProperties type: {properties.GetType().Name}", nameof(properties)),
    };

    private void SetOffer(CraneOffer offer)
    {
        CraneOffer = offer;
        offer.OfferExpiredEvent += OnOfferExpired;
        offer.StartRoutine();

        // An offer that ended while the game was closed is already over.
        OfferChangedEvent?.Invoke(CraneOffer);
    }

    private void OnOfferExpired()
    {
        _currentOfferIndex++;
        CraneOffer!.OfferExpiredEvent -= OnOfferExpired;
        CraneOffer = null;
        OfferChangedEvent?.Invoke(null);
    }
}
