using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Economy;

/// <summary>
/// Gives a new player the first currencies and cranes, and after the initial tutorial some temporary cranes for three days.
/// </summary>
public sealed class StartingCurrenciesManager : IStorable
{
    private const string HasCollectedAllCurrenciesKey = "HasCollectedAllCurrencies";
    private const string PendingTemporaryCranesCountKey = "PendingTemporaryCranesCount";

    private readonly StorageDictionary _storage;
    private readonly PopupManager _popupManager;
    private long _pendingTemporaryCranes;
    private ReceiveRewardPopupRequest? _popupRequest;

    public StartingCurrenciesManager(
        StorageDictionary storage, StartingCurrenciesProperties properties, Balance balance, PopupManager popupManager,
        LocalAbTestManager abTests, TutorialIntermediary tutorials)
    {
        _storage = storage;
        _popupManager = popupManager;
        _pendingTemporaryCranes = storage.Get(PendingTemporaryCranesCountKey, 0L);
        if (!storage.Get(HasCollectedAllCurrenciesKey, false))
            EarnStartingCurrencies(properties, balance, abTests);
        if (tutorials.InitialTutorialFinished)
            EarnTemporaryCraneGift();
    }

    public bool HasPendingTemporaryCraneGift => _pendingTemporaryCranes > 0;

    /// <summary>Shows the temporary cranes, if there are any. The player receives them when the popup closes.</summary>
    public void EarnTemporaryCraneGift()
    {
        if (!HasPendingTemporaryCraneGift || _popupManager.IsPopupRequested(_popupRequest))
            return;
        _popupRequest = new ReceiveRewardPopupRequest(
            new Reward(new Currency(CurrencyType.Crane72h, _pendingTemporaryCranes)),
            CurrenciesEarnedReason.StartingCurrencies,
            BuildingObtainSource.StartingCurrencies,
            onCollect: _ => _pendingTemporaryCranes = 0);
        _popupManager.RequestInActiveSequence(_popupRequest);
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(HasCollectedAllCurrenciesKey, true);
        _storage.Set(PendingTemporaryCranesCountKey, _pendingTemporaryCranes);
        return _storage;
    }

    private void EarnStartingCurrencies(StartingCurrenciesProperties properties, Balance balance, LocalAbTestManager abTests)
    {
        var goldTest = properties.StartingGoldAbTestProperties;
        var goldGroup = goldTest.GetRandomGroup(out var isGoldControlGroup);
        abTests.RegisterAbTest(goldTest.TestId, goldGroup, isGoldControlGroup);

        var craneTest = properties.StartingCranesAbTestProperties;
        var temporaryCraneTest = properties.StartingTemporaryCranesAbTestProperties;
        var craneGroup = craneTest.GetRandomGroup(out var isCraneControlGroup);
        abTests.RegisterAbTest(craneTest.TestId, craneGroup, isCraneControlGroup);
        abTests.RegisterAbTest(temporaryCraneTest.TestId, craneGroup, isCraneControlGroup);

        _pendingTemporaryCranes = temporaryCraneTest.GetValue(craneGroup);
        var currencies = new Currencies(
            Currency.CashCurrency(properties.CashValue),
            Currency.GoldCurrency(goldTest.GetValue(goldGroup)),
            new Currency(CurrencyType.Crane, craneTest.GetValue(craneGroup)));
        var noFlyingPictures = new FlyingCurrenciesData(amountOfFlyingCurrencies: 0);
        balance.EarnCurrencies(currencies, CurrenciesEarnedReason.StartingCurrencies, noFlyingPictures);
    }
}
