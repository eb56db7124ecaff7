using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The card of a reward for friend points, above the progress bar that leads to it.</summary>
public sealed class FriendPointRewardsMilestoneView : Component
{
    private const float RewardSize = 190, FooterHeight = 76;

    private readonly GameStage _stage;
    private readonly FriendPointRewardsManager _rewards;
    private readonly Stack _cardSlot = Build.Row(0);
    private readonly ProgressBar _progress = new ProgressBar(ProgressBarType.Default_Orange) { AnimationSpeed = 0.8f }.High(36).Align(CrossAlignment.Fill);
    private FriendPointRewardsMilestoneElement? _element;
    private (FriendPointRewardsMilestone Milestone, bool CanCollect, long Remaining)? _shown;

    public FriendPointRewardsMilestoneView(GameStage stage)
    {
        (_stage, _rewards) = (stage, stage.Game.FriendPointRewardsManager);
        Build.Column(Build.Near, _cardSlot.Grow(), _progress).Object.Add(this);
    }

    /// <summary>Shows a reward. The progress bar begins with the progress that the player saw last.</summary>
    public void Initialize(FriendPointRewardsMilestoneElement element)
    {
        _element = element;
        UpdateView();
        _progress.SetProgress(GetShare(_rewards.LastShownProgress), GetShare(_stage.Game.Balance.GetValue(CurrencyType.FriendPoint)));
    }

    public void UpdateView()
    {
        if (_element is not { Milestone: var milestone, PreviousMilestone: var previous })
            return;
        var canCollect = milestone.CanCollect && previous?.IsCollected != false;

        // Creates a new card only if something has changed, so that the button doesn't disappear while it is being clicked.
        var former = _shown;
        if (former == (_shown = (milestone, canCollect, milestone.IsCollected ? -1 : Math.Max(0, milestone.Remaining))))
            return;
        _cardSlot.Object.DestroyChildren();
        var picture = milestone.IsCollected
            ? Build.Column(0, Build.Spring(), Build.Icon("done", RewardSize).Centred(), Build.Spring())
            : EventScreenParts.RewardPicture(milestone.Reward, RewardSize, new Vector2(RewardSize), ShowInfo);
        picture.Object.Add(new CurrencyAnimationSource()).Initialize(milestone);
        CreateCard(milestone, canCollect, picture).Grow().Object.SetParent(_cardSlot.Object);
        if (milestone.IsCollected && former?.Milestone == milestone)
            picture.Object.Add(new Tweener(TweenPresets.Popping([picture])) { PlayOnStart = true });
    }

    /// <summary>Animates the bar to the present progress.</summary>
    public void PlayAnimation(Action onFinished) => _progress.AnimateProgress(
        GetShare(_stage.Game.Balance.GetValue(CurrencyType.FriendPoint)),
        onStep: (_, isFinished) =>
        {
            if (isFinished)
                onFinished();
        });

    // Two rewards can need the same number of points. The bar between them stays empty.
    private float GetShare(long points)
    {
        var (start, end) = (_element!.Start, _element.Milestone.Milestone);
        return start == end ? 0 : Math.Clamp((float)(points - start) / (end - start), 0, 1);
    }

    private static FrameViewWithHeader CreateCard(FriendPointRewardsMilestone milestone, bool canCollect, Component picture)
    {
        var name = Localization.Format(Localization.PluralKey("x_postcards", milestone.Milestone), Localization.Integer(milestone.Milestone));
        var tone = milestone.IsCollected ? Tone.Green : canCollect ? Tone.Gold : Tone.Blue;
        return Build.Card(new UIText(name), tone, picture, CreateChip(milestone), CreateFooter(milestone, canCollect).High(FooterHeight));
    }

    // If the reward also contains a building, the picture shows only that.
    private static Component? CreateChip(FriendPointRewardsMilestone milestone)
    {
        if (milestone is not { IsCollected: false, Reward: { HasBuildings: true, HasCurrencies: true } reward })
            return null;
        var (currency, chip) = (reward.Currencies.First(), Build.Chip());
        chip.Picture!.Sprite = CurrencySpriteAssetCollection.GetAsset(currency).DefaultSprite;
        chip.Words!.LocalizedString = Localization.Integer(currency.Value);
        return chip.Centred();
    }

    // Each card has a footer, so that all rewards are at the same height.
    private static Component CreateFooter(FriendPointRewardsMilestone milestone, bool canCollect)
    {
        if (milestone.IsCollected)
            return Build.Strong("reward_taken").White(Tone.Green).Middle();
        if (canCollect)
            return CreateCollectButton(milestone);
        if (milestone.IsReached)
            return Build.Column(0);
        var missing = Localization.Format(Localization.Key("x_more"), Localization.Integer(milestone.Remaining));
        return Build.Column(0, Build.Spring(), Build.Chip("postcard", new UIText(missing)), Build.Spring());
    }

    private void ShowInfo(BuildingReward building) => _stage.Game.PopupManager.RequestInActiveSequence(
        new InfoBuildingPopupRequest(building, BuildingObtainSource.FriendPointRewardsTrack));

    private static QVBButton CreateCollectButton(FriendPointRewardsMilestone milestone)
    {
        var collect = Build.Button("collect");
        collect.Breathe();
        collect.Clicked += () =>
        {
            if (milestone.TryCollect())
                AudioManager.PlayClip(Clip.QuestComplete);
        };
        return collect;
    }
}
