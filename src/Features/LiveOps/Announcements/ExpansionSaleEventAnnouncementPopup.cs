using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.LiveOps;

public sealed class ExpansionSaleEventAnnouncementPopup(GameStage stage)
    : AnnouncementPopup<ExpansionSaleEventAnnouncementPopupRequest>(stage.Game)
{
    public override string AnalyticsScreenName => "expansion_sale_event_announcement";

    protected override void OnButtonPressed()
    {
        var islands = Game.IslandsManager;
        var island = islands.CurrentIsland is Island { ExpansionManager.HasExpansionsLeft: true } here
            ? here
            : islands.FindUnlockedIsland(other => other.ExpansionManager.HasExpansionsLeft);
        if (island != null)
            Game.GameRoutineRunner.BeginRoutine(ShowExpansions(island));
    }

    private IEnumerator ShowExpansions(Island island)
    {
        Game.IslandsManager.OpenIsland(island);
        yield return new WaitUntil(() => !stage.IslandsManagerView.IsLoading);
        island.CameraOperator.ScrollToClosestExpansion();
    }
}
