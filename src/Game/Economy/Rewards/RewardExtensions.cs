namespace Harborside.Game.Economy;

/// <summary>Groups the buildings of a reward, to show equal ones only once. The groups are in the order of their first buildings.</summary>
public static class RewardExtensions
{
    public static ILookup<string, BuildingReward> GroupBuildingsOnBaseKey(this Reward reward) =>
        reward.Buildings.ToLookup(building => building.BuildingProperties.BaseKey);

    public static ILookup<(string BaseKey, int AccessoryIndex), BuildingReward> GroupBuildingsOnBaseKeyAndAccessoryIndex(this Reward reward) =>
        reward.Buildings.ToLookup(building => (building.BuildingProperties.BaseKey, building.BuildingImageData.AccessoryIndex));
}
