using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Leads to the doors in December.</summary>
public sealed class AdventCalendarEventButton : GameplayEventButton<AdventCalendarEvent>, IHUDPart
{
    private readonly AdventCalendarEventManager _manager;

    public AdventCalendarEventButton(GameStage stage)
        : base(
            stage, stage.Game.Get<AdventCalendarEventManager>(), "present", "event_doors_title",
            new HUDRegionHideRequest(HUDRegionHideRequestSource.AdventCalendarEvent, HUDRegionType.AdventCalendarEventButton)) =>
        _manager = stage.Game.Get<AdventCalendarEventManager>();

    public static HUDPlace Place => new(HUDCorner.Offers, 90, HUDRegionType.AdventCalendarEventButton);

    protected override AdventCalendarEvent? CurrentEvent => _manager.CurrentEvent;

    protected override void Open(AdventCalendarEvent current) => current.OpenEventPopup();

    protected override void Follow(AdventCalendarEvent current) => Listen<Action<bool>>(
        OnCanClaimRewardChanged, on => current.CanClaimRewardChangedEvent += on, on => current.CanClaimRewardChangedEvent -= on);

    protected override bool RequiresAttention(AdventCalendarEvent current) => current.CanClaimReward;

    private void OnCanClaimRewardChanged(bool canClaim) => UpdateBadge();
}
