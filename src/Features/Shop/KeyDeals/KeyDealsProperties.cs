using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data of the key deals.</summary>
[BalancePropertyClass("keyDeals", IsBaseKey = true)]
public sealed class KeyDealsProperties(IPropertyDictionary group) : IPropertyGroup<KeyDealsProperties>
{
    /// <summary>The price for getting new deals before the time is over.</summary>
    [BalanceProperty("refreshCost")]
    public Currency RefreshCost { get; } = group.GetProperty<Currency>("refreshCost");

    [BalanceProperty("refreshTimeSeconds")]
    public int RefreshTimeSeconds { get; } = group.GetProperty<int>("refreshTimeSeconds");

    /// <summary>How many levels above the player's level common buildings may be unlocked.</summary>
    [BalanceProperty("maxLevelsHigherCashBuilding")]
    public int MaxLevelsHigherCashBuilding { get; } = group.GetProperty<int>("maxLevelsHigherCashBuilding");

    /// <summary>How many levels above the player's level all other buildings may be unlocked.</summary>
    [BalanceProperty("maxLevelsHigherGoldBuilding")]
    public int MaxLevelsHigherGoldBuilding { get; } = group.GetProperty<int>("maxLevelsHigherGoldBuilding");

    [BalanceProperty("amount")]
    public int Amount { get; } = group.GetProperty<int>("amount");

    [BalanceProperty("priceModifierRange")]
    public Range<decimal> PriceModifierRange { get; } = group.GetProperty<Range<decimal>>("priceModifierRange");

    public static KeyDealsProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root.GetPropertyDictionary("keyDeals"));
}
