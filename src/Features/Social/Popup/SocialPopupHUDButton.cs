using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>
/// HUD button that opens the social popup. Its badge shows the number of unseen messages; if there are any, the inbox is opened.
/// </summary>
public sealed class SocialPopupHUDButton : HUDButton, IHUDPart
{
    private readonly FriendsModule _friends;

    public SocialPopupHUDButton(GameStage stage)
        : base("friends", caption: "friends")
    {
        _friends = stage.Game.Get<SocialFeaturesManager>().FriendsModule;
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(
            new SocialPopupRequest(_friends.AllUnseenIncomingMessages > 0 ? SocialPopupTab.Inbox : SocialPopupTab.Rankings));
        Listen(UpdateBadge, on => _friends.StateChangedEvent += on, on => _friends.StateChangedEvent -= on);
        UpdateBadge();
    }

    public static HUDPlacement Place => new(HUDCorner.Building, 25, HUDRegionType.SocialButton);

    private void UpdateBadge() => Badge.SetAmount(_friends.AllUnseenIncomingMessages);
}
