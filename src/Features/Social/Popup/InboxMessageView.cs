using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>A message in the inbox: a gift, or a friend request from or to the player.</summary>
public sealed class InboxMessageView : Component
{
    public const float Height = 116;

    private const float ButtonWidth = 180;

    private readonly FriendsModule _friends;
    private readonly AvatarView _avatar = new(92);
    private readonly IconLabel _level = Build.Star(size: 60);
    private readonly QVBText _displayName = Build.Strong(), _text = Build.Body().Quiet();
    private readonly Image _icon = Build.Icon(size: 72);
    private readonly TextBadge _newFlag = Build.Flag("new");
    private readonly QVBButton _declineButton = Build.Button("decline_friend", Tone.Red).Wide(ButtonWidth);
    private readonly QVBButton _acceptButton = Build.Button().Wide(ButtonWidth);

    // Cancels a request of the player.
    private readonly FriendRequestButton _requestButton;
    private InboxMessageElementView? _element;

    public InboxMessageView(GameStage stage)
    {
        _friends = stage.Game.SocialFeaturesManager.FriendsModule;
        _requestButton = new FriendRequestButton(stage, Build.Button(icon: FriendRequestButton.Invite).Wide(ButtonWidth));
        _declineButton.IsSwitch = _acceptButton.IsSwitch = true;
        _declineButton.Clicked += () => _friends.DeclineFriendRequest(_element!.Friend);
        _acceptButton.Clicked += Accept;
        Build.Line(
            _avatar, Build.Column(0, _displayName, _text), _level.Centred(), _icon.Centred(), _declineButton.Centred(), _acceptButton.Centred(),
            _requestButton.Centred()).With(_newFlag, 0, 0, 54, 12).Object.Add(this);
    }

    public void Show(InboxMessageElementView element, ProfileData profile, bool isNew)
    {
        _element = element;
        var (friend, isGift) = (element.Friend, element is GiftInboxMessageElementView);
        var isWaiting = !isGift && friend.FriendStatus is EGameFriendStatus.OutgoingPending;
        _avatar.UpdateVisuals(profile);
        _level.Words!.LocalizedString = Localization.Integer(friend.XPLevel);
        _displayName.LocalizedString = Localization.Literal(friend.DisplayName);
        _text.LocalizedString = isGift
            ? Localization.Format(Localization.Key("social_you_received_a_gift_from"), Localization.Literal(friend.DisplayName))
            : Localization.Key(isWaiting ? "your_friend_request_sent" : "has_sent_friend_request");
        _icon.Sprite = Resources.Pictures[isGift ? "icon-present" : "icon-friend"];
        _newFlag.Object.IsActive = isNew;
        _declineButton.Object.IsActive = !isGift && !isWaiting;
        _acceptButton.Object.IsActive = !isWaiting;
        _acceptButton.Texts[0].LocalizedString = Localization.Key(isGift ? "open_reward" : "accept_friend");
        _requestButton.Object.IsActive = isWaiting;
        if (isWaiting)
            _requestButton.Show(friend.UserId);
    }

    private void Accept()
    {
        if (_element is GiftInboxMessageElementView gift)
            _friends.RedeemGift(gift.Gift);
        else
            _friends.AcceptFriendRequest(_element!.Friend);
    }
}
