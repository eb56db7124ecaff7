using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>The totals of one or more islands.</summary>
public readonly record struct IslandStats(int Population = 0, int Housing = 0, int Happiness = 0, int Employees = 0, int Jobs = 0)
{
    public static IslandStats operator +(IslandStats left, IslandStats right) => new(
        left.Population + right.Population, left.Housing + right.Housing, left.Happiness + right.Happiness,
        left.Employees + right.Employees, left.Jobs + right.Jobs);

    /// <summary>Returns what a building adds to the totals of its island.</summary>
    public static IslandStats Of(IBuilding building) => building switch
    {
        ICommercialBuilding shop => new IslandStats(Employees: shop.Employees, Jobs: shop.MaxEmployees),
        IHappinessBuilding park => new IslandStats(Happiness: park.CurrentHappiness),
        IResidentialBuilding home => new IslandStats(Population: home.People, Housing: home.MaxPeople),
        _ => default,
    };
}
