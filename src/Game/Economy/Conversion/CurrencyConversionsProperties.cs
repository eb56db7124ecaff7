using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

[BalancePropertyClass("currencyConversions", IsBaseKey = true)]
public sealed class CurrencyConversionsProperties(IPropertyDictionary group, IReadOnlyList<CurrencyConversionProperties> conversions)
    : IPropertyGroup<CurrencyConversionsProperties>
{
    [BalanceProperty("enabled")]
    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    [BalanceProperty("unlockLevel")]
    public int UnlockLevel { get; } = group.GetProperty<int>("unlockLevel");

    [BalanceProperty("goldSpeedUp")]
    public GoldSpeedUpType GoldSpeedUpType { get; } = group.GetProperty<GoldSpeedUpType>("goldSpeedUp");

    [BalanceProperty("maximumAmountOfVideosPerDay")]
    public int MaximumAmountOfVideosPerDay { get; } = group.GetProperty<int>("maximumAmountOfVideosPerDay");

    /// <summary>The conversions that are always on offer. Events add their own.</summary>
    public IReadOnlyList<CurrencyConversionProperties> AllCurrencyConversionProperties => conversions;

    public static CurrencyConversionsProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("currencyConversions"), CurrencyConversionProperties.CreateAll(root));
}
