using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>How it turns one currency into another instead of earning.</summary>
public sealed partial class CommercialBuilding
{
    private const int ConversionCollectSteps = 10;

    private static readonly SpeedupReasons ConversionSpeedup = new(
        CurrenciesSpentReason.Speedup_CurrencyConversion, VideoSource.Speedup_CurrencyConversion, VideoSource.HalfTime_CurrencyConversion);

    private Routine? _conversionRoutine;

    public event Action<bool>? CurrencyConversionStateChangedEvent;

    public CurrencyConversionProcess? CurrencyConversionProcess { get; private set; }

    public bool IsConverting => CurrencyConversionProcess != null;

    /// <summary>Whether it is one of those that convert, now or later.</summary>
    public bool IsConverter => State is BuildingState.Normal && _properties.CurrencyConversionMultiplier > 0;

    /// <summary>Whether it could begin at once.</summary>
    public bool CanConvert => IsConverter && !IsConverting && !IsUpgrading && HasRoad;

    private bool IsConvertingToTickets => CurrencyConversionProcess?.ToCurrencies.Contains(CurrencyType.Ticket) == true;

    private bool HasTicketsReady => ProfitCollectBehaviour?.Profit.Contains(CurrencyType.Ticket) == true;

    private SpeedupTerms ConversionTerms => CreateTerms(
        Dependencies.GoldCostBucketsProperties.BuildingCurrencyConversionBuckets, ConversionSpeedup);

    public Currency ApplyMultiplierToCurrencyConversion(Currency toCurrency) => toCurrency * _properties.CurrencyConversionMultiplier;

    public void StartCurrencyConversion(CurrencyConversionProperties conversion) => Dependencies.Balance.SpendCurrencies(
        conversion.FromCurrency, CurrenciesSpentReason.CurrencyConversion, isPaid =>
        {
            if (isPaid)
                Convert(conversion);
        }, isForSale: () => CanConvert);

    /// <summary>
    /// The time of the presents event is over. Tickets that were ready by then are the player's, whether he has fetched them or not; what
    /// was still being converted is lost.
    /// </summary>
    /// <param name="secondsAgo">How long it has been over: the game may have been closed.</param>
    public void SettleTickets(double secondsAgo)
    {
        if (IsConvertingToTickets && CurrencyConversionProcess is { } conversion)
        {
            if (conversion.TimeLeft > -secondsAgo)
            {
                conversion.Cancel();
                return;
            }
            _conversionRoutine?.Stop();
            FinishConversion(conversion);
        }
        if (HasTicketsReady)
            CollectAll();
    }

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
        FinishConversion(conversion);
    }

    private void FinishConversion(CurrencyConversionProcess conversion)
    {
        if (!conversion.Cancelled)
        {
            ProfitCollectBehaviour = new MultiTapProfitCollectBehaviour(
                conversion.ToCurrencies, CurrenciesEarnedReason.CurrencyConversion, ConversionCollectSteps);
        }
        CurrencyConversionProcess = null;
        FireStatsChangedEvent(BuildingProperty.TimeUntilProfit);
        CurrencyConversionStateChangedEvent?.Invoke(false);
        GoOnEarning();
    }

    /// <summary>When the event is gone its tickets are worth nothing, not even those that are still being made.</summary>
    private void OnPresentsEventStateChanged(GameplayEventState state)
    {
        if (state is not (GameplayEventState.None or GameplayEventState.Ended))
            return;
        if (IsConvertingToTickets)
        {
            CurrencyConversionProcess!.Cancel();
            return;
        }
        if (!HasTicketsReady)
            return;
        ProfitCollectBehaviour = null;
        FinishWaitingForCollection();
    }
}
