using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>Winter, a staircase of parcels, and somebody who knows what to do next.</summary>
public sealed class PresentsEventPopup : Popup<PresentsEventPopupRequest>, IPopupTemplate
{
    private const float PersonHeight = 740;

    private Core.Game _game = null!;

    public required ParcelStairs Stairs { get; init; }

    public required QVBText TitleText { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public required Image Speaker { get; init; }

    public required QVBText FactText { get; init; }

    public required QVBText JokeText { get; init; }

    public required EventHost Host { get; init; }

    /// <summary>The parcels that wait to be unwrapped.</summary>
    public required QVBText PresentsText { get; init; }

    public override string AnalyticsScreenName => "presents_event";

    // What waits when the time is over needs an answer.
    public override bool CanPressBackButton => base.CanPressBackButton && CanLeave;

    public override bool CanPressModalBackground => false;

    private PresentsEvent? Event => Request?.PresentsEvent;

    private bool CanLeave => Event?.CurrentState is not GameplayEventState.Expired || !Event.CanCollectMilestone;

    public static Popup Create()
    {
        var (speaker, fact, joke) = (Person("suvi-laugh", PersonHeight), Strong().Middle().Wrapped(), Body().Quiet().Middle().Wrapped());
        var (banner, timer, info, close) = (Banner("event_parcels_title"), Timer(), Tool("info", size: 64), Close());
        var (words, presents) = (EventParts.Says(fact, joke), Chip("present"));
        var stairs = New("Track").Add(new ParcelStairs());
        var stage = EventParts.Plane("Scene")
            .With(Falling("ui-parcel-falling-b", 0.75f, 7), 0, 0, 640, 330)
            .With(Falling("ui-parcel-falling", 1.2f, 5), 0, 0, 900, 360)
            .Lay(stairs, default)
            .Over(banner.With(timer, 0.5f, 1, 0, 14).With(info, 1, 0.5f, 76), 0.5f, 0, 0, 36)
            .With(presents, 0, 0, 960, 214);
        var front = EventParts.Plane("Front")
            .Over(speaker, 0, 1, EventParts.SuviAside, 0)
            .Over(words, 0, 0, 36, 176);
        var ground = EventParts.Plane("Ground").Over(EventParts.Snow(3600, 376), 0.5f, 1);
        foreach (var (x, y, scale) in new[] { (520f, 744f, 1.2f), (716, 728, 1.5f), (930, 736, 1), (1880, 780, 1.7f) })
            ground.Put("snowyFir", x, y, scale);
        var sky = Feast(Tone.Blue, 0.85f, 0.3f, hasConfetti: false)
            .With(EventParts.Snowfall(), 0.5f, 0, 0, -40)
            .Lay(EventParts.Scene(ground, isCentred: true), default)
            .Lay(EventParts.Scene(stage, isCentred: true), default)
            .Lay(EventParts.Scene(front), default)
            .Over(close, 1, 0, -24, 24);
        var popup = new PresentsEventPopup
        {
            Stairs = stairs,
            TitleText = banner.Object.GetInChildren<QVBText>().First(),
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            Speaker = speaker,
            FactText = fact,
            JokeText = joke,
            Host = stage.Object.Add(new EventHost(speaker, words)),
            PresentsText = presents.Words!,
        };
        stairs.PressedEvent += popup.OnStepPressed;
        info.Clicked += popup.OnInfoClicked;
        close.Clicked += popup.OnCloseClicked;
        return popup.In(sky, stairs);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
        Host.Initialize<PresentsEventPopupTutorial>(_game.Get<TutorialManager>());
    }

    protected override void OnPopupOpen(PresentsEventPopupRequest request)
    {
        var current = request.PresentsEvent;
        current.TrackEventPopupShown();
        TitleText.LocalizedString = current.Title;
        Speaker.Sprite = CharacterSpriteAssetCollection.GetAsset(CharacterType.PresentsEvent);
        TimerView.Object.IsActive = current.CurrentState is GameplayEventState.Enabled;
        TimerView.StartTimer(current.EndTime);
        current.StateChangedEvent += OnStateChanged;
        current.MilestoneCollectedEvent += OnMilestoneCollected;
        _game.Balance.BalanceChangedEvent += OnBalanceChanged;
        UpdateContent();
    }

    protected override void OnPopupClosed()
    {
        if (Event is { } current)
        {
            current.StateChangedEvent -= OnStateChanged;
            current.MilestoneCollectedEvent -= OnMilestoneCollected;
        }
        _game.Balance.BalanceChangedEvent -= OnBalanceChanged;
        TimerView.StopTimer();
        base.OnPopupClosed();
    }

    protected override void OnHandleCloseClicked()
    {
        if (Event is not { CurrentState: GameplayEventState.Expired } current)
        {
            base.OnHandleCloseClicked();
            return;
        }
        _game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("presents_event_last_chance")
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetTexts(Localization.Key("conflict_title"), Localization.Key("last_chance_reward"))
            .SetLeftButton(Localization.Key("parcels_leave"), () =>
            {
                current.IgnoreLastChanceReward();
                ClosePopup();
            }, ButtonStyleType.RectangleLarge_Red)
            .SetRightButton(Localization.Key("parcels_stay"), buttonStyleType: ButtonStyleType.RectangleLarge_Green));
    }

    private static Component Falling(string name, float scale, float seconds)
    {
        var sprite = Resources.Pictures[name];
        var parcel = Picture(sprite, sprite.Size.X * scale, sprite.Size.Y * scale);
        parcel.Object.Add(new Tweener(
            Tween.Shift(new Vector2(0, 30), new Vector2(0, -40)).Over(seconds, Ease.ThereAndBack),
            Tween.Rotation(-4, 4).Over(seconds, Ease.ThereAndBack))
        { Loop = true, PlayOnStart = true });
        return parcel;
    }

    private void UpdateContent()
    {
        if (Event is not { } current)
            return;
        Stairs.Show(current, _game.Balance);
        var presents = _game.Balance.GetValue(CurrencyType.Present);
        PresentsText.LocalizedString = Localization.Integer(presents);
        (FactText.LocalizedString, JokeText.LocalizedString) = current switch
        {
            { CanCollectMilestone: true } => (Localization.Key("parcels_ready"), Localization.Key("parcels_joke")),
            { CurrentState: GameplayEventState.Expired } =>
                (Localization.Key("parcels_last_chance"), Localization.Key("parcels_last_chance_joke")),
            _ when presents > 0 => (
                Localization.Format(Localization.PluralKey("parcels_to_unwrap", presents), Localization.Integer(presents)),
                Localization.Key("parcels_to_unwrap_joke")),
            _ => (Localization.Key("parcels_catch"), current.Assets?.ConvertText ?? Localization.Key("parcels_joke")),
        };
    }

    private void OnStepPressed(RewardTrackMilestone milestone)
    {
        AudioManager.PlayClip(Clip.QuestComplete);
        if (milestone == Event?.LastChanceMilestone)
            Event.CollectLastChanceReward();
        else if (milestone.CanCollect)
            Event?.Collect(milestone);
    }

    private void OnInfoClicked()
    {
        if (Event?.Assets is { } assets)
            _game.PopupManager.RequestInActiveSequence(
                new PresentsEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Tutorial, assets, closeCallback: null));
    }

    private void OnMilestoneCollected(RewardTrackMilestone milestone) => UpdateContent();

    private void OnBalanceChanged(Currencies before, Currencies after, FlyingCurrenciesData flyingData)
    {
        if (before.GetValue(CurrencyType.Ticket) != after.GetValue(CurrencyType.Ticket)
            || before.GetValue(CurrencyType.Present) != after.GetValue(CurrencyType.Present))
            UpdateContent();
    }

    private void OnStateChanged(GameplayEventState state)
    {
        if (state is GameplayEventState.Expired or GameplayEventState.Ended)
            ClosePopup();
    }
}
