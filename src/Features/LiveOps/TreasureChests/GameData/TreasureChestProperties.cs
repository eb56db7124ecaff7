using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Game data of a type of chest: its price, its budget of keys and its possible content.</summary>
[BalancePropertyClass("treasureChest")]
public sealed class TreasureChestProperties
{
    private readonly Dictionary<string, TreasureChestBuildingItemProperties> _buildings;
    private readonly Dictionary<string, TreasureChestCurrencyItemProperties> _currencies;
    private readonly Dictionary<string, TreasureChestChanceItemProperties> _chances;
    private readonly List<TreasureChestCurrencyItemProperties> _fallbacks;
    private readonly Currencies _guaranteed;

    public TreasureChestProperties(IPropertyDictionary group)
    {
        TreasureChestType = PropertiesParser.Parse<TreasureChestType>(group.BaseKey);
        Cost = group.GetProperty<Currency>("cost");
        Value = group.GetProperty<Currencies>("value");
        IAPGameProductName = group.GetOptionalProperty("iap", "");
        _buildings = GetItems("treasureChestBuildingItem", node => new TreasureChestBuildingItemProperties(node));
        _currencies = GetItems("treasureChestCurrencyItem", node => new TreasureChestCurrencyItemProperties(node));
        _chances = GetItems("treasureChestChanceItem", node => new TreasureChestChanceItemProperties(node));
        VisibleItems =
            [.. _buildings.Values.Concat<TreasureChestItemProperties>(_currencies.Values).Concat(_chances.Values)
                .OrderBy(item => item.DisplayPriority)];
        _fallbacks = [.. _currencies.Values.Where(item => item.IsFallbackCurrency)];
        _guaranteed = new Currencies(
            _currencies.Values.Where(item => item.GuaranteedAmount >= 1).Select(item => new Currency(item.Key, item.GuaranteedAmount)));

        Dictionary<string, T> GetItems<T>(string type, Func<IPropertyDictionary, T> create)
            where T : TreasureChestItemProperties =>
            group.GetAllNestedPropertyDictionariesWithType(type, create).Where(item => item.IsEnabled).ToDictionary(item => item.Key);
    }

    public TreasureChestType TreasureChestType { get; }

    /// <summary>The price in keys.</summary>
    [BalanceProperty("cost")]
    public Currency Cost { get; }

    /// <summary>The budget with which the content is bought: silver keys, or gold keys if there are none.</summary>
    [BalanceProperty("value")]
    public Currencies Value { get; }

    /// <summary>Part of the names of the store products that contain this chest.</summary>
    [BalanceProperty("iap", RequiredKey = false)]
    public string IAPGameProductName { get; }

    /// <summary>Everything that the chest can contain, in the order in which it is shown.</summary>
    public IReadOnlyList<TreasureChestItemProperties> VisibleItems { get; }

    public TreasureChestBuildingItemProperties? TryGetBuildingItemProperties(string key) => _buildings.GetValueOrDefault(key);

    public TreasureChestCurrencyItemProperties? TryGetCurrencyItemProperties(CurrencyType type) => _currencies.GetValueOrDefault(type.ToCurrencyString());

    public TreasureChestChanceItemProperties? TryGetChanceItemProperties(CurrencyType type) => _chances.GetValueOrDefault(type.ToCurrencyString());

    public int GetGuaranteedBuildingAmount(string key) => TryGetBuildingItemProperties(key)?.GuaranteedAmount ?? 0;

    /// <summary>Gets the currencies that the chest always contains, without those of events that aren't running.</summary>
    public Currencies GetGuaranteedCurrencies(Balance balance) => new Currencies(_guaranteed).RemoveAllUnregistered(balance);

    /// <summary>Picks a currency into which the rest of the budget is converted.</summary>
    public TreasureChestCurrencyItemProperties? GetRandomFallbackCurrencyProperties() => _fallbacks.PickRandom();
}
