using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows the daily rewards above a progress bar. If a reward is due, the player closes the popup by collecting it.</summary>
public sealed class DailyProgressPopup : Popup<DailyProgressPopupRequest>
{
    private const int RewardCount = 5;
    private const float BarHeight = 26, BalloonSize = 84;

    private readonly DailyProgressManager _manager;
    private readonly DailyProgressRewardView[] _rewards = [.. Enumerable.Range(0, RewardCount).Select(_ => new DailyProgressRewardView())];
    private readonly ProgressBarWithText _progressBar = Build.Progress(height: BarHeight);
    private readonly NumberTweener _progressTweener;
    private readonly QVBText _today = Build.Text(default, new TextSize(28, true)).Middle();
    private readonly Image _balloon = Build.Picture(Resources.Pictures["ui-balloon"], BalloonSize, BalloonSize);
    private readonly QVBText _text = Build.Strong("daily_progress_body").Quiet().Middle();
    private readonly QVBButton _leaveButton = Build.Button().AtLeast(340);

    public DailyProgressPopup(GameStage stage)
    {
        _manager = stage.Game.DailyProgressManager;
        Listen(OnCloseClicked, on => _manager.RewardCollectedEvent += on, on => _manager.RewardCollectedEvent -= on);
        CollectButton.Clicked += () => _manager.PendingReward?.Collect();
        _leaveButton.Clicked += OnCloseClicked;

        // The progress bar lies behind the numbers of the days.
        _progressTweener = _progressBar.Object.Add(new NumberTweener { Duration = 0.8f });
        Placement.Of(_progressBar).IgnoresLayout = true;
        var foot = (DailyProgressRewardView.DayHeight - BarHeight) / 2;
        var row = Build.Row(Build.Near, [.. _rewards.Select(view => view.Grow())])
            .Lay(_progressBar, new Insets(0, foot, 0, DailyProgressRewardView.Height - foot - BarHeight));
        _progressBar.Object.SiblingIndex = 0;
        row.With(_balloon.With(_today, 0.5f, 0.42f), 0, 1, 0, -foot - BarHeight - (BalloonSize / 2));
        _progressTweener.FinishedTweeningEvent += OnArrived;
        this.In(Build.PopupFrame(
            "welcome_back",
            Tone.Blue,
            Build.Column(Build.Far, _text, row),
            Build.Row(Build.Near, CollectButton, _leaveButton),
            width: Build.Large,
            canClose: false));
    }

    public QVBButton CollectButton { get; } = Build.Button("open_reward").AtLeast(340);

    public override string AnalyticsScreenName => "daily_progress";

    protected override void OnPopupOpen(DailyProgressPopupRequest request)
    {
        for (var index = 0; index < RewardCount; index++)
            _rewards[index].Initialize(_manager.Rewards[index], isLocked: _manager.Rewards[index].Target == _manager.CurrentDay);
        CollectButton.Object.IsActive = _manager.HasPendingReward;
        _leaveButton.Object.IsActive = !_manager.HasPendingReward;

        // A new player can't be welcomed back.
        Window!.Header.SetTitle(Localization.Key(_manager.CurrentDay > 1 ? "welcome_back" : "daily_progress_first_day"));
        _text.Object.IsActive = _manager.HasPendingReward;
        var days = _manager.ProgressRemaining;
        _leaveButton.Texts[0].LocalizedString = Localization.Format(Localization.PluralKey("days_to_go", days), Localization.Integer(days));

        // The animation starts with yesterday's progress.
        _today.LocalizedString = Localization.Integer(_manager.CurrentDay);
        _balloon.Object.IsActive = true;
        ShowProgress(GetProgress(_manager.CurrentDay - 1));
        _progressTweener.StartTweening(GetProgress(_manager.CurrentDay - 1), GetProgress(_manager.CurrentDay), ShowProgress);
    }

    private void ShowProgress(decimal share)
    {
        _progressBar.Fill.Amount = (float)share;
        var place = (float)share * _progressBar.Object.Rect.Rect.Width;
        _balloon.Transform.Shift = new Vector2(TextDirection.IsRightToLeft ? -place : place, 0);
    }

    // On a day with a reward, the number below the reward replaces the balloon with the number of the day.
    private void OnArrived()
    {
        var today = _manager.Rewards.Take(RewardCount).ToList().FindIndex(reward => reward.Target == _manager.CurrentDay);
        _balloon.Object.IsActive = today < 0;
        if (today >= 0)
            _rewards[today].Unlock();
    }

    // All rewards have an equal part of the bar, with the reward in its middle.
    private decimal GetProgress(int day)
    {
        var passed = 0m;
        foreach (var reward in _manager.Rewards)
        {
            var length = passed == 0 ? 0.5m : 1;
            if (day < reward.Target)
                return (passed + (length * Math.Max(0, day - reward.Start) / (reward.Target - reward.Start))) / RewardCount;
            passed += length;
        }
        return 1;
    }
}
