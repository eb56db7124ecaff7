using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Leads to the event of one kind while there is one. A badge tells that something waits for the player there.</summary>
public abstract class GameplayEventButton<TEvent, TLiveOpsEvent> : HUDButton
    where TEvent : class, IGameplayEvent
    where TLiveOpsEvent : LiveOpsEvent, IGameplayLiveOpsEvent, ILiveOpsEventClass
{
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly GameplayEventManager<TEvent, TLiveOpsEvent> _manager;
    private readonly HUDRegionHideRequest _hideRequest;
    private readonly DateTimeTimerView _timer;
    private TEvent? _followed;

    protected GameplayEventButton(
        GameStage stage, GameplayEventManager<TEvent, TLiveOpsEvent> manager, string icon, string note, HUDRegionHideRequest hideRequest)
        : base(icon, note: note, tone: Tone.Purple)
    {
        (_regionUpdater, _manager, _hideRequest, _timer) = (stage.HUDRegionUpdater, manager, hideRequest, AddTimer());
        Button.Clicked += () =>
        {
            if (manager.CurrentEvent is { } current && !current.TryIntroduce())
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

    /// <param name="picture">What the event has brought for its button.</param>
    protected virtual void Show(TEvent current, Sprite picture) => ((Image)Button.Icons[0]).Sprite = picture;

    /// <summary>Listens to all that changes the badge.</summary>
    protected abstract void Follow(TEvent current);

    protected abstract bool RequiresAttention(TEvent current);

    protected void UpdateBadge() => Badge.Object.IsActive = _followed is { } current && RequiresAttention(current);

    /// <summary>There is something else to listen to.</summary>
    protected void FollowAgain()
    {
        StopListening();
        if (_followed != null)
            Follow(_followed);
        UpdateBadge();
    }

    // Each state can bring something else to listen to.
    private void OnStateChanged(GameplayEventState state)
    {
        _followed = state is GameplayEventState.Enabled or GameplayEventState.Expired ? _manager.CurrentEvent : null;
        FollowAgain();
        if (_followed is not { HUDImage: { } picture } current)
        {
            _timer.StopTimer();
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        Show(current, picture);
        _timer.StartTimer(current.EndTime);

        // What is over waits for the player as long as he likes.
        _timer.Object.IsActive = state is GameplayEventState.Enabled;
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
    }
}
