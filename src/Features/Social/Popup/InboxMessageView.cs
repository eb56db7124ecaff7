using Harborside.Game.Backend;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>A message in the inbox: a gift, or a friend request from or to the player.</summary>
public sealed class InboxMessageView : Component
{
    public const float Height = 116;

    private const float ButtonWidth = 180;

    private static readonly string[] NewFriendTexts =
        ["sent_new_friend_gift", "sent_new_friend_gift_2", "sent_new_friend_gift_3", "sent_new_friend_gift_4", "sent_new_friend_gift_5"];

    private readonly FriendsModule _friends;
    private readonly AvatarView _avatar = new(92);
    private readonly QVBText _displayName = Build.Strong(), _text = Build.Body().Quiet();
    private readonly Image _icon = Build.Icon(size: 72);
    private readonly TextBadge _newFlag = Build.Flag("new");
    private readonly QVBButton _declineButton = Build.Button(tone: Tone.Red).Wide(ButtonWidth), _acceptButton = Build.Button().Wide(ButtonWidth);
    private InboxMessageElement? _element;

    public InboxMessageView(FriendsModule friends)
    {
        _friends = friends;
        _declineButton.Clicked += () => _friends.ConfirmRemoval(_element!.Friend);
        _acceptButton.Clicked += Accept;
        Build.Line(_avatar, Build.Column(0, _displayName, _text), _icon.Centred(), _declineButton.Centred(), _acceptButton.Centred())
            .With(_newFlag, 0, 0, 54, 12).Object.Add(this);
    }

    public void Show(InboxMessageElement element, ProfileData profile, bool isNew)
    {
        _element = element;
        _avatar.Show(profile);
        _displayName.LocalizedString = Localization.Literal(element.Friend.DisplayName);
        var isWaiting = element.Friend.FriendStatus is EGameFriendStatus.OutgoingPending;
        var (text, icon) = element switch
        {
            { Gift: { GiftType: FriendGiftType.NewFriend } gift } => (NewFriendTexts[_friends.CountSimilarBefore(gift) % NewFriendTexts.Length], "present"),
            { Gift: not null } => ("sent_help_gift", "present"),
            { Friend.FriendStatus: EGameFriendStatus.Friends } => ("friends_status_friend", "friend"),
            { IsDone: true } => ("friends_status_not_friend", "friend"),
            _ => isWaiting ? ("has_not_answered", "clock") : ("wants_to_be_friends", "friend"),
        };
        _text.LocalizedString = Localization.Key(text);
        _icon.Sprite = Resources.Pictures[$"icon-{(element.IsDone ? "done" : icon)}"];
        _newFlag.Object.IsActive = isNew;
        _declineButton.Object.IsActive = !element.IsDone && element.Gift == null;
        _declineButton.Texts[0].LocalizedString = Localization.Key(isWaiting ? "undo_request" : "decline_friend");
        _acceptButton.Object.IsActive = !element.IsDone && !isWaiting;
        _acceptButton.Texts[0].LocalizedString = Localization.Key(element.Gift == null ? "accept_friend" : "open_reward");
    }

    private void Accept()
    {
        if (_element!.Gift is { } gift)
            _friends.RedeemGift(gift);
        else
            _friends.AcceptFriendRequest(_element.Friend);
    }
}
