using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Economy;

public sealed class BalanceTests : IDisposable
{
    private readonly TestEconomy _economy = new();
    private readonly List<string> _events = [];

    public BalanceTests()
    {
        Balance.BalanceChangedEvent += (old, balance, _) => _events.Add($"changed {balance - old}");
        Balance.CurrenciesEarnedEvent += (currencies, _) => _events.Add($"earned {currencies}");
        Balance.CurrenciesSpentEvent += currencies => _events.Add($"spent {currencies}");
    }

    private Balance Balance => _economy.Balance;

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Experience_beyond_the_highest_level_is_lost()
    {
        _economy.Earn(CurrencyType.XP, 390);
        _economy.Earn(CurrencyType.XP, 50);
        _economy.Earn(CurrencyType.XP, 50);
        Assert.Equal(400, Balance.GetValue(CurrencyType.XP));
        Assert.Equal(["changed {[XP, 390]}", "earned {[XP, 390]}", "changed {[XP, 10]}", "earned {[XP, 50]}", "earned {[XP, 50]}"], _events);
    }

    [Fact]
    public void Only_positive_amounts_of_registered_currencies_are_added()
    {
        Balance.EarnCurrencies(Currencies.Parse("Cash,5,Present,3,Gold,-1"), CurrenciesEarnedReason.UnitTest);
        Assert.Equal(["changed {[Cash, 5]}", "earned {[Cash, 5],[Present, 3],[Gold, -1]}"], _events);
        Balance.EarnCurrencies(Currency.Invalid, CurrenciesEarnedReason.UnitTest);
        Assert.Equal(
            [
                "Earned an invalid currency from UnitTest. It will be removed: Gold:-1",
                "Earned an invalid currency from UnitTest. It will be removed: Present:3",
                "Earned an invalid currency (Invalid:0) from UnitTest.",
            ],
            _economy.Log.Take());
    }

    [Fact]
    public void Currency_of_an_event_is_saved_and_disappears_when_the_event_deregisters_it()
    {
        Balance.RegisterCurrency(CurrencyType.Present);
        _economy.Earn(CurrencyType.Present, 3);
        var reloaded = new Balance(Balance.Serialize(), _economy.Levels, _economy.Popups, _economy.Stats);
        Assert.Equal(3, reloaded.GetValue(CurrencyType.Present));
        Assert.True(reloaded.IsCurrencyRegistered("Present"));

        reloaded.DeregisterCurrency(CurrencyType.Present);
        Assert.Equal(0, reloaded.GetValue(CurrencyType.Present));
        reloaded.DeregisterCurrency(CurrencyType.Gold);
        Assert.Equal(["Cannot deregister a default currency type: Gold"], _economy.Log.Take());
    }

    [Fact]
    public void Several_prices_are_paid_together()
    {
        _economy.Earn(CurrencyType.Cash, 100);
        _economy.Earn(CurrencyType.Gold, 5);
        _events.Clear();
        Balance.SpendMultipleCurrencies(
            [
                (new Currencies("Cash", 100), CurrenciesSpentReason.CashBuilding),
                (new Currencies("Gold", 2), CurrenciesSpentReason.CraneHire),
            ],
            success => _events.Add($"paid {success}"), static () => true);
        Assert.Equal(["spent {[Cash, 100],[Gold, 2]}", "changed {[Cash, -100],[Gold, -2]}", "paid True"], _events);
        Assert.Equal(2, Balance.GetTotalSpent(CurrencyType.Gold));
    }

    [Fact]
    public void Player_without_enough_cash_can_pay_in_gold()
    {
        var answers = new List<bool>();
        _economy.Earn(CurrencyType.Cash, 100);
        Balance.SpendCurrencies(Currency.CashCurrency(150), CurrenciesSpentReason.CashBuilding, answers.Add, static () => true, maxGoldCost: 7);
        var request = Assert.IsType<MoreCashGoldPopupRequest>(_economy.Popups.TopPopupRequest);
        Assert.Equal((new Currencies("Cash", 150), 7), (request.PurchasePrice, request.MaxGoldPrice));
        Assert.Empty(answers);
        _economy.Earn(CurrencyType.Gold, 7);
        request.Pay(_economy.Popups, Balance, new Currencies("Gold", 7));
        Assert.Equal([true], answers);

        // The purchase is complete, so another payment has no effect.
        _economy.Earn(CurrencyType.Gold, 7);
        request.Pay(_economy.Popups, Balance, new Currencies("Gold", 7));
        Assert.Equal((1, 7), (answers.Count, Balance.GetValue(CurrencyType.Gold)));
    }

    [Fact]
    public void Purchase_is_cancelled_if_the_item_is_gone_before_the_player_has_enough_cash()
    {
        var (answers, isThere) = (new List<bool>(), true);
        Balance.SpendCurrencies(Currency.CashCurrency(150), CurrenciesSpentReason.Expansion, answers.Add, () => isThere);
        var request = Assert.IsType<MoreCashGoldPopupRequest>(_economy.Popups.TopPopupRequest);
        _economy.Earn(CurrencyType.Cash, 200);
        isThere = false;
        Assert.False(request.IsValid);
        request.Pay(_economy.Popups, Balance, request.PurchasePrice);
        Assert.Equal([false], answers);
        Assert.Equal(200, Balance.GetValue(CurrencyType.Cash));
    }

    [Fact]
    public void Buyer_gets_what_was_paid_for_even_if_a_listener_fails()
    {
        _economy.Earn(CurrencyType.Cash, 100);
        _events.Clear();
        Balance.CurrenciesSpentEvent += static _ => throw new InvalidOperationException("No sound");
        Balance.SpendCurrencies(
            Currency.CashCurrency(100), CurrenciesSpentReason.Expansion, success => _events.Add($"paid {success}"), static () => true);
        Assert.Equal(["spent {[Cash, 100]}", "changed {[Cash, -100]}", "paid True"], _events);
        Assert.Contains("No sound", Assert.Single(_economy.Log.Take()));
    }

    [Fact]
    public void Player_is_paid_even_if_a_listener_fails()
    {
        Balance.BalanceChangedEvent += static (_, _, _) => throw new InvalidOperationException("No sound");
        _economy.Earn(CurrencyType.Cash, 100);
        Assert.Equal(["changed {[Cash, 100]}", "earned {[Cash, 100]}"], _events);
        Assert.Contains("No sound", Assert.Single(_economy.Log.Take()));
    }

    [Fact]
    public void Purchase_fails_if_a_currency_is_unknown_or_missing_and_not_for_sale()
    {
        var answers = new List<bool>();
        Balance.SpendCurrencies(Currencies.Parse("Gold,5,SilverKey,2"), CurrenciesSpentReason.KeyDeals, answers.Add, static () => true);
        Assert.Equal([false], answers);
        Balance.SpendCurrencies(Currencies.Parse("Gold,0,Present,0"), CurrenciesSpentReason.KeyDeals, answers.Add, static () => true);
        Assert.Equal([false, false], answers);
        Assert.False(_economy.Popups.IsShowingPopup);
        Assert.Equal(
            [
                "Cannot purchase missing currencies: '{[Gold, 5],[SilverKey, 2]}'.",
                "Cannot spend currencies, because it contains an invalid currency: Present:0",
            ],
            _economy.Log.Take());
    }
}
