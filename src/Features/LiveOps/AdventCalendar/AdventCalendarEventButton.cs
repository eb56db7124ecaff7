using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>HUD button that opens the advent calendar.</summary>
public sealed class AdventCalendarEventButton(GameStage stage)
    : GameplayEventButton<AdventCalendarEvent, AdventCalendarLiveOpsEvent>(
        stage, stage.Game.AdventCalendarEventManager, "present",
        new HUDRegionHideRequest(HUDRegionHideRequestSource.AdventCalendarEvent, HUDRegionType.AdventCalendarEventButton)), IHUDPart
{
    public static HUDPlacement Place => new(HUDCorner.Offers, 90, HUDRegionType.AdventCalendarEventButton);

    protected override void Open(AdventCalendarEvent current) => current.OpenEventPopup();

    protected override void Subscribe(AdventCalendarEvent current) => Listen<Action<bool>>(
        _ => UpdateBadge(), on => current.CanClaimRewardChangedEvent += on, on => current.CanClaimRewardChangedEvent -= on);

    protected override bool RequiresAttention(AdventCalendarEvent current) => current.CanClaimReward;
}
