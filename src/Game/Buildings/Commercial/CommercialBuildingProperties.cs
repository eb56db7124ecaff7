using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building that employs people and earns profit, such as a shop or a workshop.</summary>
[BalancePropertyClass("commercial")]
[BalanceEquallySizedProperties("jobs", "profitPerLevel")]
[BalanceSortedArrayProperties("jobs", AllowEqual = true)]
[BalanceSortedArrayProperties("profitPerLevel")]
[BalanceHiddenProperty("profitXP", ParseType = typeof(long))]
[BalanceHiddenProperty("profitPerLevel", ParseType = typeof(IReadOnlyList<long>))]
public sealed class CommercialBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : BuildingProperties(node, xpSources, GetMultipliers(multipliers)),
        ICommercialBuildingProperties
{
    public override BuildingType BuildingType => BuildingType.Commercial;

    [BalanceProperty("jobs")]
    public IReadOnlyList<int> EmployeesPerLevel { get; } = node.GetPropertyList<int>("jobs");

    public IReadOnlyList<Currencies> ProfitPerLevel { get; } = ReadProfits(node, multipliers);

    [BalanceProperty("profitCurrencyType")]
    public CurrencyType ProfitCurrencyType { get; } = node.GetProperty<CurrencyType>("profitCurrencyType");

    [BalanceProperty("profitDurationSeconds")]
    public int ProfitDurationSeconds { get; } = node.GetProperty<int>("profitDurationSeconds");

    [BalanceProperty("conversionMultiplier")]
    public decimal CurrencyConversionMultiplier { get; } = node.GetProperty<decimal>("conversionMultiplier");

    public static BuildingPropertyMultipliers GetMultipliers(MultiplierProperties multipliers) =>
        new(multipliers, MultiplierType.Commercial_TimedConstructionCostCash);

    public static IReadOnlyList<CommercialBuildingProperties> CreateAll(
        IPropertyDictionaryRoot root, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers) =>
        root.GetPropertyDictionariesWithType("commercial", node => new CommercialBuildingProperties(node, xpSources, multipliers));

    private static IReadOnlyList<Currencies> ReadProfits(IPropertyDictionary node, MultiplierProperties multipliers)
    {
        var experience = multipliers.MultiplyProperty(Currency.XPCurrency(node.GetProperty<long>("profitXP")), MultiplierType.XP);
        var type = node.GetProperty<CurrencyType>("profitCurrencyType");
        return
        [
            .. node.GetPropertyList<long>("profitPerLevel")
                .Select(amount => multipliers.MultiplyProperty(new Currency(type, amount), MultiplierType.Commercial_Profit))
                .Select(profit => new Currencies(profit, experience)),
        ];
    }
}
