using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows a building that satisfies the condition, preferably on the current island. If there is none, opens the shop.</summary>
public sealed class ShowBuildingOnIslandQuestActions<T>(Game game, Func<T, bool> predicate) : QuestActions(game)
    where T : Building
{
    protected override IEnumerator PerformActions()
    {
        var building = (Game.IslandsManager.CurrentIsland as Island)?.GridObjectCollection.FindBuilding(predicate)
            ?? Game.IslandsManager.FindBuilding(predicate);
        yield return OpenIsland(building?.IslandId);
        if (building == null)
            Game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(ShopMenuTabs.Commercial));
        else
            Game.IslandsManager.CurrentIsland!.CameraOperator.ScrollTo(building);
    }
}
