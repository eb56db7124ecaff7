using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A running currency conversion. Its building has already paid for it, and delivers the result.</summary>
public interface ICurrencyConversionUpspeedableProcess : IUpspeedableProcess
{
    Currencies FromCurrencies { get; }

    Currencies ToCurrencies { get; }
}

/// <inheritdoc cref="ICurrencyConversionUpspeedableProcess"/>
public sealed class CurrencyConversionProcess : UpspeedableProcess, ICurrencyConversionUpspeedableProcess
{
    private const string FromCurrenciesKey = "FromCurrencies";
    private const string ToCurrenciesKey = "ToCurrencies";

    private readonly CurrencyConversionManager _manager;

    public CurrencyConversionProcess(
        Timing timing, double duration, SpeedupTerms terms, CurrencyConversionManager manager, Currencies fromCurrencies,
        Currencies toCurrencies)
        : base(timing, duration, terms)
    {
        _manager = manager;
        FromCurrencies = fromCurrencies;
        ToCurrencies = toCurrencies;
    }

    public CurrencyConversionProcess(StorageDictionary storage, Timing timing, SpeedupTerms terms, CurrencyConversionManager manager)
        : base(storage, timing, terms)
    {
        _manager = manager;
        FromCurrencies = storage.GetCurrencies(FromCurrenciesKey);
        ToCurrencies = storage.GetCurrencies(ToCurrenciesKey);
    }

    public Currencies FromCurrencies { get; }

    public Currencies ToCurrencies { get; }

    /// <summary>False if speeding up the conversion would cost at least as much gold as it brings.</summary>
    public override bool CanSpeedUpWithCurrency => _manager.CanSpeedUpWithGold
        && (!ToCurrencies.Contains(CurrencyType.Gold) || ToCurrencies.GetValue(CurrencyType.Gold) > UpspeedCost.Value);

    public override bool CanSpeedupWithVideo => _manager.CanSpeedUpConversionWithVideo && !ToCurrencies.Contains(CurrencyType.Gold);

    public override bool CanHalfTimeWithVideo => false;

    protected override void OnSpeedup(SpeedupType type)
    {
        if (type == SpeedupType.Video)
            _manager.ConversionSpedUpWithVideo();
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(FromCurrenciesKey, FromCurrencies);
        storage.Set(ToCurrenciesKey, ToCurrencies);
    }
}
