using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Counts how often the player would rather wait than hire a crane, and then offers some for good, one after the other.</summary>
public sealed class CraneOfferManager : IGameFeature<CraneOfferManager>
{
    private const string HireCraneCloseCountKey = "HireCraneCloseCount";
    private const string OfferShowCountKey = "OfferShowCount";
    private const string CurrentOfferIndexKey = "CurrentOfferIndex";
    private const string ActiveCraneOfferBaseKeyKey = "ActiveCraneOfferBaseKey";
    private const string ActiveCraneOfferKey = "ActiveCraneOffer";

    private readonly StorageDictionary _storage;
    private readonly CraneOfferManagerProperties _properties;
    private readonly RoutineRunner _routineRunner;
    private readonly PopupManager _popupManager;
    private readonly Balance _balance;
    private readonly CraneManager _craneManager;
    private readonly IAPStore _store;
    private int _hireCraneCloseCount;
    private int _offerShowCount;
    private int _currentOfferIndex;

    private CraneOfferManager(StorageDictionary storage, Core.Game game)
    {
        (_storage, _properties, _routineRunner) = (storage, game.Properties.Get<CraneOfferManagerProperties>(), game.GameRoutineRunner);
        (_popupManager, _balance, _craneManager, _store) = (game.PopupManager, game.Balance, game.CraneManager, game.Get<IAPStore>());
        _hireCraneCloseCount = storage.Get(HireCraneCloseCountKey, 0);
        _offerShowCount = storage.Get(OfferShowCountKey, 0);
        _currentOfferIndex = storage.Get(CurrentOfferIndexKey, 0);
        _craneManager.CraneHireCanceledEvent += OnCraneHireCanceled;
        if (FindProperties(storage.Get(ActiveCraneOfferBaseKeyKey, "")) is { } offer)
            SetOffer(CreateOffer(offer, storage.GetStorageDict(ActiveCraneOfferKey)));
        OfferChangedEvent += _ => game.SaveSoon();
    }

    /// <summary>Hands over the new offer, or nothing when one has ended.</summary>
    public event Action<CraneOffer?>? OfferChangedEvent;

    public static string StorageKey => "CraneOfferManager";

    public CraneOffer? CraneOffer { get; private set; }

    public static CraneOfferManager Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void ShowOffer()
    {
        if (CraneOffer != null)
            _popupManager.RequestInActiveSequence(new CraneOfferPopupRequest(CraneOffer));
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
        AnalyticsEvents.LogEvent("crane_offer_started");
        SetOffer(CreateOffer(next, storage: null));
    }

    // A mistake in the data costs one offer, not all that follow.
    private CraneOfferProperties? FindNextProperties()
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

    private CraneOfferProperties? FindProperties(string key) => _properties.Offers.FirstOrDefault(offer => offer.BaseKey == key);

    private CraneOffer CreateOffer(CraneOfferProperties properties, StorageDictionary? storage) => properties switch
    {
        CraneOfferIAPProperties iap => new CraneOfferIAP(iap, storage, _store),
        CraneOfferCurrencyProperties currency => new CraneOfferCurrency(currency, storage, _balance, _craneManager),
        _ => throw new ArgumentException($"Unknown CraneOfferBaseProperties type: {properties.GetType().Name}", nameof(properties)),
    };

    private void SetOffer(CraneOffer offer)
    {
        CraneOffer = offer;
        ShowOffer();
        OfferChangedEvent?.Invoke(offer);
        _routineRunner.BeginRoutine(RunOffer(offer));
    }

    // An offer that was bought is over at once.
    private IEnumerator RunOffer(CraneOffer offer)
    {
        while (!offer.IsOver)
            yield return null;
        _currentOfferIndex++;
        CraneOffer = null;
        OfferChangedEvent?.Invoke(null);
    }
}
