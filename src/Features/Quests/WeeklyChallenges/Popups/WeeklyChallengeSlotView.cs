using Harborside.Game.Ads;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Shows a slot of the weekly challenges: its challenge, or how long it stays empty.</summary>
public sealed class WeeklyChallengeSlotView : Component
{
    private readonly FrameViewWithHeader _breakCard;
    private readonly DateTimeTimerView _timer;
    private readonly WatchVideoButton _watch;
    private WeeklyChallengeSlot? _slot;

    public WeeklyChallengeSlotView(Game game)
    {
        ChallengeView = new WeeklyChallengeView(game);
        _watch = new WatchVideoButton(game.PopupManager, "laps_watch", () => _slot?.SpeedupCooldown() != false).Align(CrossAlignment.Fill);
        var (clock, timer) = (Build.Picture(), Build.Timer());
        clock.Show(Resources.Pictures["icon-clock-large"], shadow: null);
        _timer = timer.Object.Add(new DateTimeTimerView(timer.Words!));
        _breakCard = Build.Card("laps_break", Tone.Gray, clock, timer, _watch).WithLongTitle().Wide(WeeklyChallengeView.Width).High(WeeklyChallengeView.Height);
        HoverTooltip.On(ChallengeView.SkipButton, "laps_finish_now");
        HoverTooltip.On(ChallengeView.DiscardButton, () => new UIText(Localization.Format(
            Localization.Key("laps_give_up"), Localization.TimeSpan(_slot!.NextCooldown, hideSecondPartWhenZero: true))));
        ChallengeView.DiscardButton.Clicked += () => _slot?.DiscardChallenge();
        ChallengeView.SkipButton.Button.Clicked += () => _slot?.TrySkipChallenge();
        Build.Row(0, ChallengeView, _breakCard).Object.Add(this);
    }

    public WeeklyChallengeView ChallengeView { get; }

    public Component DiscardButtonTutorialMaskArea => ChallengeView.DiscardButton;

    public void Initialize(WeeklyChallengeSlot slot)
    {
        _slot = slot;
        _watch.Initialize(slot.VideoAdsManager);
        Listen(UpdateVisuals, on => slot.ChallengeChangedEvent += on, on => slot.ChallengeChangedEvent -= on);
        UpdateVisuals();
    }

    public void Deinitialize()
    {
        StopListening();
        _slot = null;
        ChallengeView.Deinitialize();
    }

    private void UpdateVisuals()
    {
        var challenge = _slot!.CurrentChallenge;
        ChallengeView.Object.IsActive = challenge != null;
        _breakCard.Object.IsActive = challenge == null;
        if (challenge != null)
        {
            ChallengeView.Initialize(challenge);
            _timer.StopTimer();
            return;
        }
        ChallengeView.Deinitialize();
        _timer.StartTimer(_slot.CooldownEndTime);
        _watch.IsOffered = _slot.IsOnCooldown;
    }
}
