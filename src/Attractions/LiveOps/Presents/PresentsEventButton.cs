/*
 * Puts a button on the HUD that opens the popup of the current presents event and carries a badge
 * while a milestone can be collected. Follow has the badge updated at each change the event
 * reports, and RequiresAttention reads the condition from the event itself.
 */
using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Leads to the presents that have been gathered.</summary>
public sealed class PresentsEventButton(GameStage stage)
    : GameplayEventButton<PresentsEvent, PresentsLiveOpsEvent>(
        stage, stage.Game.Get<PresentsEventManager>(), "present", "event_parcels_title",
        new HUDRegionHideRequest(HUDRegionHideRequestSource.PresentsEvent, HUDRegionType.PresentsEventButton)), IHUDPart
{
    public static HUDPlace Place => new(HUDCorner.Offers, 100, HUDRegionType.PresentsEventButton);

    protected override void Open(PresentsEvent current) => current.OpenEventPopup();

    /// <summary>
    /// Adding and removing are passed as a pair, so the same handler can be taken off the event
    /// again.
    /// </summary>
    protected override void Follow(PresentsEvent current) => Listen<Action<bool>>(
        _ => UpdateBadge(), on => current.CanCollectMilestoneChangedEvent += on, on => current.CanCollectMilestoneChangedEvent -= on);

    protected override bool RequiresAttention(PresentsEvent current) => current.CanCollectMilestone;
}
