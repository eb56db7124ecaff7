/*
 * Opens the social popup from the HUD and shows the number of unseen incoming messages on its
 * badge. The constructor fetches the friends module, which OnCreated subscribes to and OnDestroyed
 * lets go again.
 */
using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>Leads to the other players. Its badge counts what they have sent.</summary>
public sealed class HUDFriendsButton : HUDButton, IHUDPart
{
    private readonly FriendsModule _friends;

    private HUDFriendsButton(GameStage stage)
        : base("friends")
    {
        _friends = stage.Game.Get<SocialFeaturesManager>().FriendsModule;
        // The tab is picked at the press: 2 unseen messages lead to the inbox, 0 to the friends.
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new SocialPopupRequest(
            _friends.AllUnseenIncomingMessages > 0 ? SocialPopupTab.Inbox : SocialPopupTab.Friends));
    }

    public static HUDPlace Place => new(HUDCorner.Building, 25, HUDRegionType.SocialButton);

    public static Component Create(GameStage stage) => new HUDFriendsButton(stage).Captioned("friends");

    protected override void OnCreated()
    {
        _friends.StateChangedEvent += UpdateBadge;
        // The event tells only of later changes, so the first amount is set here.
        UpdateBadge();
    }

    protected override void OnDestroyed() => _friends.StateChangedEvent -= UpdateBadge;

    private void UpdateBadge() => Badge.SetAmount(_friends.AllUnseenIncomingMessages);
}
