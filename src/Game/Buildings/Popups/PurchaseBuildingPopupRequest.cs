namespace Harborside.Game.Buildings;

/// <summary>Offers a building for sale.</summary>
public sealed class PurchaseBuildingPopupRequest(
    IBuildingProperties buildingProperties, IBuildingImageData buildingImageData, BuildingObtainSource buildingObtainSource)
    : BuildingPopupRequest(buildingProperties, buildingImageData, buildingObtainSource);
