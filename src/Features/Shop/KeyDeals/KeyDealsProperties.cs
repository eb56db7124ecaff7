using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>How many buildings are offered for keys, for how long, and at which price.</summary>
[BalancePropertyClass("keyDeals", IsBaseKey = true)]
[BalanceCurrencyProperties("refreshCost", Minimum = 1)]
[BalanceMinimumProperties(1, "refreshTimeSeconds", "amount")]
public sealed class KeyDealsProperties(IPropertyDictionary group) : IPropertyGroup<KeyDealsProperties>
{
    /// <summary>For those who don't want to wait for new ones.</summary>
    public Currency RefreshCost { get; } = group.GetProperty<Currency>("refreshCost");

    public int RefreshTimeSeconds { get; } = group.GetProperty<int>("refreshTimeSeconds");

    /// <summary>How many levels ahead of the player common buildings may be.</summary>
    public int MaxLevelsHigherCashBuilding { get; } = group.GetProperty<int>("maxLevelsHigherCashBuilding");

    /// <summary>The same for all others.</summary>
    public int MaxLevelsHigherGoldBuilding { get; } = group.GetProperty<int>("maxLevelsHigherGoldBuilding");

    public int Amount { get; } = group.GetProperty<int>("amount");

    public Range<decimal> PriceModifierRange { get; } = group.GetProperty<Range<decimal>>("priceModifierRange");

    public static KeyDealsProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root.GetPropertyDictionary("keyDeals"));
}
