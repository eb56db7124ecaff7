using Harborside.Game.Buildings;

namespace Harborside.Game.Quests;

/// <summary>
/// Opens a building that is being constructed or upgraded, so that the player can speed that up. If there is none, opens one that can be
/// upgraded.
/// </summary>
public sealed class ShowWaitQuestActions(Game game)
    : ShowBuildingOnIslandQuestActions<Building>(game, building => IsWaiting(building) || building.CanUpgrade, opens: true)
{
    protected override Building? FindBuilding() => FindBuilding(IsWaiting) ?? base.FindBuilding();

    private static bool IsWaiting(Building building) => building.State is BuildingState.Constructing || building.IsUpgrading;
}
