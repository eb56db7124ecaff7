using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.LiveOps;

public sealed class ExpansionSaleEventAnnouncementPopup : AnnouncementPopup<ExpansionSaleEventAnnouncementPopupRequest>, IPopupTemplate
{
    private IslandsManagerView _islandsManagerView = null!;

    public override string AnalyticsScreenName => "expansion_sale_event_announcement";

    public static Popup Create() => new ExpansionSaleEventAnnouncementPopup().OnStage();

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _islandsManagerView = stage.IslandsManagerView;
    }

    protected override void OnButtonPressed()
    {
        var islands = Game.IslandsManager;
        var island = islands.CurrentIsland is Island { ExpansionManager.HasExpansionsLeft: true } here
            ? here
            : islands.FindUnlockedIsland(other => other.ExpansionManager.HasExpansionsLeft);
        if (island != null)
            Game.GameRoutineRunner.BeginRoutine(ShowLand(island));
    }

    private IEnumerator ShowLand(Island island)
    {
        Game.IslandsManager.OpenIsland(island);
        yield return new WaitUntil(() => !_islandsManagerView.IsLoading);
        island.CameraOperator.ScrollToClosestExpansion();
    }
}
