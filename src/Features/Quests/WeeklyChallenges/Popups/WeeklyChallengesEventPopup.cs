using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>
/// Shows the three weekly challenges. The laps that they pay move a runner along a track to the building that the player can win.
/// </summary>
public sealed class WeeklyChallengesEventPopup : Popup<WeeklyChallengesEventPopupRequest>
{
    private const float CoachHeight = 740;

    private readonly Game _game;
    private readonly WeeklyChallengesEventRewardBar _rewardBar;
    private readonly QVBText _title;
    private readonly DateTimeTimerView _timer;
    private readonly Image _coach = Build.Person("juna-welcome", CoachHeight);
    private readonly QVBText _fact = Build.Strong().Middle().Wrapped();

    public WeeklyChallengesEventPopup(GameStage stage)
    {
        _game = stage.Game;
        var (scene, board) = (EventScreenParts.Plane("Field"), EventScreenParts.Plane("Board"));
        _rewardBar = new WeeklyChallengesEventRewardBar(scene, _game.PopupManager);
        SlotViews = [.. Enumerable.Range(0, WeeklyChallengesEvent.ChallengeCount).Select(_ => new WeeklyChallengeSlotView(_game))];
        TasksTutorialMaskArea = Build.Row(Build.Far, [.. SlotViews]);
        var words = EventScreenParts.Says(_fact, Build.Body("laps_joke").Quiet().Middle().Wrapped());
        var banner = Build.Banner("laps_name", Tone.Purple);
        var timer = Build.Timer();
        var info = Build.IconButton("info", size: 64);
        var close = Build.Close();
        _title = banner.Object.GetInChildren<QVBText>().First();
        _timer = timer.Object.Add(new DateTimeTimerView(timer.Words!));
        scene.Over(_coach, 0, 1, -76, 0).Over(words, 0, 0, 36, 190);
        board
            .Over(TasksTutorialMaskArea, 0, 0, 494, 190)
            .Over(banner.With(timer, 0.5f, 1, 0, 14).With(info, 1, 0.5f, 76), 0.5f, 0, 26, 24);
        var lawn = Build.New("Lawn").Add(new CelebrationBackground(Colour.Hex(0x9AD546), Colour.Hex(0x3D9B45), new(0.88f, 0.27f)));
        lawn.Object.Rect.Fill();
        lawn.With(Build.New("Stripes").Add(new Rays()), 0.88f, 0.27f)
            .Lay(EventScreenParts.Scene(scene), default)
            .Lay(EventScreenParts.Scene(board, isCentred: true), default)
            .Over(close, 1, 0, -24, 24);
        scene.Object.Add(new EventCharacter(_coach, words)).Initialize<WeeklyChallengesEventPopupTutorial>(_game.TutorialManager);
        lawn.Object.Add(new CurrencyAnimatorTargetFinder
        {
            Priority = 1,
            CurrencyTargets = { [CurrencyType.WeeklyChallengeEventScore] = _rewardBar.CurrencyAnimationTarget },
        });
        _rewardBar.FinishedRunningEvent += CloseIfWon;
        info.Clicked += OnInfoClicked;
        close.Clicked += OnCloseClicked;
        this.In(lawn, SlotViews);
    }

    public IReadOnlyList<WeeklyChallengeSlotView> SlotViews { get; }

    public Component WeeklyRewardTutorialMaskArea => _rewardBar.Reward;

    public Component TasksTutorialMaskArea { get; }

    public Component ProgressTutorialMaskArea => _rewardBar.Score;

    public override string AnalyticsScreenName => "weekly_challenges_event";

    /// <summary>Gets the button that discards a challenge, for the tutorial. Null while all slots are empty.</summary>
    public Component? GetSkipTasksTutorialMaskArea() =>
        SlotViews.Select(slot => slot.DiscardButtonTutorialMaskArea).FirstOrDefault(button => button.Object.IsActiveInScene);

    protected override void OnPopupOpen(WeeklyChallengesEventPopupRequest request)
    {
        var current = request.WeeklyChallengesEvent;
        current.TrackEventPopupShown();
        _title.LocalizedString = Localization.Format(
            Localization.Key("challenges_event_title_exclamation"), current.Title ?? Localization.Key("laps_name"));
        _coach.Sprite = CharacterSpriteAssetCollection.GetAsset(CharacterType.WeeklyChallengesEvent);
        _fact.LocalizedString = current.LiveOpsEvent.TaskText;
        _timer.StartTimer(current.EndTime);
        for (var index = 0; index < SlotViews.Count; index++)
            SlotViews[index].Initialize(current.ChallengeSlots[index]);
        _rewardBar.Initialize(current);
        Listen(OnStateChanged, on => current.StateChangedEvent += on, on => current.StateChangedEvent -= on);
    }

    protected override void OnPopupClosed()
    {
        foreach (var slot in SlotViews)
            slot.Deinitialize();
        _rewardBar.Deinitialize();
        Request?.WeeklyChallengesEvent.ResetRequireAttention();
        base.OnPopupClosed();
    }

    // Otherwise the player could still pay for laps that no longer count.
    private void OnStateChanged(GameplayEventState state)
    {
        if (state is GameplayEventState.Expired or GameplayEventState.Ended)
            ClosePopup();
    }

    // The building, or a chest that was the reward of a challenge, is shown when this popup is closed.
    private void CloseIfWon()
    {
        if (Request?.WeeklyChallengesEvent.IsWon == true || _game.PopupManager.IsPopupRequested<TreasureChestPopupRequest>())
            OnCloseClicked();
    }

    private void OnInfoClicked()
    {
        if (Request?.WeeklyChallengesEvent is { Assets: not null, LiveOpsEvent: var liveOpsEvent })
            _game.PopupManager.RequestInActiveSequence(
                new WeeklyChallengesEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Tutorial, liveOpsEvent, closeCallback: null));
    }
}
