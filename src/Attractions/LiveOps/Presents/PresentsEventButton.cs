using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

public sealed class PresentsEventButton : GameplayEventButton<PresentsEvent>, IHUDPart
{
    private readonly PresentsEventManager _manager;

    public PresentsEventButton(GameStage stage)
        : base(
            stage, stage.Game.Get<PresentsEventManager>(), "present", "event_parcels_title",
            new HUDRegionHideRequest(HUDRegionHideRequestSource.PresentsEvent, HUDRegionType.PresentsEventButton)) =>
        _manager = stage.Game.Get<PresentsEventManager>();

    public static HUDPlace Place => new(HUDCorner.Offers, 100, HUDRegionType.PresentsEventButton);

    protected override PresentsEvent? CurrentEvent => _manager.CurrentEvent;

    protected override void Open(PresentsEvent current) => current.OpenEventPopup();

    protected override void Follow(PresentsEvent current) => Listen<Action<bool>>(
        OnAttentionRequiredChanged, on => _manager.AttentionRequiredChangedEvent += on, on => _manager.AttentionRequiredChangedEvent -= on);

    protected override bool RequiresAttention(PresentsEvent current) => _manager.AttentionRequired;

    private void OnAttentionRequiredChanged(bool isRequired) => UpdateBadge();
}
