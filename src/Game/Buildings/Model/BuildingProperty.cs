namespace Harborside.Game.Buildings;

/// <summary>The properties of a building that the interface shows.</summary>
public enum BuildingProperty
{
    People = 0,
    Employees = 1,
    Profit = 2,
    ProfitXp = 3,
    TimeUntilProfit = 4,
    Happiness = 5,
    ConstructionXp = 6,
    BoostPercentage = 7,
    BoostReach = 8,
    BoostedPercentage = 9,
}
