using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Tells all about a building that the player gets, without selling it.</summary>
public sealed class InfoBuildingPopupRequest(BuildingReward reward, BuildingObtainSource buildingObtainSource)
    : BuildingPopupRequest(reward.BuildingProperties, reward.BuildingImageData, buildingObtainSource);
