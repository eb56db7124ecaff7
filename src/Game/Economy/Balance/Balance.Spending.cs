namespace Harborside.Game.Economy;

/// <summary>Takes the price of what the player buys, or offers to buy what is missing.</summary>
public sealed partial class Balance
{
    /// <summary>The currencies that are for sale if the player has too little.</summary>
    public static readonly IReadOnlyList<CurrencyType> MoreCashGoldPopupCurrencies = [CurrencyType.Gold, CurrencyType.Cash];

    public event Action<Currencies>? CurrenciesSpentEvent;

    /// <summary>Whether the player can buy a missing amount.</summary>
    public static bool CanPurchaseMissingCurrencies(Currency currency) => MoreCashGoldPopupCurrencies.Contains(currency.ToCurrencyType());

    public static bool CanPurchaseMissingCurrencies(Currencies currencies) => currencies.All(CanPurchaseMissingCurrencies);

    /// <inheritdoc cref="SpendCurrencies(Currencies, CurrenciesSpentReason)"/>
    public PurchaseResult SpendCurrencies(Currency cost, CurrenciesSpentReason reason) => SpendCurrencies(new Currencies(cost), reason);

    /// <summary>
    /// Pays a price if the player has enough. Otherwise nothing is taken, because without a callback the caller wouldn't learn about a
    /// later payment.
    /// </summary>
    public PurchaseResult SpendCurrencies(Currencies cost, CurrenciesSpentReason reason) =>
        CanAfford(cost) ? SpendCurrencies(cost, reason, static _ => { }, static () => true) : PurchaseResult.Refused;

    /// <inheritdoc cref="SpendCurrencies(Currencies, CurrenciesSpentReason, Action{bool}, Func{bool}, long)"/>
    public PurchaseResult SpendCurrencies(
        Currency cost, CurrenciesSpentReason reason, Action<bool> callback, Func<bool> isForSale, long maxGoldCost = 0) =>
        SpendCurrencies(new Currencies(cost), reason, callback, isForSale, maxGoldCost);

    /// <summary>
    /// Pays a price. If only cash or gold is missing, a popup offers to buy it, and the callback is called later. In every other case it is
    /// called before this method returns.
    /// </summary>
    /// <param name="callback">Receives whether the price was paid. Must deliver what was bought at once, so that nothing can happen between
    /// payment and delivery.</param>
    /// <param name="isForSale">Called just before the payment. Returns whether the item is still available at this price, because the
    /// player may have bought currency or hired a crane since clicking the button.</param>
    /// <param name="maxGoldCost">The gold price of the whole cash amount. Missing cash costs its share of that.</param>
    public PurchaseResult SpendCurrencies(
        Currencies cost, CurrenciesSpentReason reason, Action<bool> callback, Func<bool> isForSale, long maxGoldCost = 0) =>
        SpendMultipleCurrencies([(cost, reason)], callback, isForSale, maxGoldCost);

    /// <summary>Pays several prices at once, each with its own reason.</summary>
    /// <inheritdoc cref="SpendCurrencies(Currencies, CurrenciesSpentReason, Action{bool}, Func{bool}, long)"/>
    public PurchaseResult SpendMultipleCurrencies(
        IReadOnlyList<(Currencies Cost, CurrenciesSpentReason Reason)> costs, Action<bool> callback, Func<bool> isForSale, long maxGoldCost = 0)
    {
        var sum = new Currencies(costs.SelectMany(part => part.Cost));
        var result = TrySpendCurrencies(sum, callback, isForSale, maxGoldCost);
        if (result is PurchaseResult.Paid)
        {
            foreach (var (cost, reason) in costs)
                gameStats.CurrenciesSpent(cost, reason);
        }
        return result;
    }

    /// <summary>Pays a price that isn't counted in the statistics.</summary>
    /// <inheritdoc cref="SpendCurrencies(Currencies, CurrenciesSpentReason, Action{bool}, Func{bool}, long)"/>
    public PurchaseResult TrySpendCurrencies(Currencies cost, Action<bool> callback, Func<bool> isForSale, long maxGoldCost)
    {
        if (!isForSale())
        {
            callback(false);
            return PurchaseResult.Refused;
        }
        foreach (var currency in cost)
        {
            if (IsAcceptable(currency))
                continue;
            Log.Error($"Cannot spend currencies, because it contains an invalid currency: {currency}");
            callback(false);
            return PurchaseResult.Refused;
        }
        if (MissingCurrencies(cost) is { IsEmpty: false } missing)
        {
            if (CanPurchaseMissingCurrencies(missing))
            {
                popupManager.RequestInActiveSequence(new MoreCashGoldPopupRequest(cost, maxGoldCost, callback, isForSale));
                return PurchaseResult.Postponed;
            }
            Log.Error($"Cannot purchase missing currencies: '{missing}'.");
            callback(false);
            return PurchaseResult.Refused;
        }
        var old = _balance;
        _balance = old - cost;
        _spent += cost;

        // The price has been taken, so the buyer must receive the goods even if a listener fails.
        Application.Guard(() => CurrenciesSpentEvent?.Invoke(cost));
        Application.Guard(() => BalanceChangedEvent?.Invoke(old, _balance, FlyingCurrenciesData.Default));
        callback(true);
        return PurchaseResult.Paid;
    }
}
