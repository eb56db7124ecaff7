using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// The daily rewards with the progress bar below them. A balloon on the bar shows the number of the day, unless the day has a reward.
/// </summary>
public sealed class DailyProgressBarView : Component
{
    private const float BarHeight = 26, BalloonSize = 84;

    private readonly DailyProgressManager _manager;
    private readonly IReadOnlyList<DailyProgressRewardView> _rewards;
    private readonly ProgressBarWithText _progressBar = Build.Progress(height: BarHeight);
    private readonly NumberTweener _progressTweener;
    private readonly QVBText _today = Build.Text(default, new TextSize(28, true)).Middle();
    private readonly Image _balloon = Build.Picture(Resources.Pictures["ui-balloon"], BalloonSize, BalloonSize);

    /// <param name="rewards">As many views as there are rewards.</param>
    public DailyProgressBarView(DailyProgressManager manager, IReadOnlyList<DailyProgressRewardView> rewards)
    {
        (_manager, _rewards) = (manager, rewards);
        // The progress bar lies behind the numbers of the days.
        _progressTweener = _progressBar.Object.Add(new NumberTweener { Duration = 0.8f });
        _progressTweener.FinishedTweeningEvent += () => FindToday()?.Unlock();
        Placement.Of(_progressBar).IgnoresLayout = true;
        var foot = (DailyProgressRewardView.DayHeight - BarHeight) / 2;
        var row = Build.Row(Build.Near, [.. rewards.Select(view => view.Grow())])
            .Lay(_progressBar, new Insets(0, foot, 0, DailyProgressRewardView.Height - foot - BarHeight));
        _progressBar.Object.SiblingIndex = 0;
        row.With(_balloon.With(_today, 0.5f, 0.42f), 0, 1, 0, -foot - BarHeight - (BalloonSize / 2)).Object.Add(this);
    }

    /// <summary>Shows yesterday's progress, from which the animation starts.</summary>
    public void Initialize()
    {
        foreach (var (reward, view) in _manager.Rewards.Zip(_rewards))
            view.Initialize(reward, isLocked: reward.Target == _manager.CurrentDay);
        _today.LocalizedString = Localization.Integer(_manager.CurrentDay);
        _balloon.Object.IsActive = FindToday() == null;
        ShowProgress(GetProgress(dayOffset: -1));
    }

    public void PlayAnimation() => _progressTweener.StartTweening(GetProgress(dayOffset: -1), GetProgress(dayOffset: 0), ShowProgress);

    /// <summary>Returns the share of the bar that is filled. All rewards have an equal part of the bar, with the reward in its middle.</summary>
    /// <param name="dayOffset">0 for today, -1 for yesterday.</param>
    public decimal GetProgress(int dayOffset)
    {
        var (day, passed) = (_manager.CurrentDay + dayOffset, 0m);
        foreach (var reward in _manager.Rewards)
        {
            var length = passed == 0 ? 0.5m : 1;
            if (day < reward.Target)
                return (passed + (length * Math.Max(0, day - reward.Start) / Math.Max(1, reward.Target - reward.Start))) / _rewards.Count;
            passed += length;
        }
        return 1;
    }

    /// <param name="share">0 for the beginning of the bar, 1 for its end.</param>
    public void SetBalloonPosition(decimal share) => _balloon.Object.Get<Pin>()!.Point = new Vector2((float)Math.Clamp(share, 0, 1), 1);

    private void ShowProgress(decimal share)
    {
        _progressBar.Fill.Amount = (float)share;
        SetBalloonPosition(share);
    }

    private DailyProgressRewardView? FindToday() =>
        _manager.Rewards.Zip(_rewards).FirstOrDefault(pair => pair.First.Target == _manager.CurrentDay).Second;
}
