using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

[BalancePropertyClass("currencyConversions", IsBaseKey = true)]
public sealed class CurrencyConversionsProperties(IPropertyDictionary group, IReadOnlyList<CurrencyConversionProperties> conversions)
    : IPropertyGroup<CurrencyConversionsProperties>
{
    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    public int UnlockLevel { get; } = group.GetProperty<int>("unlockLevel");

    public GoldSpeedUpType GoldSpeedUpType { get; } = group.GetProperty<GoldSpeedUpType>("goldSpeedUp");

    public int MaximumAmountOfVideosPerDay { get; } = group.GetProperty<int>("maximumAmountOfVideosPerDay");

    /// <summary>The conversions that are always on offer. Events add their own.</summary>
    public IReadOnlyList<CurrencyConversionProperties> AllCurrencyConversionProperties => conversions;

    public static CurrencyConversionsProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("currencyConversions"), CurrencyConversionProperties.CreateAll(root));
}
