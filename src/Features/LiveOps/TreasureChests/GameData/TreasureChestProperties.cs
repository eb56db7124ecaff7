using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>One kind of chest: what it costs, how many keys' worth is in it, and what that can be.</summary>
[BalancePropertyClass("treasureChest")]
[BalanceCurrencyProperties("cost", "value")]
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

    /// <summary>In keys.</summary>
    public Currency Cost { get; }

    /// <summary>What it can spend on its content: silver keys, or else gold keys.</summary>
    public Currencies Value { get; }

    /// <summary>By which name the store knows it.</summary>
    public string IAPGameProductName { get; }

    /// <summary>All that can be in it, as players are told.</summary>
    public IReadOnlyList<TreasureChestItemProperties> VisibleItems { get; }

    public TreasureChestBuildingItemProperties? GetBuildingItem(string key) => _buildings.GetValueOrDefault(key);

    public TreasureChestCurrencyItemProperties? GetCurrencyItem(CurrencyType type) => _currencies.GetValueOrDefault(type.ToCurrencyString());

    public TreasureChestChanceItemProperties? GetChanceItem(CurrencyType type) => _chances.GetValueOrDefault(type.ToCurrencyString());

    public int GetGuaranteedBuildingAmount(string key) => GetBuildingItem(key)?.GuaranteedAmount ?? 0;

    /// <summary>Without those of events that aren't running.</summary>
    public Currencies GetGuaranteedCurrencies(Balance balance) => new Currencies(_guaranteed).RemoveAllUnregistered(balance);

    /// <summary>What the chest gives for keys that nothing else was worth.</summary>
    public TreasureChestCurrencyItemProperties? GetRandomFallbackCurrencyProperties() => _fallbacks.PickRandom();
}
