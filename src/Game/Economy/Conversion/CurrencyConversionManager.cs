using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>Manages the currency conversions on offer, and how running ones can be sped up today.</summary>
public sealed class CurrencyConversionManager : DailyManager
{
    private readonly XPLevel _level;
    private readonly CurrencyConversionsProperties _properties;
    private List<CurrencyConversionProperties> _availableConversions = [];
    private int _conversionsSpedUpWithVideosToday;

    public CurrencyConversionManager(
        StorageDictionary storage, XPLevel level, CurrencyConversionsProperties properties, RoutineRunner routineRunner)
        : base(storage, routineRunner, newDayRefreshTimeOffsetMinutes: 0)
    {
        _level = level;
        _properties = properties;
        if (Unlocked)
            AddDefaultConversions();
        else
            level.LevelUpEvent += OnLevelUp;
        TryLapseDay();
        StartLapseDayRoutine();
    }

    public event Action? CurrencyConversionsChangedEvent;

    public bool FeatureEnabled => _properties.Enabled;

    public bool Unlocked => _level.LastRewardedLevel >= _properties.UnlockLevel;

    /// <summary>The conversions of events come first. At the last level there are none to experience, which would be useless.</summary>
    public IReadOnlyList<CurrencyConversionProperties> AvailableConversions => _level.HasReachedMaxLevel
        ? [.. _availableConversions.Where(conversion => !conversion.ToCurrency.IsMatchingName(CurrencyType.XP))]
        : _availableConversions;

    public bool CanSpeedUpConversionWithVideo => HasVideosLeft && _properties.GoldSpeedUpType != GoldSpeedUpType.GoldOnly;

    public bool CanSpeedUpWithGold => _properties.GoldSpeedUpType switch
    {
        GoldSpeedUpType.Enabled or GoldSpeedUpType.GoldOnly => true,
        GoldSpeedUpType.Addition => !HasVideosLeft,
        _ => false,
    };

    private bool HasVideosLeft => _conversionsSpedUpWithVideosToday < _properties.MaximumAmountOfVideosPerDay;

    public void AddCurrencyConversions(IEnumerable<CurrencyConversionProperties> conversions)
    {
        _availableConversions = [.. _availableConversions.Concat(conversions).OrderBy(UsesDefaultCurrenciesOnly)];
        CurrencyConversionsChangedEvent?.Invoke();
    }

    public void RemoveCurrencyConversions(IEnumerable<CurrencyConversionProperties> conversions)
    {
        foreach (var conversion in conversions)
            _availableConversions.Remove(conversion);
        CurrencyConversionsChangedEvent?.Invoke();
    }

    public void ConversionSpedUpWithVideo() => _conversionsSpedUpWithVideosToday++;

    protected override void OnDayLapsed(TimeSpan elapsed) => _conversionsSpedUpWithVideosToday = 0;

    private static bool UsesDefaultCurrenciesOnly(CurrencyConversionProperties conversion) =>
        Balance.IsDefaultCurrency(conversion.FromCurrency.ToCurrencyType())
        && Balance.IsDefaultCurrency(conversion.ToCurrency.ToCurrencyType());

    private void AddDefaultConversions()
    {
        if (FeatureEnabled)
            AddCurrencyConversions(_properties.AllCurrencyConversionProperties);
    }

    private void OnLevelUp(int level)
    {
        if (!Unlocked)
            return;
        _level.LevelUpEvent -= OnLevelUp;
        AddDefaultConversions();
    }
}
