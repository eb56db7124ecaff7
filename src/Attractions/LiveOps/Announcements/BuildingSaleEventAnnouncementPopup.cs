using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

public sealed class BuildingSaleEventAnnouncementPopup : AnnouncementPopup<BuildingSaleEventAnnouncementPopupRequest>, IPopupTemplate
{
    public override string AnalyticsScreenName => "building_sale_event_announcement";

    public static Popup Create() => new BuildingSaleEventAnnouncementPopup().OnStage();

    protected override void OnButtonPressed()
    {
        if (Game.IslandsManager.CurrentIsland == null)
            Game.IslandsManager.OpenIsland(Game.IslandsManager.LastOpenedIsland);
        Game.PopupManager.RequestSinglePopup(new ShopPopupRequest(Request!.BuildingSaleEvent.ActiveBuildingType.ToShopMenuTab()));
    }
}
