using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>Leads to the other players. Its badge counts what they have sent, and what friendship has earned.</summary>
public sealed class SocialPopupHUDButton : HUDButton, IHUDPart
{
    private readonly FriendsModule _friends;
    private readonly FriendPointRewardsManager _rewards;

    public SocialPopupHUDButton(GameStage stage)
        : base("friends", caption: "friends")
    {
        _friends = stage.Game.Get<SocialFeaturesManager>().FriendsModule;
        _rewards = stage.Game.Get<FriendPointRewardsManager>();
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rankings));
        Listen(UpdateBadge, on => _friends.StateChangedEvent += on, on => _friends.StateChangedEvent -= on);
        Listen(UpdateBadge, on => _rewards.CollectableMilestonesChangedEvent += on, on => _rewards.CollectableMilestonesChangedEvent -= on);
        UpdateBadge();
    }

    public static HUDPlace Place => new(HUDCorner.Building, 25, HUDRegionType.SocialButton);

    private void UpdateBadge() => Badge.SetAmount(_friends.AllUnseenIncomingMessages + _rewards.MilestonesCollectableCount);
}
