using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A building that gets another place.</summary>
public sealed class MoveBuildingBuilderRequest(IBuilding building)
    : BuildingBuilderRequest(building.BuildingProperties, Currency.Invalid, durationSeconds: 0)
{
    public IBuilding Building => building;

    /// <summary>It may have been stored or torn down.</summary>
    public override bool IsValid => building.State is BuildingState.Normal;

    public override IBuildingImageData BuildingImageData { get; } = new BuildingBuildingImageData(building);

    public override BuildingSource BuildingSource => BuildingSource.Moving;

    public override BuildingObtainSource BuildingObtainSource => building.BuildingObtainSource;

    public override bool IsNewBuilding => false;
}
