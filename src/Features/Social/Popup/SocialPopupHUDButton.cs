using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>HUD button that opens the social popup. Its badge appears while the player can collect rewards for friend points.</summary>
public sealed class SocialPopupHUDButton : HUDButton, IHUDPart
{
    private readonly FriendPointRewardsManager _rewards;

    public SocialPopupHUDButton(GameStage stage)
        : base("friends", caption: "friends")
    {
        _rewards = stage.Game.FriendPointRewardsManager;
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new SocialPopupRequest());
        Listen<Action<bool>>(_ => UpdateBadge(), on => _rewards.CanCollectMilestoneChangedEvent += on, on => _rewards.CanCollectMilestoneChangedEvent -= on);
        UpdateBadge();
    }

    public static HUDPlacement Place => new(HUDCorner.Building, 25, HUDRegionType.SocialButton);

    private void UpdateBadge() => Badge.SetAmount(_rewards.MilestonesCollectableCount);
}
