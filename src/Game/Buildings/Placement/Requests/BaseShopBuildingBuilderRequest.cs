using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>The request to buy a new building in the shop.</summary>
public abstract class BaseShopBuildingBuilderRequest(
    IBuildingProperties properties, IBuildingImageData imageData, Currency price, int durationSeconds)
    : BuildingBuilderRequest(properties, price, durationSeconds)
{
    public override IBuildingImageData BuildingImageData => imageData;

    public override BuildingSource BuildingSource => BuildingSource.Shop;

    public override bool IsNewBuilding => true;
}
