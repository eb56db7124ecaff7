using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows a building that passes the test, on the player's island if possible. Without one the shop opens.</summary>
/// <param name="opens">Whether what is to be done there is done in its window.</param>
/// <param name="suitsBetter">Those that pass this one, too, come first.</param>
public sealed class ShowBuildingOnIslandQuestActions<T>(
    Core.Game game, Func<T, bool> predicate, bool opens = false, Func<T, bool>? suitsBetter = null) : QuestActions(game)
    where T : Building
{
    protected override IEnumerator PerformActions()
    {
        var building = (suitsBetter == null ? null : Find(candidate => predicate(candidate) && suitsBetter(candidate))) ?? Find(predicate);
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

    private T? Find(Func<T, bool> test) =>
        (Game.IslandsManager.CurrentIsland as Island)?.GridObjectCollection.FindBuilding(test) ?? Game.IslandsManager.FindBuilding(test);
}
