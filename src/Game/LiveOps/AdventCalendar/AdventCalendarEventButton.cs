using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Leads to the doors in December.</summary>
public sealed class AdventCalendarEventButton : HUDButton, IHUDPart
{
    private readonly HUDRegionHideRequest _hideRequest =
        new(HUDRegionHideRequestSource.AdventCalendarEvent, HUDRegionType.AdventCalendarEventButton);

    private readonly AdventCalendarEventManager _manager;
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly DateTimeTimerView _timer;
    private AdventCalendarEvent? _calendar;

    private AdventCalendarEventButton(GameStage stage)
        : base("present", Tone.Purple)
    {
        (_manager, _regionUpdater, _timer) = (stage.Game.Get<AdventCalendarEventManager>(), stage.HUDRegionUpdater, AddTimer());
        Button.Clicked += () => _manager.CurrentEvent?.OpenEventPopup();
    }

    public static HUDPlace Place => new(HUDCorner.Offers, 90, HUDRegionType.AdventCalendarEventButton);

    public static Component Create(GameStage stage) => new AdventCalendarEventButton(stage).Finish();

    protected override void OnFirstFrame()
    {
        _manager.StateChangedEvent += OnStateChanged;
        OnStateChanged(_manager.CurrentState);
    }

    protected override void OnDestroyed()
    {
        _manager.StateChangedEvent -= OnStateChanged;
        _calendar?.CanClaimRewardChangedEvent -= OnCanClaimRewardChanged;
    }

    private void OnStateChanged(GameplayEventState state)
    {
        _calendar?.CanClaimRewardChangedEvent -= OnCanClaimRewardChanged;
        _calendar = _manager.CurrentEvent;
        if (_calendar == null || state is not (GameplayEventState.Enabled or GameplayEventState.Expired))
        {
            _timer.StopTimer();
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        _calendar.CanClaimRewardChangedEvent += OnCanClaimRewardChanged;
        OnCanClaimRewardChanged(_calendar.CanClaimReward);
        ((Image)Button.Icons[0]).Sprite = _calendar.Assets!.HUDImage;
        _timer.StartTimer(_calendar.EndTime);
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
    }

    private void OnCanClaimRewardChanged(bool canClaim) => Badge.Object.IsActive = canClaim;
}
