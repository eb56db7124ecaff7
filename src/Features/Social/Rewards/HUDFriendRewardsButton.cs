using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>
/// HUD button that opens the rewards for friend points. A ring shows the progress to the next reward, and the badge the number of rewards
/// to collect.
/// </summary>
public sealed class HUDFriendRewardsButton : HUDButton, IHUDPart
{
    private readonly Balance _balance;
    private readonly FriendPointRewardsManager _rewards;
    private readonly Image _glow = EventScreenParts.Halo(150, Palette.Of(Tone.Gold));
    private readonly SegmentedRing _ring = Build.New("Way").Add(new SegmentedRing(7) { Parts = 24, Tone = Tone.Gold }).Wide(92).High(92);

    public HUDFriendRewardsButton(GameStage stage)
        : base("postcard", note: "social_rewards_hint")
    {
        (_balance, _rewards) = (stage.Game.Balance, stage.Game.FriendPointRewardsManager);
        Button.With(_glow, 0.5f, 0.5f).With(_ring, 0.5f, 0.5f);
        (_ring.Object.SiblingIndex, _glow.Object.SiblingIndex) = (0, 0);
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rewards));
        Listen(OnBalanceChanged, on => _balance.BalanceChangedEvent += on, on => _balance.BalanceChangedEvent -= on);
        Listen<Action<bool>>(_ => Show(), on => _rewards.CanCollectMilestoneChangedEvent += on, on => _rewards.CanCollectMilestoneChangedEvent -= on);
        Show();
        stage.HUD.FlyingPictureTargets.CurrencyTargets[CurrencyType.FriendPoint] = CurrencyAnimationTarget.Create(Button, Button);
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 12, HUDRegionType.HUDFriendRewardButton);

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying)
    {
        if (before.GetValue(CurrencyType.FriendPoint) != now.GetValue(CurrencyType.FriendPoint))
            Show();
    }

    private void Show()
    {
        Badge.SetAmount(_rewards.MilestonesCollectableCount);
        _glow.Object.IsActive = _rewards.MilestonesCollectableCount > 0;
        var progress = _rewards.MilestonesCollectableCount > 0 ? 1 : _rewards.GetCurrentMilestoneProgress(_balance.GetValue(CurrencyType.FriendPoint));
        _ring.Lit = (int)(progress * _ring.Parts);
    }
}
