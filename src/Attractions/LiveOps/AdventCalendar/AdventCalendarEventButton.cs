using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Leads to the doors in December.</summary>
public sealed class AdventCalendarEventButton : GameplayEventButton<AdventCalendarEvent>, IHUDPart
{
    private readonly AdventCalendarEventManager _manager;

    private AdventCalendarEventButton(GameStage stage, AdventCalendarEventManager manager)
        : base(
            stage, manager, "present",
            new HUDRegionHideRequest(HUDRegionHideRequestSource.AdventCalendarEvent, HUDRegionType.AdventCalendarEventButton)) =>
        _manager = manager;

    public static HUDPlace Place => new(HUDCorner.Offers, 90, HUDRegionType.AdventCalendarEventButton);

    protected override AdventCalendarEvent? CurrentEvent => _manager.CurrentEvent;

    public static Component Create(GameStage stage) =>
        new AdventCalendarEventButton(stage, stage.Game.Get<AdventCalendarEventManager>()).Finish("event_doors_title");

    protected override void Open(AdventCalendarEvent current) => current.OpenEventPopup();

    protected override void Subscribe(AdventCalendarEvent current) => current.CanClaimRewardChangedEvent += OnCanClaimRewardChanged;

    protected override void Unsubscribe(AdventCalendarEvent current) => current.CanClaimRewardChangedEvent -= OnCanClaimRewardChanged;

    protected override bool RequiresAttention(AdventCalendarEvent current) => current.CanClaimReward;

    private void OnCanClaimRewardChanged(bool canClaim) => UpdateBadge();
}
