using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>The tab with friend requests and gifts.</summary>
public sealed class SocialPopupInboxView : SocialPopupContentView
{
    private readonly InboxMessageViewRecyclerLayout _messages;

    // Shown in place of the list when there are no messages.
    private readonly Stack _notice = Build.Empty("mail", "social_no_messages", "social_no_messages_text");

    public SocialPopupInboxView(GameStage stage)
        : base(stage)
    {
        _messages = InboxMessageViewRecyclerLayout.Create(stage);
        Listen(OnFriendInviteAccepted, on => Friends.FriendInviteAcceptedEvent += on, on => Friends.FriendInviteAcceptedEvent -= on);
        Build.Column(0, _messages.Grow(), _notice.Centred()).Grow().Object.Add(this);
    }

    public override SocialPopupTab Tab => SocialPopupTab.Inbox;

    public override string Title => "social_inbox";

    public override ILocalizedString Hint { get; } = Localization.Format(Localization.Key("interact_with_friends_to_receive_x"), FriendPoints);

    public override void UpdateVisuals()
    {
        InboxMessageElementView[] messages = [.. CreateElements()];
        (_messages.Object.IsActive, _notice.Object.IsActive) = (messages.Length > 0, messages.Length == 0);
        if (messages.Length == 0)
            Friends.ClearSeenMessages();

        // Initialize scrolls to the top, so the position is restored.
        var position = _messages.Position;
        _messages.Initialize(messages);
        _messages.Position = position;
    }

    protected override void OnDisabled() => _messages.Deinitialize();

    private IEnumerable<InboxMessageElementView> CreateElements()
    {
        foreach (var friend in Friends.GetFriends())
        {
            if (friend.FriendStatus is EGameFriendStatus.IncomingPending or EGameFriendStatus.OutgoingPending)
                yield return new FriendRequestInboxMessageElementView(friend);
            else if (friend.FriendStatus is EGameFriendStatus.Friends)
            {
                foreach (var gift in friend.Gifts.Where(Friends.IsMessage))
                    yield return new GiftInboxMessageElementView(friend, gift);
            }
        }
    }

    private void OnFriendInviteAccepted(Friend friend)
    {
        if (!IsLive)
            return;
        var area = Object.Rect;
        PlingManager.ShowPling<TextPling>(PlingType.Text, Object, area.ToWorld(area.Rect.Centre)).Initialize(
            Localization.Format(Localization.Key("friend_invite_accepted"), Localization.Literal(friend.DisplayName)), TextStyleType.Default_Black);
    }
}
