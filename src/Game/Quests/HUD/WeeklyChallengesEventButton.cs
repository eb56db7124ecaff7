using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Leads to the week of challenges, while there is one.</summary>
public sealed class WeeklyChallengesEventButton : HUDButton, IHUDPart
{
    private readonly HUDRegionHideRequest _hideRequest =
        new(HUDRegionHideRequestSource.WeeklyChallengesEvent, HUDRegionType.WeeklyChallengesEventButton);

    private readonly WeeklyChallengesEventManager _manager;
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly DateTimeTimerView _timer;
    private WeeklyChallengesEvent? _weeklyChallengesEvent;

    private WeeklyChallengesEventButton(GameStage stage)
        : base("stopwatch", Tone.Purple)
    {
        (_manager, _regionUpdater) = (stage.Game.Get<WeeklyChallengesEventManager>(), stage.HUDRegionUpdater);
        _timer = AddTimer();
        Button.Clicked += () =>
        {
            if (_manager.CurrentEvent is { CurrentState: GameplayEventState.Enabled } current)
                stage.Game.PopupManager.RequestSinglePopup(new WeeklyChallengesEventPopupRequest(current));
        };
    }

    public static HUDPlace Place => new(HUDCorner.Offers, 200, HUDRegionType.WeeklyChallengesEventButton);

    public static Component Create(GameStage stage) => new WeeklyChallengesEventButton(stage).Finish();

    protected override void OnFirstFrame()
    {
        _manager.EventChangedEvent += OnEventChanged;
        _manager.StateChangedEvent += OnStateChanged;
        OnEventChanged(_manager.CurrentEvent);
    }

    protected override void OnDestroyed()
    {
        _manager.EventChangedEvent -= OnEventChanged;
        _manager.StateChangedEvent -= OnStateChanged;
        _weeklyChallengesEvent?.RequiresAttentionChangedEvent -= UpdateBadge;
    }

    private void OnEventChanged(WeeklyChallengesEvent? weeklyChallengesEvent)
    {
        _weeklyChallengesEvent?.RequiresAttentionChangedEvent -= UpdateBadge;
        _weeklyChallengesEvent = weeklyChallengesEvent;
        weeklyChallengesEvent?.RequiresAttentionChangedEvent += UpdateBadge;
        OnStateChanged(_manager.CurrentState);
    }

    private void OnStateChanged(GameplayEventState state)
    {
        UpdateBadge(_weeklyChallengesEvent?.RequiresAttention == true);
        if (_weeklyChallengesEvent?.Assets is not { } assets)
        {
            _timer.StopTimer();
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        ((Image)Button.Icons[0]).Sprite = assets.HudButton;
        _timer.StartTimer(_weeklyChallengesEvent.EndTime);
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
    }

    private void UpdateBadge(bool isRequired) => Badge.Object.IsActive = isRequired;
}
