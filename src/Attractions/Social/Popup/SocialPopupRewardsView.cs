using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>What friend points have brought, and what comes next.</summary>
public sealed class SocialPopupRewardsView : SocialPopupListView
{
    private const float CardHeight = 580, PrizeSize = 150;

    private readonly FriendPointRewardsManager _rewards;

    // From the beginning of the track to its last reward.
    private readonly ProgressBarWithText _progress;
    private readonly Sign _points = Build.Counter("postcard", getsMore: false), _tracksCompleted = Build.Chip("crown");
    private (long From, long To)? _shownProgress;

    public SocialPopupRewardsView(GameStage stage)
        : this(stage, Build.Progress(ProgressBarType.Default_Orange, 44))
    {
    }

    private SocialPopupRewardsView(GameStage stage, ProgressBarWithText progress)
        : base(stage, progress)
    {
        (_rewards, _progress) = (stage.Game.Get<FriendPointRewardsManager>(), progress);
        var info = Build.Tool("info", Tone.Blue, 60);
        info.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new FriendPointRewardsInfoPopupRequest());
        Corner = Build.Row(Build.Far, _tracksCompleted.Centred(), _points.Centred(), info.Centred());
    }

    public override SocialPopupTab Tab => SocialPopupTab.Rewards;

    public override string Title => "social_rewards";

    public override string Hint => "social_rewards_hint";

    public override Component Corner { get; }

    public override void Refresh()
    {
        base.Refresh();
        var points = Stage.Game.Balance.GetValue(CurrencyType.FriendPoint);
        _points.Words!.LocalizedString = Localization.Integer(points);
        _tracksCompleted.Object.IsActive = _rewards.FriendRewardTracksCompleted > 0;
        _tracksCompleted.Words!.LocalizedString = Localization.Integer(_rewards.FriendRewardTracksCompleted);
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
        _progress.SetProgress(Math.Clamp(_rewards.LastShownProgress, start, end) - start, end - start);
        _progress.AnimateProgress(Math.Min(points, end) - start, end - start);
        _rewards.OnProgressShown(points);
    }

    private Component CreateCard(RewardTrackMilestone milestone, bool canCollect)
    {
        var name = Localization.Format(Localization.PluralKey("x_postcards", milestone.Milestone), Localization.Integer(milestone.Milestone));
        var prize = EventParts.Prize(milestone.Reward, PrizeSize, new Vector2(PrizeSize), ShowInfo);
        prize.Object.Add(new CurrencyAnimationSource()).Initialize(milestone);
        if (milestone.IsCollected)
            prize.With(Build.Icon("done", 92), 0.5f, 0.5f);
        var missing = milestone.IsAchieved
            ? null
            : Build.Chip("postcard", new UIText(Localization.Format(Localization.Key("x_more"), Localization.Integer(milestone.ProgressRemaining))));
        var tone = milestone.IsCollected ? Tone.Green : canCollect ? Tone.Gold : Tone.Blue;
        return Build.Card(new UIText(name), tone, prize, missing, canCollect ? CreateCollectButton(milestone) : null).High(CardHeight);
    }

    private void ShowInfo(BuildingReward building) => Stage.Game.PopupManager.RequestInActiveSequence(
        new InfoBuildingPopupRequest(building, BuildingObtainSource.FriendPointRewardsTrack));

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
