using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The tab with the rewards for friend points. After each collected reward the list scrolls to the next one.</summary>
public sealed class SocialPopupRewardsView : SocialPopupContentView
{
    private const float ScrollSeconds = 0.5f, SecondsAfterCollecting = 1;

    private readonly FriendPointRewardsManager _rewards;
    private readonly IconLabel _points = Build.Counter("postcard", getsMore: false), _tracksCompleted = Build.Chip("crown");
    private readonly FriendPointRewardsMilestoneViewRecyclerLayout _milestones;
    private FriendPointRewardTrack? _track;
    private int _collected;
    private Routine? _milestoneAnimation;

    public SocialPopupRewardsView(GameStage stage)
        : base(stage)
    {
        _rewards = stage.Game.FriendPointRewardsManager;
        _milestones = FriendPointRewardsMilestoneViewRecyclerLayout.Create(stage);
        var info = Build.IconButton("info", Tone.Blue, 60);
        info.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new FriendPointRewardsInfoPopupRequest());
        Corner = Build.Row(Build.Edge, _tracksCompleted.Centred(), _points.Centred(), info.Centred());
        Build.Column(0, _milestones.Grow().WithArrows(FriendPointRewardsMilestoneElement.Width + Build.Near))
            .HighAtMost(FriendPointRewardsMilestoneElement.Height).Grow().Object.Add(this);
    }

    public override SocialPopupTab Tab => SocialPopupTab.Rewards;

    public override string Title => "social_rewards";

    public override ILocalizedString Hint { get; } = Localization.Format(Localization.Key("collect_x_for_exclusive_rewards"), FriendPoints);

    public override bool RequiresInternet => false;

    public override Component Corner { get; }

    private long Points => Stage.Game.Balance.GetValue(CurrencyType.FriendPoint);

    public override void UpdateVisuals()
    {
        _points.Words!.LocalizedString = Localization.Integer(Points);
        _tracksCompleted.Words!.LocalizedString = Localization.Integer(_rewards.FriendRewardTracksCompleted);
        var (isNew, collected) = (_track != _rewards.CurrentTrack, _rewards.CurrentTrack.Milestones.Count(milestone => milestone.IsCollected));
        var delay = _track == null ? 0 : SecondsAfterCollecting;
        if (isNew)
            ShowTrack(_rewards.CurrentTrack);
        else
            _milestones.UpdateViews();
        if (isNew || collected != _collected)
            PlayMilestoneAnimation(delay);
        _collected = collected;
    }

    protected override void OnDisabled()
    {
        StopMilestoneAnimation();
        _milestones.Deinitialize();
        _track = null;
    }

    private void ShowTrack(FriendPointRewardTrack track)
    {
        _track = track;
        var (previous, start) = ((FriendPointRewardsMilestone?)null, _rewards.RewardTrackStartValue);
        List<FriendPointRewardsMilestoneElement> elements = [];
        foreach (var milestone in track.Milestones)
        {
            elements.Add(new FriendPointRewardsMilestoneElement(milestone, previous, start));
            (previous, start) = (milestone, milestone.Milestone);
        }
        _milestones.Initialize(elements);
        _milestones.ScrollToElement(0);
    }

    private void PlayMilestoneAnimation(float delay)
    {
        StopMilestoneAnimation();
        _milestoneAnimation = StartRoutine(MilestoneAnimationRoutine(delay));
    }

    private void StopMilestoneAnimation()
    {
        _milestoneAnimation?.Stop();
        _milestones.TakesPointers = true;
    }

    /// <summary>
    /// Scrolls to the first reward that isn't collected, and on the way animates the progress that the player hasn't seen yet.
    /// </summary>
    private IEnumerator MilestoneAnimationRoutine(float delay)
    {
        yield return new WaitSeconds(delay);
        foreach (var milestone in _rewards.CurrentTrack.Milestones)
        {
            if (milestone.IsCollected && _rewards.LastShownProgress >= milestone.Milestone)
                continue;
            var isDone = false;
            _milestones.TakesPointers = false;
            _milestones.ScrollToEntryOverTime(milestone, ScrollSeconds, () => isDone = true);
            while (!isDone)
                yield return null;
            isDone = false;
            _milestones.GetMilestoneView(milestone).PlayAnimation(() => isDone = true);
            while (!isDone)
                yield return null;
            _milestones.TakesPointers = true;
            _rewards.OnProgressShown(Math.Min(milestone.Milestone, Points));
            if (!milestone.IsCollected)
                yield break;
        }
    }
}
