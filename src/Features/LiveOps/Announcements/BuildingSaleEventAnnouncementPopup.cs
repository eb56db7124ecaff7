using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

public sealed class BuildingSaleEventAnnouncementPopup(GameStage stage)
    : AnnouncementPopup<BuildingSaleEventAnnouncementPopupRequest>(stage.Game)
{
    public override string AnalyticsScreenName => "building_sale_event_announcement";

    protected override void OnButtonPressed() => Game.PopupManager.RequestSinglePopup(
        new ShopPopupRequest(Request!.BuildingSaleEvent.ActiveBuildingType.ToShopMenuTab()));
}
