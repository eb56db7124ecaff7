using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Quests;

namespace Harborside.Game.LiveOps;

public sealed class BuildingSaleEventAnnouncementPopup(GameStage stage)
    : AnnouncementPopup<BuildingSaleEventAnnouncementPopupRequest>(stage.Game)
{
    public override string AnalyticsScreenName => "building_sale_event_announcement";

    protected override void OnButtonPressed() =>
        Game.GameRoutineRunner.BeginRoutine(OpenShop(Request!.BuildingSaleEvent.ActiveBuildingType.ToShopMenuTab()));

    // The player can't build on the world map or on a friend's island.
    private IEnumerator OpenShop(ShopMenuTabs tab)
    {
        yield return QuestActionUtilities.OpenIslandRoutine(Game.IslandsManager, Game.WorldMap, Game.IslandsManager.LastOpenedIsland);
        Game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(tab));
    }
}
