using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows a building that passes the test, on the player's island if possible. Without one the shop opens.</summary>
public sealed class ShowBuildingOnIslandQuestActions<T>(Core.Game game, Func<T, bool> predicate) : QuestActions(game)
    where T : Building
{
    protected override IEnumerator PerformActions()
    {
        var building = (Game.IslandsManager.CurrentIsland as Island)?.GridObjectCollection.FindBuilding(predicate)
            ?? Game.IslandsManager.FindBuilding(predicate);
        yield return OpenIsland(building?.Island?.IslandId ?? GetUnlockedIsland().IslandId);
        if (building != null)
            Game.IslandsManager.CurrentIsland!.CameraOperator.ScrollTo(building.Area.Center);
        else
            Game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(ShopMenuTabs.Commercial));
    }
}
