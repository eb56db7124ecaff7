using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The rewards for coming back, on a way of days. Whoever finds one due leaves by taking it.</summary>
public sealed class DailyProgressPopup : Popup<DailyProgressPopupRequest>, IPopupTemplate
{
    private const int RewardCount = 5;
    private const float WayHeight = 26;

    private DailyProgressManager? _dailyProgressManager;

    public required IReadOnlyList<DailyProgressRewardView> RewardViews { get; init; }

    public required BarFill Way { get; init; }

    public required NumberTweener NumberTweener { get; init; }

    public required QVBText BodyText { get; init; }

    public required QVBButton CollectButton { get; init; }

    public required QVBButton LeaveButton { get; init; }

    public override string AnalyticsScreenName => "daily_progress";

    public static Popup Create()
    {
        DailyProgressRewardView[] views = [.. Enumerable.Range(0, RewardCount).Select(_ => DailyProgressRewardView.Create())];
        var row = Build.Row(Build.Tight, [.. views.Select(view => view.Grow())]);
        var way = Build.Progress(height: WayHeight);
        Placement.Of(way).IgnoresLayout = true;
        var foot = (DailyProgressRewardView.DayHeight - WayHeight) / 2;
        row.Lay(way, new Insets(0, foot, 0, DailyProgressRewardView.Height - foot - WayHeight));
        way.Object.SiblingIndex = 0;

        var body = Build.Strong().Quiet().Middle();
        var (collect, leave) = (Build.Button("collect").AtLeast(340), Build.Button("continue_message_simple").AtLeast(340));
        var popup = new DailyProgressPopup
        {
            RewardViews = views,
            Way = way.Fill,
            NumberTweener = way.Object.Add(new NumberTweener()),
            BodyText = body,
            CollectButton = collect,
            LeaveButton = leave,
        };
        collect.Clicked += popup.Collect;
        leave.Clicked += popup.OnCloseClicked;
        return popup.In(Build.Window(
            "welcome_back",
            Tone.Blue,
            Build.Column(Build.Far, body, row),
            Build.Row(Build.Near, collect, leave),
            width: Build.Large,
            canClose: false));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _dailyProgressManager = stage.Game.DailyProgressManager;
        _dailyProgressManager.RewardCollectedEvent += OnCloseClicked;
    }

    protected override void OnPopupOpen(DailyProgressPopupRequest request)
    {
        var manager = _dailyProgressManager!;
        for (var index = 0; index < RewardViews.Count; index++)
            RewardViews[index].Initialize(manager.Rewards[index]);
        CollectButton.Object.IsActive = manager.HasPendingReward;
        LeaveButton.Object.IsActive = !manager.HasPendingReward;

        // On his first day nobody comes back.
        Window!.Header.SetTitle(Localization.Key(manager.CurrentDay > 1 ? "welcome_back" : "daily_progress_first_day"));
        var days = manager.ProgressRemaining;
        BodyText.LocalizedString = manager.HasPendingReward
            ? Localization.Key("daily_progress_body")
            : Localization.Format(Localization.PluralKey("days_to_go", days), Localization.Integer(days));

        // From where the player was yesterday.
        ShowWay(GetWay(manager.CurrentDay - 1));
        NumberTweener.StartTweening(GetWay(manager.CurrentDay - 1), GetWay(manager.CurrentDay), ShowWay);
    }

    protected override void OnDestroyed()
    {
        if (_dailyProgressManager != null)
            _dailyProgressManager.RewardCollectedEvent -= OnCloseClicked;
        base.OnDestroyed();
    }

    private void ShowWay(decimal share) => Way.Amount = (float)share;

    // Each reward stands in the middle of its part.
    private decimal GetWay(int day)
    {
        var passed = 0m;
        foreach (var reward in _dailyProgressManager!.Rewards)
        {
            var length = passed == 0 ? 0.5m : 1;
            if (day < reward.Target)
                return (passed + (length * Math.Max(0, day - reward.Start) / (reward.Target - reward.Start))) / RewardCount;
            passed += length;
        }
        return 1;
    }

    private void Collect() => _dailyProgressManager!.Rewards.First(reward => reward.State == DailyRewardState.Pending)?.Collect();
}
