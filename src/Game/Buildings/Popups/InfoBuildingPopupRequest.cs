using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Shows the properties of a building without selling it.</summary>
public sealed class InfoBuildingPopupRequest(
    IBuildingProperties buildingProperties, IBuildingImageData buildingImageData, BuildingObtainSource buildingObtainSource)
    : BuildingPopupRequest(buildingProperties, buildingImageData, buildingObtainSource)
{
    public InfoBuildingPopupRequest(BuildingReward reward, BuildingObtainSource buildingObtainSource)
        : this(reward.BuildingProperties, reward.BuildingImageData, buildingObtainSource)
    {
    }
}
