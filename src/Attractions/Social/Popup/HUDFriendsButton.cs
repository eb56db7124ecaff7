using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>Leads to the other players. Its badge counts what they have sent, and what friendship has earned.</summary>
public sealed class HUDFriendsButton : HUDButton, IHUDPart
{
    private readonly FriendsModule _friends;
    private readonly FriendPointRewardsManager _rewards;

    public HUDFriendsButton(GameStage stage)
        : base("friends", caption: "friends")
    {
        _friends = stage.Game.Get<SocialFeaturesManager>().FriendsModule;
        _rewards = stage.Game.Get<FriendPointRewardsManager>();
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new SocialPopupRequest(
            _friends.AllUnseenIncomingMessages > 0 ? SocialPopupTab.Inbox
            : _rewards.MilestonesCollectableCount > 0 ? SocialPopupTab.Rewards
            : SocialPopupTab.Friends));
    }

    public static HUDPlace Place => new(HUDCorner.Building, 25, HUDRegionType.SocialButton);

    protected override void OnCreated()
    {
        _friends.StateChangedEvent += UpdateBadge;
        _rewards.CollectableMilestonesChangedEvent += UpdateBadge;
        UpdateBadge();
    }

    protected override void OnDestroyed()
    {
        _friends.StateChangedEvent -= UpdateBadge;
        _rewards.CollectableMilestonesChangedEvent -= UpdateBadge;
    }

    private void UpdateBadge() => Badge.SetAmount(_friends.AllUnseenIncomingMessages + _rewards.MilestonesCollectableCount);
}
