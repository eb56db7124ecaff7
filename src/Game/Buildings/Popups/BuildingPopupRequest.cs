using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>Shows one building. The class of the request decides what the player can do with it.</summary>
public abstract class BuildingPopupRequest : PopupRequest
{
    protected BuildingPopupRequest(IBuilding building)
        : this(building.BuildingProperties, new BuildingBuildingImageData(building), building.BuildingObtainSource) =>
        Building = building;

    protected BuildingPopupRequest(
        IBuildingProperties buildingProperties, IBuildingImageData buildingImageData, BuildingObtainSource buildingObtainSource)
    {
        BuildingProperties = buildingProperties;
        BuildingImageData = buildingImageData;
        BuildingObtainSource = buildingObtainSource;
    }

    public IBuildingProperties BuildingProperties { get; }

    public IBuildingImageData BuildingImageData { get; }

    /// <summary>The building if it is already on an island.</summary>
    public IBuilding? Building { get; }

    /// <summary>Whether the popup offers to buy or upgrade the building.</summary>
    public bool AllowBuildingPurchase { get; init; } = true;

    /// <summary>How the player obtained the building, or would obtain it.</summary>
    public BuildingObtainSource BuildingObtainSource { get; }
}

/// <summary>Offers a building at a special price.</summary>
public interface IPricedBuildingPopupRequest
{
    Currency Price { get; }

    BuildingBuilderRequest CreateBuilderRequest();
}
