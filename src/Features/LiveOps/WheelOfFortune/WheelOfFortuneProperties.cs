using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Game data of the fortune wheel: prices, waiting times and rewards.</summary>
[BalancePropertyClass("wheelOfFortune", IsBaseKey = true)]
public sealed class WheelOfFortuneProperties(
    IPropertyDictionary group, IReadOnlyList<WheelOfFortuneStreakProperties> streaks,
    IReadOnlyList<WheelOfFortuneStreakProperties> presentEventStreaks)
    : IPropertyGroup<WheelOfFortuneProperties>
{
    private readonly Dictionary<string, WheelOfFortuneCurrencyProperties> _currencies =
        group.GetAllNestedPropertyDictionariesWithType("wheelOfFortuneCurrency", node => new WheelOfFortuneCurrencyProperties(node))
            .ToDictionary(currency => currency.Currency);

    [BalanceProperty("normalPrice")]
    public Currency NormalPrice { get; } = group.GetProperty<Currency>("normalPrice");

    [BalanceProperty("premiumPrice")]
    public Currency PremiumPrice { get; } = group.GetProperty<Currency>("premiumPrice");

    /// <summary>Whether the wheel has other rewards while the presents event runs.</summary>
    [BalanceProperty("presentsEnabled")]
    public bool PresentsEnabled { get; } = group.GetProperty<bool>("presentsEnabled");

    [BalanceProperty("useExponentialFunction")]
    public bool UseExponential { get; } = group.GetProperty<bool>("useExponentialFunction");

    [BalanceProperty("useLogarithmicFunction")]
    public bool UseLogarithmic { get; } = group.GetProperty<bool>("useLogarithmicFunction");

    [BalanceProperty("doubleRewardCooldownSeconds")]
    public double DoubleRewardCooldownSeconds { get; } = group.GetProperty<double>("doubleRewardCooldownSeconds");

    [BalanceProperty("doubleRewardMultiplier")]
    public decimal DoubleRewardMultiplier { get; } = group.GetProperty<decimal>("doubleRewardMultiplier");

    [BalanceProperty("extraSpinCooldownSeconds")]
    public double ExtraSpinCooldownSeconds { get; } = group.GetProperty<double>("extraSpinCooldownSeconds");

    [BalanceProperty("freeSpinCooldownSeconds")]
    public double FreeSpinCooldownSeconds { get; } = group.GetProperty<double>("freeSpinCooldownSeconds");

    public IReadOnlyList<WheelOfFortuneStreakProperties> Streaks => streaks;

    public IReadOnlyList<WheelOfFortuneStreakProperties> PresentEventStreaks => presentEventStreaks;

    public static WheelOfFortuneProperties Create(IPropertyDictionaryRoot root, Properties properties)
    {
        return new WheelOfFortuneProperties(
            root.GetPropertyDictionary("wheelOfFortune"), GetStreaks("wheelOfFortuneStreak"), GetStreaks("wheelOfFortunePresentEventStreak"));

        // A server can empty a wheel, but players pay for a spin, so it isn't used then.
        IReadOnlyList<WheelOfFortuneStreakProperties> GetStreaks(string type) =>
        [
            .. root.GetPropertyDictionariesWithType(type, node => new WheelOfFortuneStreakProperties(node, properties.MultiplierProperties))
                .Where(streak => streak.Rewards.Count > 0),
        ];
    }

    public WheelOfFortuneCurrencyProperties? GetCurrencyData(string currency) => _currencies.GetValueOrDefault(currency);
}

/// <summary>How the rewards in one currency grow with the player's level.</summary>
[BalancePropertyClass("wheelOfFortuneCurrency")]
public sealed class WheelOfFortuneCurrencyProperties(IPropertyDictionary group)
{
    public string Currency { get; } = group.BaseKey;

    /// <summary>Factor for the growth; 0 for no growth.</summary>
    [BalanceProperty("scale", RequiredKey = false)]
    public decimal ScaleMultiplier { get; } = group.GetOptionalProperty("scale", 0m);

    /// <summary>The largest amount; 0 for no limit.</summary>
    [BalanceProperty("cap", RequiredKey = false)]
    public long Cap { get; } = group.GetOptionalProperty("cap", 0L);

    [BalanceProperty("offset", RequiredKey = false)]
    public long Offset { get; } = group.GetOptionalProperty("offset", 0L);

    /// <summary>The speed of exponential growth.</summary>
    [BalanceProperty("power", RequiredKey = false)]
    public decimal Power { get; } = group.GetOptionalProperty("power", 0m);
}

/// <summary>The rewards for all segments of the wheel. One that is listed twice is twice as likely.</summary>
[BalancePropertyClass("wheelOfFortuneStreak")]
[BalancePropertyClass("wheelOfFortunePresentEventStreak")]
public sealed class WheelOfFortuneStreakProperties(IPropertyDictionary group, MultiplierProperties multipliers)
{
    [BalanceProperty("rewards")]
    public IReadOnlyList<Currency> Rewards { get; } =
    [
        .. group.GetPropertyList<Currency>("rewards").Select(reward => multipliers.MultiplyProperty(reward, CurrencyType.XP, MultiplierType.XP)),
    ];
}
