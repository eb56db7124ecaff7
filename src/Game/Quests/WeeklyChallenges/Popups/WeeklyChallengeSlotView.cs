using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>A place for a challenge: its card, or how long the break lasts.</summary>
public sealed class WeeklyChallengeSlotView : Component
{
    private Core.Game _game = null!;
    private WeeklyChallengeSlot? _slot;

    public required WeeklyChallengeView ChallengeView { get; init; }

    public required Card BreakCard { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public required QVBButton WatchVideoButton { get; init; }

    public static WeeklyChallengeSlotView Create()
    {
        var (challenge, clock, timer) = (WeeklyChallengeView.Create(), Build.House(), Build.Timer());
        clock.Show(Resources.Pictures["icon-clock-large"], shadow: null);
        var watch = Build.Button("laps_watch", Tone.Blue, "video").Stand(Stand.Fill);
        var card = Build.Card("laps_break", Tone.Gray, clock, timer, watch).Wide(WeeklyChallengeView.Width).High(WeeklyChallengeView.Height);
        var view = Build.Row(0, challenge, card).Object.Add(new WeeklyChallengeSlotView
        {
            ChallengeView = challenge,
            BreakCard = card,
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            WatchVideoButton = watch,
        });
        HoverNote.On(challenge.SkipButton, "laps_finish_now");
        HoverNote.On(challenge.DiscardButton, () => new UIText(Localization.Format(
            Localization.Key("laps_give_up"), Localization.TimeSpan(view._slot!.NextCooldown, hideSecondPartWhenZero: true))));
        challenge.DiscardButton.Clicked += () => view._slot?.DiscardChallenge();
        challenge.SkipButton.Button.Clicked += () => view._slot?.TrySkipChallenge();
        watch.Clicked += () => view._slot?.SpeedupCooldown();
        return view;
    }

    public void Initialize(WeeklyChallengeSlot slot, Core.Game game)
    {
        (_slot, _game) = (slot, game);
        slot.ChallengeChangedEvent += UpdateVisuals;
        UpdateVisuals();
    }

    public void Deinitialize()
    {
        _slot?.ChallengeChangedEvent -= UpdateVisuals;
        _slot = null;
        ChallengeView.Deinitialize();
    }

    protected override void OnDestroyed() => Deinitialize();

    private void UpdateVisuals()
    {
        var challenge = _slot!.CurrentChallenge;
        ChallengeView.Object.IsActive = challenge != null;
        BreakCard.Object.IsActive = challenge == null;
        if (challenge != null)
        {
            ChallengeView.Initialize(challenge, _game);
            TimerView.StopTimer();
            return;
        }
        ChallengeView.Deinitialize();
        TimerView.StartTimer(_slot.CooldownEndTime);
        WatchVideoButton.Object.IsActive = _slot.IsOnCooldown && _game.VideoAdsManager.IsReady;
    }
}
