using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;

namespace Harborside.Game.Shop;

public enum BuildingPackElementSize
{
    Small = 0,
    Medium = 1,
    Large = 2,
}

/// <summary>An item in a building pack.</summary>
public abstract record BuildingPackBaseElement(BuildingPackElementSize Size)
{
    /// <returns>All items of a reward and the walkers that its buildings attract, the largest items first.</returns>
    public static List<BuildingPackBaseElement> CreateAll(Reward reward, WalkerPropertiesList walkers)
    {
        var buildings = reward.GroupBuildingsOnBaseKey();
        var attractedWalkers = walkers.GetWalkerPropertiesList(walker =>
            walker.Availability is WalkerAvailability.Island
            && walker.UnlockBuildings.Any(unlocking => buildings.Contains(unlocking.BaseKey)));
        IEnumerable<BuildingPackBaseElement> elements =
        [
            .. buildings.Select(building => new BuildingPackBuildingElement(building.First(), building.Count())),
            .. reward.Roads.Select(road => new BuildingPackRoadElement(road)),
            .. reward.Currencies.Select(currency => new BuildingPackCurrencyElement(currency)),
            .. attractedWalkers.Select(walker => new BuildingPackWalkerElement(walker)),
        ];
        return [.. elements.OrderByDescending(element => element.Size)];
    }
}

public sealed record BuildingPackBuildingElement(BuildingReward Building, int Amount) : BuildingPackBaseElement(GetSize(Building.BuildingProperties))
{
    private static BuildingPackElementSize GetSize(IBuildingProperties building) => building.BuildingType switch
    {
        BuildingType.Landmark => BuildingPackElementSize.Large,
        BuildingType.Residential or BuildingType.Commercial or BuildingType.Community => BuildingPackElementSize.Medium,
        _ => BuildingPackElementSize.Small,
    };
}

public sealed record BuildingPackRoadElement(RoadType Road) : BuildingPackBaseElement(BuildingPackElementSize.Small);

public sealed record BuildingPackCurrencyElement(Currency Currency) : BuildingPackBaseElement(BuildingPackElementSize.Small);

public sealed record BuildingPackWalkerElement(WalkerProperties Walker) : BuildingPackBaseElement(BuildingPackElementSize.Small);
