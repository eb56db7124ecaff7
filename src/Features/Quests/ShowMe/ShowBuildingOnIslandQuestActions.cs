using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows a building that satisfies the condition, preferably on the current island. If there is none, opens the shop.</summary>
/// <param name="opens">Whether to open the popup of the building, too.</param>
public class ShowBuildingOnIslandQuestActions<T>(Game game, Func<T, bool> predicate, bool opens = false) : QuestActions(game)
    where T : Building
{
    protected override IEnumerator PerformActions()
    {
        var building = FindBuilding();
        yield return OpenIsland(building?.Island?.IslandId ?? GetUnlockedIsland().IslandId);
        if (building == null)
        {
            Game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(ShopMenuTabs.Commercial));
            yield break;
        }
        Game.IslandsManager.CurrentIsland!.CameraOperator.ScrollTo(building.Area.Center);
        if (!opens)
            yield break;
        yield return new WaitRealSeconds(IslandCameraOperator.DefaultAnimationDuration);
        if (predicate(building) && !Game.PopupManager.IsShowingPopup)
            building.Open();
    }

    protected virtual T? FindBuilding() => FindBuilding(predicate);

    protected T? FindBuilding(Func<T, bool> passes) =>
        (Game.IslandsManager.CurrentIsland as Island)?.GridObjectCollection.FindBuilding(passes)
        ?? Game.IslandsManager.FindBuildings(passes).FirstOrDefault();
}
