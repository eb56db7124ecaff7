using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>What friend points have brought, and what comes next.</summary>
public sealed class SocialPopupRewardsView : SocialPopupListView
{
    private const float CardHeight = 580, PrizeSize = 150;

    private FriendPointRewardsManager _rewards = null!;
    private (long From, long To)? _shownProgress;

    /// <summary>From the beginning of the track to its last reward.</summary>
    public required ProgressBarWithText Progress { get; init; }

    public required Sign Points { get; init; }

    public required Sign TracksCompleted { get; init; }

    public override SocialPopupTab Tab => SocialPopupTab.Rewards;

    public override string Title => "social_rewards";

    public override string Hint => "social_rewards_hint";

    public static SocialPopupRewardsView Create()
    {
        var (points, tracks, info) = (Build.Counter("postcard", getsMore: false), Build.Chip("crown"), Build.Tool("info", Tone.Blue, 60));
        var progress = Build.Progress(ProgressBarType.Default_Orange, 44);
        var view = Create(list => new SocialPopupRewardsView
        {
            List = list,
            Corner = Build.Row(Build.Far, tracks.Centred(), points.Centred(), info.Centred()),
            Progress = progress,
            Points = points,
            TracksCompleted = tracks,
        });
        progress.Object.SetParent(view.Object);
        info.Clicked += () => view.Stage.Game.PopupManager.RequestInActiveSequence(new FriendPointRewardsInfoPopupRequest());
        return view;
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _rewards = stage.Game.Get<FriendPointRewardsManager>();
    }

    public override void Refresh()
    {
        base.Refresh();
        var points = Stage.Game.Balance.GetValue(CurrencyType.FriendPoint);
        Points.Words!.LocalizedString = Localization.Integer(points);
        TracksCompleted.Object.IsActive = _rewards.FriendRewardTracksCompleted > 0;
        TracksCompleted.Words!.LocalizedString = Localization.Integer(_rewards.FriendRewardTracksCompleted);
        ShowProgress(_rewards.RewardTrackStartValue, _rewards.CurrentTrack.LastMilestone.Milestone, points);
    }

    protected override IEnumerable<Component> CreateCards()
    {
        var isNext = true;
        foreach (var milestone in _rewards.CurrentTrack.Milestones)
        {
            yield return CreateCard(milestone, isNext && milestone.CanCollect);
            isNext = milestone.IsCollected;
        }
    }

    protected override void OnDisabled() => _shownProgress = null;

    // The bar goes on from where the player saw it last.
    private void ShowProgress(long start, long end, long points)
    {
        if (_shownProgress == (start, points))
            return;
        _shownProgress = (start, points);
        Progress.SetProgress(Math.Clamp(_rewards.LastShownProgress, start, end) - start, end - start);
        Progress.AnimateProgress(Math.Min(points, end) - start, end - start);
        _rewards.OnProgressShown(points);
    }

    private Component CreateCard(RewardTrackMilestone milestone, bool canCollect)
    {
        var name = Localization.Format(Localization.PluralKey("x_postcards", milestone.Milestone), Localization.Integer(milestone.Milestone));
        var prize = EventParts.Prize(milestone.Reward, PrizeSize, new Vector2(PrizeSize));
        prize.Object.Add(new CurrencyAnimationSource()).Initialize(milestone);
        if (milestone.IsCollected)
            prize.With(Build.Icon("done", 92), 0.5f, 0.5f);
        var missing = milestone.IsAchieved
            ? null
            : Build.Chip("postcard", new UIText(Localization.Format(Localization.Key("x_more"), Localization.Integer(milestone.ProgressRemaining))));
        var tone = milestone.IsCollected ? Tone.Green : canCollect ? Tone.Gold : Tone.Blue;
        return Build.Card(new UIText(name), tone, prize, missing, canCollect ? CreateCollectButton(milestone) : null).High(CardHeight);
    }

    private QVBButton CreateCollectButton(RewardTrackMilestone milestone)
    {
        var collect = Build.Button("collect");
        collect.Clicked += () =>
        {
            if (_rewards.TryCollect(milestone))
                AudioManager.PlayClip(Clip.QuestComplete);
        };
        return collect;
    }
}
