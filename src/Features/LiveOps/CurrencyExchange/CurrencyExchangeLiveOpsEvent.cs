using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>An event in which the player can exchange one currency for another, but not back.</summary>
public sealed class CurrencyExchangeLiveOpsEvent : LiveOpsEvent, IServerEvent
{
    private const string FromCurrencyKey = "FromCurrency";
    private const string ToCurrencyKey = "ToCurrency";
    private const string ExchangeRateKey = "ExchangeRate";

    public CurrencyExchangeLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
        FromCurrency = storage.GetEnum(FromCurrencyKey, CurrencyType.GoldKey);
        ToCurrency = storage.GetEnum(ToCurrencyKey, CurrencyType.DiamondKey);
        ExchangeRate = storage.Get(ExchangeRateKey, 1m);
    }

    private CurrencyExchangeLiveOpsEvent(
        LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, CurrencyType from, CurrencyType to, decimal exchangeRate)
        : base(settings, dependencies)
    {
        FromCurrency = from;
        ToCurrency = to;
        ExchangeRate = exchangeRate;
    }

    public static LiveOpsEventType Type => LiveOpsEventType.CurrencyExchange;

    public static string ServerName => "CurrencyExchangeEvent";

    public CurrencyType FromCurrency { get; }

    public CurrencyType ToCurrency { get; }

    /// <summary>The amount of <see cref="ToCurrency"/> for one <see cref="FromCurrency"/>: at 0.1, the player pays ten for one.</summary>
    public decimal ExchangeRate { get; }

    public override bool IsValid => ExchangeRate > 0;

    /// <summary>The player's balance of <see cref="FromCurrency"/>.</summary>
    public long MaxFromCurrencyAmount => Dependencies.Balance.GetValue(FromCurrency);

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetEnum("from_currency", out CurrencyType from)
        && json.TryGetEnum("to_currency", out CurrencyType to)
        && json.TryGetValue("exchange_rate", out decimal rate)
            ? new CurrencyExchangeLiveOpsEvent(settings, dependencies, from, to, rate)
            : null;

    /// <summary>
    /// Gets the amount that the player pays if they offer a share of their balance, from 0 to 1. Amounts too small to buy anything aren't
    /// taken.
    /// </summary>
    public long GetFromAmount(decimal percent) => GetPrice(GetToAmount(Currency.Multiply(MaxFromCurrencyAmount, percent)));

    public long GetToAmount(long fromAmount) => Currency.Multiply(fromAmount, ExchangeRate, RoundingMethod.Floor);

    /// <summary>Gets the smallest amount of <see cref="FromCurrency"/> that buys this amount of <see cref="ToCurrency"/>.</summary>
    public long GetPrice(long toAmount) => QVBUtilities.Round(toAmount / ExchangeRate, RoundingMethod.Ceiling).ToLongSafe();

    /// <summary>Exchanges a share of the player's balance, from 0 to 1. Returns false if the share is too small to buy anything.</summary>
    public bool TradeCurrencies(decimal percent)
    {
        var from = new Currency(FromCurrency, GetFromAmount(percent));
        if (from.Value < 1 || !Dependencies.Balance.CanAfford(from))
            return false;
        Dependencies.Balance.SpendCurrencies(from, CurrenciesSpentReason.CurrencyExchangeEvent);
        Dependencies.Balance.EarnCurrencies(new Currency(ToCurrency, GetToAmount(from.Value)), CurrenciesEarnedReason.CurrencyExchangeEvent);
        return true;
    }

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other)
        && other is CurrencyExchangeLiveOpsEvent exchange
        && (exchange.FromCurrency, exchange.ToCurrency, exchange.ExchangeRate) == (FromCurrency, ToCurrency, ExchangeRate);

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetEnum(FromCurrencyKey, FromCurrency);
        storage.SetEnum(ToCurrencyKey, ToCurrency);
        storage.Set(ExchangeRateKey, ExchangeRate);
        return storage;
    }

    protected override AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new CurrencyExchangeAnnouncementPopupRequest(loadedAsset, closeCallback, this) { EndTime = EndDateTime };
}
