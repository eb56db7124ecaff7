using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>An offer of a building for less gold than usual, but for more than the player has.</summary>
public sealed class OneTimeOfferBuilding : OneTimeOfferBase
{
    private const string ShownOffersKey = "ShownOffers";
    private const string LastShownKey = "LastShown";
    private const string CurrentDiscountKey = "CurrentDiscount";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly OneTimeOfferBuildingProperties _properties;
    private readonly IReadOnlyList<BuildingProperties> _candidates;
    private readonly Dictionary<string, double> _shownOffers;

    public OneTimeOfferBuilding(StorageDictionary storage, Game game, OneTimeOfferBuildingProperties properties)
        : base(properties, storage.Get(LastShownKey, 0.0))
    {
        _storage = storage;
        _game = game;
        _properties = properties;
        _candidates = game.Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.OneTimeOffer, BuildingType.All);
        _shownOffers = storage.GetDictionary<double>(ShownOffersKey);
        CurrentDiscountPercentage = storage.Get(CurrentDiscountKey, properties.InitialDiscount);
    }

    public override OneTimeOfferType OneTimeOfferType => OneTimeOfferType.Building;

    public BuildingProperties? BuildingProperties { get; private set; }

    public IBuildingImageData? BuildingImageData { get; private set; }

    /// <summary>As a share of the price.</summary>
    public float CurrentDiscountPercentage
    {
        get;
        private set => field = QVBUtilities.Clamp(value, _properties.MinimumDiscount, _properties.MaximumDiscount);
    }

    public Currency NormalPrice => BuildingProperties == null ? Currency.Invalid : _game.BuildingsManager.GetConstructionCost(BuildingProperties);

    public Currency DiscountedPrice => GetDiscountedPrice(NormalPrice);

    public Currency GetDiscountedPrice(Currency price) => price.ApplyDiscount(1 - (decimal)CurrentDiscountPercentage);

    public override bool CanDealBeOffered(int level)
    {
        if (!base.CanDealBeOffered(level))
            return false;
        if (BuildingProperties == null)
            SelectNewOfferBuilding();
        return BuildingProperties != null;
    }

    /// <param name="price">The price that was shown to the player.</param>
    /// <param name="onRefused">Called when nothing was paid, for example because the price has changed meanwhile.</param>
    public void Purchase(Currency price, Action? onRefused = null)
    {
        if (BuildingProperties is not { } building)
            return;
        _game.Balance.SpendCurrencies(price, CurrenciesSpentReason.OneTimeOffer, isPaid =>
        {
            if (!isPaid)
            {
                onRefused?.Invoke();
                return;
            }
            _game.BuildingWarehouseManager.SaveBuilding(
                building, BuildingImageData!.AccessoryIndex, level: 0, isNew: true, BuildingObtainSource.OneTimeOffer, earnSource: null);
            CurrentDiscountPercentage -= _properties.DiscountDecrement;
            _game.GameStats.OneTimeOfferBuildingPurchased(building, price);
            OnOfferShown();
            _game.SaveSoon();
        }, isForSale: () => BuildingProperties == building && DiscountedPrice == price);
    }

    public override void IgnoreOffer()
    {
        CurrentDiscountPercentage += _properties.DiscountIncrement;
        OnOfferShown();
    }

    /// <summary>Ends the offer. The same building isn't offered again for some time.</summary>
    public void OnOfferShown()
    {
        if (BuildingProperties == null)
            return;
        _shownOffers[BuildingProperties.BaseKey] = Now;
        (BuildingProperties, BuildingImageData) = (null, null);
        StopOffer();
    }

    public override StorageDictionary Serialize()
    {
        _storage.Set(ShownOffersKey, _shownOffers);
        _storage.Set(LastShownKey, LastShown);
        _storage.Set(CurrentDiscountKey, CurrentDiscountPercentage);
        return _storage;
    }

    private void SelectNewOfferBuilding()
    {
        var (oldest, gold) = (Now - _properties.ExpirationSeconds, _game.Balance.GetValue(CurrencyType.Gold));
        foreach (var (key, time) in _shownOffers.ToList())
        {
            if (time < oldest)
                _shownOffers.Remove(key);
        }
        var wanted = _candidates.Where(building => !_shownOffers.ContainsKey(building.BaseKey)
            && _game.BuildingsManager.GetConstructionCost(building) is var cost && cost.IsMatchingName(CurrencyType.Gold)
            && GetDiscountedPrice(cost).Value > gold).ToList();
        var unlocked = wanted.FindAll(building => building.IsUnlocked(_game.XPLevel.Level));
        BuildingProperties = (unlocked.Count > 0 ? unlocked : wanted).PickRandom();
        if (BuildingProperties != null)
            BuildingImageData = new ManualBuildingImageData(AccessoryUtilities.GetRandomAccessoryIndex(BuildingProperties), Level: 0);
    }
}
