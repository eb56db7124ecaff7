using Harborside.Game.Buildings;

namespace Harborside.Game.Quests;

/// <summary>Opens a building that is being built or upgraded, so that the player can end that. Where none is, he can begin an upgrade.</summary>
public sealed class ShowWaitQuestActions(Core.Game game)
    : ShowBuildingOnIslandQuestActions<Building>(game, building => IsWaiting(building) || building.CanUpgrade, opens: true)
{
    protected override Building? FindBuilding() => FindBuilding(IsWaiting) ?? base.FindBuilding();

    private static bool IsWaiting(Building building) => building.State is BuildingState.Constructing || building.IsUpgrading;
}
