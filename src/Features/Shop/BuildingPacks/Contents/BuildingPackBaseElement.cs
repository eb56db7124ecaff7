using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;

namespace Harborside.Game.Shop;

/// <summary>An item in a building pack.</summary>
public abstract record BuildingPackBaseElement(BuildingPackBaseElement.SizeType Size)
{
    public enum SizeType
    {
        Small = 0,
        Medium = 1,
        Large = 2,
    }
}

public sealed record BuildingPackBuildingElement(BuildingReward BuildingReward, int Amount)
    : BuildingPackBaseElement(GetBuildingSize(BuildingReward.BuildingProperties))
{
    private static BuildingPackBaseElement.SizeType GetBuildingSize(IBuildingProperties building) => building.BuildingType switch
    {
        BuildingType.Landmark => BuildingPackBaseElement.SizeType.Large,
        BuildingType.Residential or BuildingType.Commercial or BuildingType.Community => BuildingPackBaseElement.SizeType.Medium,
        _ => BuildingPackBaseElement.SizeType.Small,
    };
}

public sealed record BuildingPackRoadElement(RoadType RoadType) : BuildingPackBaseElement(BuildingPackBaseElement.SizeType.Small);

public sealed record BuildingPackCurrencyElement(Currency Currency) : BuildingPackBaseElement(BuildingPackBaseElement.SizeType.Small);

public sealed record BuildingPackWalkerElement(WalkerProperties WalkerProperties) : BuildingPackBaseElement(BuildingPackBaseElement.SizeType.Small);
