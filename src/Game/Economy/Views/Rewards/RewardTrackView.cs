using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Shows a <see cref="RewardTrack"/> as a bar with the milestones below. The bar continues from the progress that the player has last seen.
/// The owner decides what a click on a milestone does.
/// </summary>
public sealed class RewardTrackView : Component
{
    private const float BarHeight = 44;

    private readonly ProgressBar _bar = Build.Share(ProgressBarType.Default_Orange, BarHeight);
    private readonly Stack _row = Build.Row(0);
    private readonly List<RewardTrackMilestoneView> _milestones = [];
    private RewardTrack? _track;

    public RewardTrackView()
    {
        _bar.AnimationPercentageShownEvent += share => _track?.SetLastShowProgress(share);

        // The stripes between the milestones are drawn on the bar.
        Build.Column(-BarHeight, _bar, _row).Object.Add(this);
    }

    public IReadOnlyList<RewardTrackMilestoneView> Milestones => _milestones;

    public float ShownProgress => _bar.CurrentPercentage;

    /// <param name="onClick">Receives the milestone that the player has clicked.</param>
    public void Initialize(RewardTrack track, Action<RewardTrackMilestone>? onClick, TextStyleType textStyle)
    {
        Deinitialize();
        _track = track;
        foreach (var milestone in track.Rewards)
        {
            var view = new RewardTrackMilestoneView(milestone, onClick, milestone == track.Rewards[^1], textStyle, BarHeight);
            view.Grow().ToStart().Object.SetParent(_row.Object);
            _milestones.Add(view);
        }
        _bar.SetProgress(track.LastShownProgressPercentage);
        AnimateProgress();
        Listen(AnimateProgress, on => track.ProgressChangedEvent += on, on => track.ProgressChangedEvent -= on);
        Listen<Action<RewardTrackMilestone, bool>>(
            (_, _) => AnimateProgress(), on => track.RewardCollectedEvent += on, on => track.RewardCollectedEvent -= on);
    }

    public void Deinitialize()
    {
        StopListening();
        _milestones.ForEach(milestone => milestone.Object.Destroy());
        _milestones.Clear();
        _track = null;
    }

    /// <param name="playTweener">Whether the balloons are animated.</param>
    public void SelectMilestone(RewardTrackMilestone selected, bool playTweener) =>
        _milestones.ForEach(milestone => milestone.SetSelected(milestone.Milestone == selected, playTweener));

    public void ShowAllBalloons() => _milestones.ForEach(milestone => milestone.ShowBalloon());

    public void HideBalloonsIfInProgress() => _milestones.ForEach(milestone => milestone.HideBalloonIfInProgress());

    private void AnimateProgress()
    {
        if (_track != null)
            _bar.AnimateProgress(_track.ProgressPercentage, _track.TotalProgressPercentage);
    }
}
