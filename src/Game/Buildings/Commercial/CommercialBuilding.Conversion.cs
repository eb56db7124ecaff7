using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>How the building converts one currency into another instead of earning.</summary>
public sealed partial class CommercialBuilding
{
    private const int ConversionCollectSteps = 10;

    private static readonly SpeedupReasons ConversionSpeedup = new(
        CurrenciesSpentReason.Speedup_CurrencyConversion, VideoSource.Speedup_CurrencyConversion, VideoSource.HalfTime_CurrencyConversion);

    private Routine? _conversionRoutine;

    public event Action<bool>? CurrencyConversionStateChangedEvent;

    public CurrencyConversionProcess? CurrencyConversionProcess { get; private set; }

    public bool IsConverting => CurrencyConversionProcess != null;

    /// <summary>Whether a conversion can start right now.</summary>
    public bool CanConvert =>
        State is BuildingState.Normal && _properties.CurrencyConversionMultiplier > 0 && !IsConverting && !IsUpgrading && HasRoad;

    private bool IsConvertingToTickets => CurrencyConversionProcess?.ToCurrencies.Contains(CurrencyType.Ticket) == true;

    private SpeedupTerms ConversionTerms => CreateTerms(
        Dependencies.GoldCostBucketsProperties.BuildingCurrencyConversionBuckets, ConversionSpeedup);

    public Currency ApplyMultiplierToCurrencyConversion(Currency toCurrency) => toCurrency * _properties.CurrencyConversionMultiplier;

    public void StartCurrencyConversion(CurrencyConversionProperties conversion) => Dependencies.Balance.SpendCurrencies(
        conversion.FromCurrency, CurrenciesSpentReason.CurrencyConversion, isPaid =>
        {
            if (isPaid)
                Convert(conversion);
        }, isForSale: () => CanConvert);

    private void Convert(CurrencyConversionProperties conversion)
    {
        StopEarning();
        CollectAll();
        _profitProcess = null;
        CurrencyConversionProcess = new CurrencyConversionProcess(
            Dependencies.Timing, conversion.Duration, ConversionTerms, Dependencies.CurrencyConversionManager,
            new Currencies(conversion.FromCurrency), new Currencies(ApplyMultiplierToCurrencyConversion(conversion.ToCurrency)));
        FireStatsChangedEvent(BuildingProperty.TimeUntilProfit);
        CurrencyConversionStateChangedEvent?.Invoke(true);
        StartEarning();
    }

    private IEnumerator WaitForConversion(CurrencyConversionProcess conversion)
    {
        PauseOrResume(conversion);
        yield return conversion;
        if (!conversion.Cancelled)
        {
            ProfitCollectBehaviour = new MultiTapProfitCollectBehaviour(
                conversion.ToCurrencies, CurrenciesEarnedReason.CurrencyConversion, ConversionCollectSteps);
        }
        CurrencyConversionProcess = null;
        FireStatsChangedEvent(BuildingProperty.TimeUntilProfit);
        CurrencyConversionStateChangedEvent?.Invoke(false);
        ContinueEarning();
    }

    /// <summary>Removes tickets when the event is over, because they have no use any more, and cancels their conversion.</summary>
    private void OnPresentsEventStateChanged(GameplayEventState state)
    {
        if (state is GameplayEventState.Enabled or GameplayEventState.LoadingAssets)
            return;
        if (IsConvertingToTickets)
        {
            CurrencyConversionProcess!.Cancel();
            return;
        }
        if (ProfitCollectBehaviour?.Profit.Contains(CurrencyType.Ticket) != true)
            return;
        ProfitCollectBehaviour = null;
        FinishWaitingForCollection();
    }
}
