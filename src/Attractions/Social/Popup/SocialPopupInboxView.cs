using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>What others have sent: requests first, then what they have left.</summary>
public sealed class SocialPopupInboxView : SocialPopupContentView
{
    private readonly InboxMessageViewRecyclerLayout _messages;

    // Takes the place of the list while there is nothing in it.
    private readonly Stack _notice = Build.Empty("mail", "social_no_messages", "social_no_messages_text");

    public SocialPopupInboxView(GameStage stage)
        : base(stage)
    {
        _messages = InboxMessageViewRecyclerLayout.Create(Social);
        Build.Column(0, _messages.Grow(), _notice.Centred()).Grow().Object.Add(this);
    }

    public override SocialPopupTab Tab => SocialPopupTab.Inbox;

    public override string Title => "social_inbox";

    public override string Hint => "social_inbox_hint";

    public override void Refresh()
    {
        InboxMessageElement[] messages = [.. CreateElements()];
        (_messages.Object.IsActive, _notice.Object.IsActive) = (messages.Length > 0, messages.Length == 0);

        // A list that only learnt something new stays where the player has scrolled it.
        var position = _messages.Position;
        _messages.Initialize(messages);
        _messages.Position = position;
    }

    protected override void OnDisabled() => _messages.Deinitialize();

    private IEnumerable<InboxMessageElement> CreateElements()
    {
        foreach (var friend in Friends.GetPendingFriends())
            yield return new InboxMessageElement(friend);
        foreach (var friend in Friends.GetConfirmedFriends())
        {
            foreach (var gift in friend.Gifts)
            {
                if (Friends.IsWaiting(gift) && gift.GiftType is not (FriendGiftType.Unknown or FriendGiftType.FriendBuildingInteraction))
                    yield return new InboxMessageElement(friend, gift);
            }
        }
    }
}
