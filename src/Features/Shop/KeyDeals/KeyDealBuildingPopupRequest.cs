using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Shop;

public sealed class KeyDealBuildingPopupRequest(KeyDeal keyDeal)
    : BuildingPopupRequest(keyDeal.BuildingProperties, keyDeal.BuildingImageData, BuildingObtainSource.Keydeal), IPricedBuildingPopupRequest
{
    public Currency Price => keyDeal.Price;

    public override bool IsValid => keyDeal.IsForSale;

    public BuildingBuilderRequest CreateBuilderRequest() => new KeyDealBuildingBuilderRequest(keyDeal);
}

/// <summary>Lets the player place the building of a key deal. The deal is over when the building has been placed.</summary>
public sealed class KeyDealBuildingBuilderRequest(KeyDeal keyDeal)
    : BaseShopBuildingBuilderRequest(
        keyDeal.BuildingProperties, keyDeal.BuildingImageData, keyDeal.Price, keyDeal.BuildingProperties.ConstructionDurationSeconds)
{
    public override bool IsValid => keyDeal.IsForSale;

    public override BuildingObtainSource BuildingObtainSource => BuildingObtainSource.Keydeal;

    public override void OnBuildingBuilt(IBuilding building)
    {
        base.OnBuildingBuilt(building);
        keyDeal.OnPurchased();
    }
}
