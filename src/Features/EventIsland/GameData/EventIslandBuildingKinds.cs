using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.EventIsland;

[BalancePropertyClass("eventCommercial")]
[BalanceEquallySizedProperties("jobs", "profitPerLevel")]
[BalanceSortedArrayProperties("jobs", AllowEqual = true)]
[BalanceSortedArrayProperties("profitPerLevel")]
[BalanceHiddenProperty("profitPerLevel", ParseType = typeof(IReadOnlyList<long>))]
public sealed class EventIslandCommercialBuildingProperties(IPropertyDictionary node)
    : EventIslandBuildingProperties(node), ICommercialBuildingProperties
{
    public override BuildingType BuildingType => BuildingType.Commercial;

    [BalanceProperty("jobs")]
    public IReadOnlyList<int> EmployeesPerLevel { get; } = node.GetPropertyList<int>("jobs");

    public IReadOnlyList<Currencies> ProfitPerLevel { get; } = ReadProfits(node);

    [BalanceProperty("profitCurrencyType")]
    public CurrencyType ProfitCurrencyType { get; } = node.GetProperty<CurrencyType>("profitCurrencyType");

    [BalanceProperty("profitDurationSeconds")]
    public int ProfitDurationSeconds { get; } = node.GetProperty<int>("profitDurationSeconds");

    public decimal CurrencyConversionMultiplier => 0;

    private static IReadOnlyList<Currencies> ReadProfits(IPropertyDictionary node)
    {
        var type = node.GetProperty<CurrencyType>("profitCurrencyType");
        return [.. node.GetPropertyList<long>("profitPerLevel").Select(amount => new Currencies(new Currency(type, amount)))];
    }
}

[BalancePropertyClass("eventCommunity")]
public sealed class EventIslandCommunityBuildingProperties(IPropertyDictionary node)
    : EventIslandBuildingProperties(node), IHappinessBuildingProperties
{
    public override BuildingType BuildingType => BuildingType.Community;

    [BalanceProperty("happiness")]
    public IReadOnlyList<int> HappinessPerLevel { get; } = node.GetPropertyList<int>("happiness");
}

[BalancePropertyClass("eventResidential")]
[BalanceSortedArrayProperties("people")]
public sealed class EventIslandResidentialBuildingProperties(IPropertyDictionary node)
    : EventIslandBuildingProperties(node), IResidentialBuildingProperties
{
    public override BuildingType BuildingType => BuildingType.Residential;

    [BalanceProperty("people")]
    public IReadOnlyList<int> PeoplePerLevel { get; } = node.GetPropertyList<int>("people");
}
