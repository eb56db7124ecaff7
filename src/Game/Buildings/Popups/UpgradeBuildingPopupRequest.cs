namespace Harborside.Game.Buildings;

/// <summary>Shows a building that stands on an island: it can be upgraded, moved, stored and demolished.</summary>
public sealed class UpgradeBuildingPopupRequest(IBuilding building) : BuildingPopupRequest(building)
{
    public override bool IsValid => Building is { State: BuildingState.Normal, IsUpgrading: false };
}
