using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Lets the player choose a new place for a building.</summary>
public sealed class MoveBuildingBuilderRequest(IBuilding building)
    : BuildingBuilderRequest(building.BuildingProperties, Currency.Invalid, durationSeconds: 0)
{
    public IBuilding Building => building;

    /// <summary>False if the building has been stored or demolished meanwhile.</summary>
    public override bool IsValid => building.State is BuildingState.Normal;

    public override IBuildingImageData BuildingImageData { get; } = new BuildingBuildingImageData(building);

    public override BuildingSource BuildingSource => BuildingSource.Moving;

    public override BuildingObtainSource BuildingObtainSource => building.BuildingObtainSource;

    public override bool IsNewBuilding => false;
}
