using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// HUD button that opens the gameplay event of one type, visible while there is such an event. A badge shows that the player can do
/// something there.
/// </summary>
public abstract class GameplayEventButton<TEvent, TLiveOpsEvent> : HUDButton
    where TEvent : class, IGameplayEvent
    where TLiveOpsEvent : LiveOpsEvent, IGameplayLiveOpsEvent, ILiveOpsEventClass
{
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly GameplayEventManager<TEvent, TLiveOpsEvent> _manager;
    private readonly HUDRegionHideRequest _hideRequest;
    private readonly DateTimeTimerView _timer;
    private TEvent? _shownEvent;

    protected GameplayEventButton(
        GameStage stage, GameplayEventManager<TEvent, TLiveOpsEvent> manager, string icon, HUDRegionHideRequest hideRequest)
        : base(icon, tone: Tone.Purple)
    {
        HoverTooltip.On(Button, () => new UIText(manager.CurrentEvent?.Title));
        _regionUpdater = stage.HUDRegionUpdater;
        _manager = manager;
        _hideRequest = hideRequest;
        _timer = AddTimer();
        Button.Clicked += () =>
        {
            if (manager.CurrentEvent is { } current)
                Open(current);
        };
    }

    protected override void OnFirstFrame()
    {
        Listen<Action<GameplayEventState>>(OnStateChanged, on => _manager.StateChangedEvent += on, on => _manager.StateChangedEvent -= on);
        KeepListening();
        OnStateChanged(_manager.CurrentState);
    }

    protected abstract void Open(TEvent current);

    /// <param name="picture">HUD picture from the asset pack of the event.</param>
    protected virtual void Show(TEvent current, Sprite picture) => ((Image)Button.Icons[0]).Sprite = picture;

    /// <summary>Subscribes to everything that changes the badge.</summary>
    protected abstract void Subscribe(TEvent current);

    protected abstract bool RequiresAttention(TEvent current);

    protected void UpdateBadge() => Badge.Object.IsActive = _shownEvent is { } current && RequiresAttention(current);

    /// <summary>Subscribes again, because the objects that change the badge may be others now.</summary>
    protected void SubscribeAgain()
    {
        StopListening();
        if (_shownEvent != null)
            Subscribe(_shownEvent);
        UpdateBadge();
    }

    // Each state can have other objects that change the badge.
    private void OnStateChanged(GameplayEventState state)
    {
        _shownEvent = state is GameplayEventState.Enabled or GameplayEventState.Expired ? _manager.CurrentEvent : null;
        SubscribeAgain();
        if (_shownEvent is not { HUDImage: { } picture } current)
        {
            _timer.StopTimer();
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        Show(current, picture);
        _timer.StartTimer(current.EndTime);
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
    }
}
