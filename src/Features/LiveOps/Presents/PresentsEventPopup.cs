using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>Shows the reward track of the presents event as stairs of parcels, beside a character who says what to do next.</summary>
public sealed class PresentsEventPopup : Popup<PresentsEventPopupRequest>
{
    private const float PersonHeight = 740;

    private readonly Game _game;
    private readonly PresentsTrackView _stairs;
    private readonly QVBText _title, _fact = Strong().Middle().Wrapped(), _joke = Body().Quiet().Middle().Wrapped();
    private readonly IconLabel _presents = CurrencyPicture.On(Chip(), CurrencyType.Present);
    private readonly IconLabel _tickets = CurrencyPicture.On(Chip(), CurrencyType.Ticket);
    private readonly Image _converter = Picture(null, 92, 92);
    private readonly Stack _conversion;
    private readonly QVBButton _close = Close();

    public PresentsEventPopup(GameStage stage)
    {
        _game = stage.Game;
        var banner = Banner("event_parcels_title");
        var timer = Timer();
        var info = IconButton("info", size: 64);
        var words = EventScreenParts.Says(_fact, _joke);
        _title = banner.Object.GetInChildren<QVBText>().First();
        TimerView = timer.Object.Add(new DateTimeTimerView(timer.Words!));
        _stairs = New("Track").Add(new PresentsTrackView(building => _game.PopupManager.RequestInActiveSequence(
            new InfoBuildingPopupRequest(building, BuildingObtainSource.PresentsEvent))));
        _stairs.RewardClickedEvent += OnRewardClicked;
        info.Clicked += OnInfoClicked;
        _close.Clicked += OnCloseClicked;
        _conversion = Row(Near, _presents, _converter, _tickets);

        var scene = EventScreenParts.Plane("Scene")
            .With(Falling("ui-parcel-falling-b", 0.75f, 7), 0, 0, 640, 330)
            .With(Falling("ui-parcel-falling", 1.2f, 5), 0, 0, 900, 440)
            .Lay(_stairs, default)
            .With(RewardsTutorialMaskArea, 0, 0, 1204, 623)
            .Over(banner.With(timer, 0.5f, 1, 0, 14).With(info, 1, 0.5f, 76), 0.5f, 0, 0, 36)
            .With(_conversion, 0, 0, 960, 220);
        var front = EventScreenParts.Plane("Front")
            .Over(Speaker, 0, 1, EventScreenParts.SuviAside, 0)
            .Over(words, 0, 1, 36, -EventScreenParts.SuviBalloonBottom);
        var ground = EventScreenParts.Plane("Ground").Over(EventScreenParts.Snow(3600, 376), 0.5f, 1);
        foreach (var (x, y, scale) in new[] { (520f, 744f, 1.2f), (716, 728, 1.5f), (930, 736, 1), (1880, 780, 1.7f) })
            ground.Put("snowyFir", x, y, scale);
        scene.Object.Add(new EventCharacter(Speaker, words)).Initialize<PresentsEventPopupTutorial>(_game.TutorialManager);
        this.In(
            Celebration(Tone.Blue, 0.85f, 0.3f, hasConfetti: false)
                .With(EventScreenParts.Snowfall(), 0.5f, 0, 0, -40)
                .Lay(EventScreenParts.Scene(ground, isCentred: true), default)
                .Lay(EventScreenParts.Scene(scene, isCentred: true), default)
                .Lay(EventScreenParts.Scene(front), default)
                .Over(_close, 1, 0, -24, 24),
            _stairs);
    }

    public DateTimeTimerView TimerView { get; }

    public Component RewardsTutorialMaskArea { get; } = New("Steps").Add(new Placement()).Wide(1400).High(854);

    public Image Speaker { get; } = Person("suvi-laugh", PersonHeight);

    public override string AnalyticsScreenName => "presents_event";

    public override bool CanPressModalBackground => false;

    // When the time is over, the player must first collect the rewards that they have reached.
    protected override bool CanCloseManually => base.CanCloseManually && CanLeave;

    private PresentsEvent? Event => Request?.PresentsEvent;

    private bool CanLeave => Event?.CurrentState is not GameplayEventState.Expired || !Event.CanCollectMilestone;

    protected override void OnPopupOpen(PresentsEventPopupRequest request)
    {
        var current = request.PresentsEvent;
        current.TrackEventPopupShown();
        _title.LocalizedString = current.Title;
        Speaker.Sprite = CharacterSpriteAssetCollection.GetAsset(CharacterType.PresentsEvent);
        _converter.Sprite = current.Assets?.BuildingIconImage;
        TimerView.Object.IsActive = current.CurrentState is GameplayEventState.Enabled;
        TimerView.StartTimer(current.EndTime);
        Listen<Action<GameplayEventState>>(OnStateChanged, on => current.StateChangedEvent += on, on => current.StateChangedEvent -= on);
        Listen<Action<RewardTrackMilestone>>(
            OnMilestoneCollected, on => current.MilestoneCollectedEvent += on, on => current.MilestoneCollectedEvent -= on);
        Listen<Action<Currencies, CurrenciesEarnedReason>>(
            OnCurrenciesEarned, on => _game.Balance.CurrenciesEarnedEvent += on, on => _game.Balance.CurrenciesEarnedEvent -= on);
        _stairs.ReturnToCurrentStep();
        UpdateContent();
    }

    protected override void OnPopupClosed()
    {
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
            .SetLeftButton(Localization.Key("download_manager_confirm"), () =>
            {
                current.IgnoreLastChanceReward();
                ClosePopup();
            })
            .SetRightCancelButton());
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

    /// <param name="delay">Seconds before new tickets appear on the track.</param>
    private void UpdateContent(float delay = 0)
    {
        if (Event is not { } current)
            return;
        _close.Object.IsActive = CanLeave;
        _stairs.Show(current, _game.Balance, delay);
        current.OnProgressShown(current.ShownTickets);
        _presents.Words!.LocalizedString = Localization.Integer(_game.Balance.GetValue(CurrencyType.Present));
        _tickets.Words!.LocalizedString = Localization.Integer(current.Tickets);
        _conversion.Object.IsActive = current.CurrentState is not GameplayEventState.Expired;
        (_fact.LocalizedString, _joke.LocalizedString) = current switch
        {
            { CurrentState: not GameplayEventState.Expired } => (
                Localization.Format(
                    Localization.Key("presents_event_collect_presents"),
                    current.GetPresentLocalization(isPlural: true), WheelOfFortune.LocalizedName),
                current.Assets?.ConvertText),
            { CanCollectMilestone: true } => (Localization.Key("parcels_ready"), Localization.Key("parcels_joke")),
            _ => (Localization.Key("parcels_last_chance"), Localization.Key("parcels_last_chance_joke")),
        };
    }

    private void OnRewardClicked(RewardTrackMilestone milestone)
    {
        AudioManager.PlayClip(Clip.QuestComplete);
        if (milestone == Event?.LastChanceMilestone)
            Event.CollectLastChanceReward();
        else if (milestone.CanCollect)
            Event?.Collect(milestone);
    }

    private void OnInfoClicked()
    {
        if (Event is { Assets: not null, LiveOpsEvent: var liveOpsEvent })
            _game.PopupManager.RequestInActiveSequence(
                new PresentsEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Tutorial, liveOpsEvent, closeCallback: null));
    }

    private void OnMilestoneCollected(RewardTrackMilestone milestone) => UpdateContent(delay: 1);

    // The event has subscribed earlier, so its milestones are up to date here.
    private void OnCurrenciesEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (currencies.ContainsPositive(CurrencyType.Ticket) || currencies.ContainsPositive(CurrencyType.Present))
            UpdateContent();
    }

    private void OnStateChanged(GameplayEventState state)
    {
        if (state is GameplayEventState.Expired or GameplayEventState.Ended)
            ClosePopup();
    }
}
