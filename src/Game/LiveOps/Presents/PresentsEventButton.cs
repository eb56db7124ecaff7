using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Leads to the presents event while there is one.</summary>
public sealed class PresentsEventButton : HUDButton, IHUDPart
{
    private readonly HUDRegionHideRequest _hideRequest = new(HUDRegionHideRequestSource.PresentsEvent, HUDRegionType.PresentsEventButton);
    private readonly PresentsEventManager _manager;
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly DateTimeTimerView _timer;

    private PresentsEventButton(GameStage stage)
        : base("present", Tone.Purple)
    {
        (_manager, _regionUpdater, _timer) = (stage.Game.PresentsEventManager, stage.HUDRegionUpdater, AddTimer());
        Button.Clicked += () => _manager.CurrentEvent?.OpenEventPopup();
    }

    public static HUDPlace Place => new(HUDCorner.Offers, 100, HUDRegionType.PresentsEventButton);

    public static Component Create(GameStage stage) => new PresentsEventButton(stage).Finish();

    protected override void OnFirstFrame()
    {
        _manager.StateChangedEvent += OnStateChanged;
        _manager.AttentionRequiredChangedEvent += OnAttentionRequiredChanged;
        OnStateChanged(_manager.CurrentState);
    }

    protected override void OnDestroyed()
    {
        _manager.StateChangedEvent -= OnStateChanged;
        _manager.AttentionRequiredChangedEvent -= OnAttentionRequiredChanged;
    }

    private void OnStateChanged(GameplayEventState state)
    {
        OnAttentionRequiredChanged(_manager.AttentionRequired);
        if (state is not (GameplayEventState.Enabled or GameplayEventState.Expired))
        {
            _timer.StopTimer();
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        ((Image)Button.Icons[0]).Sprite = _manager.CurrentEvent!.Assets!.HUDImage;
        _timer.StartTimer(_manager.CurrentEvent.EndTime);
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
    }

    private void OnAttentionRequiredChanged(bool isRequired) => Badge.Object.IsActive = isRequired;
}
