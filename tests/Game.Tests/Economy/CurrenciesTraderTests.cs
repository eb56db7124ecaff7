using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Economy;

public sealed class CurrenciesTraderTests : IDisposable
{
    private const string TraderData =
        """
        currenciesTrader.unlockLevel = 2
        currenciesTrader.currencyHierarchy = [Token,SilverKey,GoldKey]
        currenciesTrader.missingCurrencyAmountMultiplier = 1
        currenciesTrader.excessCurrencyAmountMultiplier = 0.5
        currenciesTrader.fromCurrencyOwnedAmountMultiplier = 0.5
        currenciesTrader.offerDurationSeconds = 100
        currenciesTrader.refreshIntervalSecondsMin = 50
        currenciesTrader.refreshIntervalSecondsMax = 50
        currenciesTrader.splitFromCurrenciesIterations = 5
        currenciesTrader.Token.type = currenciesTraderCurrency
        currenciesTrader.Token.conversionMultiplier = 0.5
        currenciesTrader.Token.excessCurrencyThreshold = 1000000
        currenciesTrader.SilverKey.type = currenciesTraderCurrency
        currenciesTrader.SilverKey.conversionMultiplier = 0.1
        currenciesTrader.SilverKey.excessCurrencyThreshold = 100
        currenciesTrader.SilverKey.excessCurrencyMinimumAmount = 20
        currenciesTrader.SilverKey.minimumOfferAmount = 30
        currenciesTrader.SilverKey.maximumOfferAmount = 200
        currenciesTrader.GoldKey.type = currenciesTraderCurrency
        currenciesTrader.GoldKey.missingCurrencyThreshold = 10
        currenciesTrader.GoldKey.missingCurrencyMinimumAmount = 4
        """;

    private readonly TestEconomy _economy = new();
    private readonly CurrenciesTraderProperties _properties = new(TestEconomy.ParseGroup(TraderData));
    private readonly XPLevel _level;

    public CurrenciesTraderTests() => _level = _economy.CreateLevel();

    public void Dispose() => _economy.Dispose();

    [Theory]
    [InlineData(0, 0)]
    [InlineData(7, 7)]
    [InlineData(15, 20)]
    [InlineData(25, 20)]
    [InlineData(57, 60)]
    [InlineData(99.6, 100)]
    [InlineData(999, 1000)]
    [InlineData(1250, 1200)]
    [InlineData(123456, 120000)]
    [InlineData(-123, -100)]
    public void Amounts_in_offers_are_round_numbers(decimal amount, long expected) =>
        Assert.Equal(expected, CurrenciesTrader.RoundCurrencyAmount(amount));

    [Fact]
    public void Trader_asks_for_excess_currencies_and_offers_missing_ones()
    {
        _economy.Earn(CurrencyType.GoldKey, 6);
        _economy.Earn(CurrencyType.SilverKey, 120);
        Assert.Empty(CollectOffers());

        // The player has 300 silver keys too many. The trader asks for half of their value, in silver keys alone or together with tokens.
        _economy.Earn(CurrencyType.SilverKey, 280);
        Assert.Equal(["{[SilverKey, 150]} -> {[GoldKey, 20]}", "{[SilverKey, 80],[Token, 750]} -> {[GoldKey, 50]}"], CollectOffers());

        // 6 gold keys are missing. The player has fewer silver keys than the smallest price.
        _economy.Balance.SpendCurrencies(Currencies.Parse("SilverKey,380,GoldKey,2"), CurrenciesSpentReason.UnitTest);
        Assert.Equal(["{[SilverKey, 30]} -> {[GoldKey, 3]}", "{[SilverKey, 30],[Token, 300]} -> {[GoldKey, 20]}"], CollectOffers());
    }

    [Fact]
    public void Trader_has_no_offer_until_his_land_is_unlocked()
    {
        var trader = Load(new StorageDictionary());
        _economy.Earn(CurrencyType.SilverKey, 400);
        _economy.Earn(CurrencyType.XP, 100);
        _level.EarnLevelUpReward(2, () => { });
        _economy.Time.Frames(2);
        Assert.Null(trader.CurrentOffer);
        trader.ShowOffer();
        var message = Assert.IsType<CharacterWithMessagePopupRequest>(_economy.Popups.TopPopupRequest);
        Assert.Equal(Localization.Key("returningRewards.unlockExpansion").Translate(), message.BodyText.Translate());

        trader.SetExpansionUnlocked();
        _economy.Time.Frames(2);
        Assert.NotNull(trader.CurrentOffer);
    }

    [Fact]
    public void Trader_returns_with_a_new_offer_some_time_after_the_last_one_was_accepted()
    {
        _economy.Earn(CurrencyType.GoldKey, 10);
        var trader = Load(new StorageDictionary());
        trader.SetExpansionUnlocked();
        Assert.Equal(CurrenciesTrader.UnlockStateType.LevelLocked, trader.UnlockState);
        _economy.Earn(CurrencyType.XP, 100);
        _level.EarnLevelUpReward(2, () => { });
        Assert.Equal(CurrenciesTrader.UnlockStateType.Unlocked, trader.UnlockState);

        // The player has nothing that the trader wants yet.
        _economy.Time.Frames(2);
        Assert.Null(trader.CurrentOffer);
        trader.ShowOffer();
        _economy.Popups.ClosePopup(Assert.IsType<CharacterWithMessagePopupRequest>(_economy.Popups.TopPopupRequest));

        _economy.Earn(CurrencyType.SilverKey, 400);
        _economy.Time.Pass(seconds: 1);
        _economy.Time.Frames();
        var offer = trader.CurrentOffer!;
        Assert.True(trader.RequiresAttention);
        offer.SetOfferViewed();
        Assert.False(trader.RequiresAttention);
        trader.ShowOffer();
        var request = Assert.IsType<CurrenciesTraderPopupRequest>(_economy.Popups.TopPopupRequest);

        _economy.Earn(CurrencyType.Token, 10_000);
        offer.Purchase(earnSource: null);
        offer.Purchase(earnSource: null);
        Assert.Equal(10 + offer.ToCurrencies.GetValue(CurrencyType.GoldKey), _economy.Balance.GetValue(CurrencyType.GoldKey));
        Assert.False(request.IsValid);
        Assert.Null(trader.CurrentOffer);

        _economy.Earn(CurrencyType.SilverKey, 400);
        _economy.Time.Pass(seconds: 49);
        Assert.Null(trader.CurrentOffer);
        _economy.Time.Pass(seconds: 1);
        Assert.NotNull(trader.CurrentOffer);
        Assert.Equal($"{trader.CurrentOffer}", $"{Load(trader.Serialize()).CurrentOffer}");

        offer = trader.CurrentOffer;
        request = new CurrenciesTraderPopupRequest(offer);
        Assert.True(request.IsValid);
        _economy.Time.Pass(seconds: 101);
        _economy.Time.Frames();
        Assert.Null(trader.CurrentOffer);
        Assert.False(request.IsValid);
        offer.Purchase(earnSource: null);
        Assert.False(offer.HasPurchasedOffer);
    }

    private IEnumerable<string> CollectOffers() => Load(new StorageDictionary()).CollectAvailableOffers(level: 1).Select(offer => $"{offer}");

    private CurrenciesTrader Load(StorageDictionary storage)
    {
        var flags = new FeatureFlagProperties(TestEconomy.GameData.GetPropertyDictionary("featureFlags"));
        return new CurrenciesTrader(storage, _properties, _economy.Popups, _economy.Balance, _level, new RoutineRunner("Game"), flags);
    }
}
