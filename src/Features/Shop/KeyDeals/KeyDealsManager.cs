using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Shop;

/// <summary>Offers some buildings for keys, and replaces them by others after some time.</summary>
public sealed class KeyDealsManager : IGameFeature<KeyDealsManager>
{
    private const string RefreshTimeKey = "RefreshTime";
    private const string KeyDealsKey = "KeyDeals";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly KeyDealsProperties _properties;
    private readonly RestartableRoutine _refreshRoutine;
    private List<KeyDeal> _keyDeals;

    private KeyDealsManager(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _properties = game.Properties.KeyDealsProperties;
        RefreshTime = AntiCheatDateTime.LimitEnd(storage.GetDateTime(RefreshTimeKey, DateTime.MinValue), _properties.RefreshTimeSeconds);
        _keyDeals = [.. storage.GetModels(KeyDealsKey, node => KeyDeal.Load(node, game)).OfType<KeyDeal>()];
        _refreshRoutine = new RestartableRoutine(game.GameRoutineRunner, WaitForEndOfDeal);
    }

    public event Action? KeyDealsChangedEvent;

    public static string StorageKey => "KeyDealsManager";

    public IReadOnlyList<KeyDeal> KeyDeals => _keyDeals;

    public DateTime RefreshTime { get; private set; }

    public Currency RefreshCost => _properties.RefreshCost;

    public static KeyDealsManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        if (RefreshTime < AntiCheatDateTime.UtcNow)
            RefreshKeyDeals();
        else
            _refreshRoutine.StartRoutine(restartIfPlaying: true);
    }

    public void RefreshKeyDeals()
    {
        PickDealBuildings();
        RefreshTime = AntiCheatDateTime.UtcNow.AddSeconds(_properties.RefreshTimeSeconds);
        _refreshRoutine.StartRoutine(restartIfPlaying: true);
        KeyDealsChangedEvent?.Invoke();
    }

    public void BuyKeyDealsRefresh()
    {
        // New deals may come while the player is still getting the gold. Then they needn't pay any more.
        var current = _keyDeals;
        _game.Balance.SpendCurrencies(RefreshCost, CurrenciesSpentReason.KeyDeals, isPaid =>
        {
            if (isPaid)
                RefreshKeyDeals();
        }, isForSale: () => _keyDeals == current);
    }

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(RefreshTimeKey, RefreshTime);
        _storage.Set(KeyDealsKey, _keyDeals);
        return _storage;
    }

    private void PickDealBuildings()
    {
        var buildings = _game.Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.KeyDeal, BuildingType.All, CanBeOffered);
        _keyDeals = [.. buildings.Shuffle().Take(_properties.Amount).Select(Offer)];
        if (_keyDeals.Count < _properties.Amount)
            Log.Error($"Only {_keyDeals.Count} out of {_properties.Amount} key deals could be created");
    }

    private bool CanBeOffered(BuildingProperties building)
    {
        var levelsAhead = building.BuildingRarity is BuildingRarity.Common
            ? _properties.MaxLevelsHigherCashBuilding
            : _properties.MaxLevelsHigherGoldBuilding;
        return (building.SurfaceType is SurfaceType.AnyTypeOfLand || _game.IslandsManager.HasUnlockedSurfaceType(building.SurfaceType))
            && building.UnlockLevels.First() < _game.XPLevel.Level + levelsAhead;
    }

    // A building costs at least one key.
    private KeyDeal Offer(BuildingProperties building) => new(
        building, _game.AccessoryIndexRegistrar.GetRandomUnusedAccessoryIndex(building),
        (building.GetKeyDealCost() * _properties.PriceModifierRange.PickRandom()).MaxValue(1), _game);

    private IEnumerator WaitForEndOfDeal()
    {
        yield return new WaitUntilUTCDateTime(RefreshTime);
        RefreshKeyDeals();
    }
}
