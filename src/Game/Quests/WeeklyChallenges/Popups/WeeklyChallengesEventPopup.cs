using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>
/// A week of challenges: three of them on a lawn, and a runner who takes their laps along the track to the building that one wins.
/// </summary>
public sealed class WeeklyChallengesEventPopup : Popup<WeeklyChallengesEventPopupRequest>, IPopupTemplate
{
    private const float CoachHeight = 740;

    private Core.Game _game = null!;

    public required WeeklyChallengesEventRewardBar RewardBar { get; init; }

    public required IReadOnlyList<WeeklyChallengeSlotView> SlotViews { get; init; }

    public required QVBText TitleText { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public required Image Coach { get; init; }

    public required QVBText CoachText { get; init; }

    public required EventHost Host { get; init; }

    public override string AnalyticsScreenName => "weekly_challenges_event";

    public static Popup Create()
    {
        var (scene, board) = (EventParts.Plane("Field"), EventParts.Plane("Board"));
        var bar = WeeklyChallengesEventRewardBar.Create(scene);
        WeeklyChallengeSlotView[] slots = [.. Enumerable.Range(0, WeeklyChallengesEvent.ChallengeCount).Select(_ => WeeklyChallengeSlotView.Create())];
        var (coach, fact, joke) = (Build.Person("juna-welcome", CoachHeight), Build.Strong().Middle().Wrapped(), Build.Body("laps_joke").Quiet().Middle().Wrapped());
        var words = EventParts.Says(fact, joke);
        var (banner, timer, info, close) = (Build.Banner("laps_name", Tone.Purple), Build.Timer(), Build.Tool("info", size: 64), Build.Close());
        scene.Over(coach, 0, 1, -76, 0).Over(words, 0, 0, 36, 190);
        board
            .Over(Build.Row(Build.Far, slots), 0, 0, 494, 190)
            .Over(banner.With(timer, 0.5f, 1, 0, 14).With(info, 1, 0.5f, 76), 0.5f, 0, 26, 24);
        var lawn = Build.New("Lawn").Add(new FeastSky { Bright = Colour.Hex(0x9AD546), Deep = Colour.Hex(0x3D9B45), Light = new(0.88f, 0.27f) });
        lawn.Object.Rect.Fill();
        lawn.With(Build.New("Stripes").Add(new LightRays()), 0.88f, 0.27f)
            .Lay(EventParts.Scene(scene), default)
            .Lay(EventParts.Scene(board, isCentred: true), default)
            .Over(close, 1, 0, -24, 24);
        var popup = new WeeklyChallengesEventPopup
        {
            RewardBar = bar,
            SlotViews = slots,
            TitleText = banner.Object.GetInChildren<QVBText>().First(),
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            Coach = coach,
            CoachText = fact,
            Host = scene.Object.Add(new EventHost(coach, words)),
        };
        lawn.Object.Add(new CurrencyAnimatorTargetFinder
        {
            Priority = 1,
            CurrencyTargets = { [CurrencyType.WeeklyChallengeEventScore] = bar.CurrencyAnimationTarget },
        });
        bar.FinishedRunningEvent += popup.MakeRoomForReward;
        info.Clicked += popup.OnInfoClicked;
        close.Clicked += popup.OnCloseClicked;
        return popup.In(lawn, slots);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
        Host.Initialize<WeeklyChallengesEventPopupTutorial>(_game.Get<TutorialManager>());
    }

    protected override void OnPopupOpen(WeeklyChallengesEventPopupRequest request)
    {
        var current = request.WeeklyChallengesEvent;
        current.TrackEventPopupShown();
        TitleText.LocalizedString = current.Title ?? Localization.Key("laps_name");
        Coach.Sprite = CharacterSpriteAssetCollection.GetAsset(CharacterType.WeeklyChallengesEvent);
        CoachText.LocalizedString = Localization.Format(Localization.Key("laps_fact"), Localization.Integer(current.Target));
        TimerView.StartTimer(current.EndTime);
        for (var index = 0; index < SlotViews.Count; index++)
            SlotViews[index].Initialize(current.ChallengeSlots[index], _game);
        RewardBar.Initialize(current);
        current.StateChangedEvent += OnStateChanged;
    }

    protected override void OnPopupClosed()
    {
        foreach (var slot in SlotViews)
            slot.Deinitialize();
        RewardBar.Deinitialize();
        if (Request?.WeeklyChallengesEvent is { } current)
        {
            current.StateChangedEvent -= OnStateChanged;
            current.ResetRequireAttention();
        }
        base.OnPopupClosed();
    }

    // Nobody shall pay for laps that no longer count.
    private void OnStateChanged(GameplayEventState state)
    {
        if (state is GameplayEventState.Expired or GameplayEventState.Ended)
            ClosePopup();
    }

    private void MakeRoomForReward()
    {
        if (Request?.WeeklyChallengesEvent.HasPendingReward == true)
            ClosePopup();
    }

    private void OnInfoClicked()
    {
        if (Request?.WeeklyChallengesEvent is { Assets: { } assets } current)
            _game.PopupManager.RequestInActiveSequence(new WeeklyChallengesEventHelpPopupRequest(
                BaseEventHelpPopupRequest.ContentType.Tutorial, assets, current.Properties, closeCallback: null));
    }
}
