using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>One reward for friend points, above its part of the way.</summary>
public sealed class FriendPointRewardsMilestoneView : Component
{
    private const float PrizeSize = 190;

    private readonly GameStage _stage;
    private readonly FriendPointRewardsManager _rewards;
    private readonly Stack _place = Build.Row(0);
    private readonly ProgressBar _progress = new ProgressBar(ProgressBarType.Default_Orange) { AnimationSpeed = 0.8f }.High(36).Align(CrossAlignment.Fill);
    private FriendPointRewardsMilestoneElement? _element;
    private (RewardTrackMilestone, bool CanCollect, long Remaining)? _shown;

    public FriendPointRewardsMilestoneView(GameStage stage)
    {
        (_stage, _rewards) = (stage, stage.Game.Get<FriendPointRewardsManager>());
        Build.Column(Build.Near, _place.Grow(), _progress).Object.Add(this);
    }

    /// <summary>The bar begins where the player has seen it last.</summary>
    public void Initialize(FriendPointRewardsMilestoneElement element)
    {
        _element = element;
        UpdateView();
        _progress.SetProgress(GetShare(_rewards.LastShownProgress));
    }

    public void UpdateView()
    {
        if (_element is not { Milestone: var milestone, Previous: var previous })
            return;
        var canCollect = milestone.CanCollect && previous?.IsCollected != false;

        // A button that is pressed just now must not go away.
        if (_shown == (_shown = (milestone, canCollect, milestone.IsCollected ? -1 : milestone.ProgressRemaining)))
            return;
        _place.Object.DestroyChildren();
        CreateCard(milestone, canCollect).Grow().Object.SetParent(_place.Object);
    }

    /// <summary>Fills the bar as far as the player has come.</summary>
    public void PlayAnimation(Action onFinished) => _progress.AnimateProgress(
        GetShare(_stage.Game.Balance.GetValue(CurrencyType.FriendPoint)),
        onStep: (_, isFinished) =>
        {
            if (isFinished)
                onFinished();
        });

    private float GetShare(long points) =>
        Math.Clamp((float)(points - _element!.Start) / (_element.Milestone.Milestone - _element.Start), 0, 1);

    private Card CreateCard(RewardTrackMilestone milestone, bool canCollect)
    {
        var name = Localization.Format(Localization.PluralKey("x_postcards", milestone.Milestone), Localization.Integer(milestone.Milestone));
        var prize = EventScreenParts.Prize(milestone.Reward, PrizeSize, new Vector2(PrizeSize), ShowInfo);
        prize.Object.Add(new CurrencyAnimationSource()).Initialize(milestone);
        if (milestone.IsCollected)
            prize.With(Build.Icon("done", 92), 0.5f, 0.5f);
        var missing = milestone.IsAchieved
            ? null
            : Build.Chip("postcard", new UIText(Localization.Format(Localization.Key("x_more"), Localization.Integer(milestone.ProgressRemaining))));
        var tone = milestone.IsCollected ? Tone.Green : canCollect ? Tone.Gold : Tone.Blue;
        return Build.Card(new UIText(name), tone, prize, missing, canCollect ? CreateCollectButton(milestone) : null);
    }

    private void ShowInfo(BuildingReward building) => _stage.Game.PopupManager.RequestInActiveSequence(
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
