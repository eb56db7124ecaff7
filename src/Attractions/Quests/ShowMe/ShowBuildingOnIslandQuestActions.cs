using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows a building that passes the test, of equal ones one on the player's island. Without any the shop opens.</summary>
/// <param name="opens">Whether what is to be done there is done in its window.</param>
/// <param name="rank">How much one helps. The most helpful one is shown.</param>
public class ShowBuildingOnIslandQuestActions<T>(
    Core.Game game, Func<T, bool> predicate, bool opens = false, Func<T, int>? rank = null) : QuestActions(game)
    where T : Building
{
    protected override IEnumerator PerformActions()
    {
        var current = Game.IslandsManager.CurrentIsland;
        var building = Game.IslandsManager.FindBuildings(predicate)
            .MaxBy(candidate => (rank?.Invoke(candidate) ?? 0, candidate.Island == current));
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
}
