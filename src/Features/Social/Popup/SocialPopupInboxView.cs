using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The tab with friend requests and gifts, in this order.</summary>
public sealed class SocialPopupInboxView : SocialPopupContentView
{
    private readonly InboxMessageViewRecyclerLayout _messages;

    // All messages since the tab was opened. Answered ones stay and new ones are added at the end, so that no button moves while the player
    // clicks.
    private readonly List<InboxMessageElement> _shown = [];

    // Shown in place of the list when there are no messages.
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
        var unanswered = CreateElements().ToDictionary(message => message.Id);
        for (var index = 0; index < _shown.Count; index++)
            _shown[index] = unanswered.Remove(_shown[index].Id, out var message) ? message : MarkAsDone(_shown[index]);
        _shown.AddRange(unanswered.Values);
        (_messages.Object.IsActive, _notice.Object.IsActive) = (_shown.Count > 0, _shown.Count == 0);

        // Initialize scrolls to the top, so the position is restored.
        var position = _messages.Position;
        _messages.Initialize([.. _shown]);
        _messages.Position = position;
    }

    protected override void OnDisabled()
    {
        _messages.Deinitialize();
        _shown.Clear();
    }

    private InboxMessageElement MarkAsDone(InboxMessageElement message) =>
        message with { Friend = Friends.GetFriend(message.Friend.UserId) ?? message.Friend, IsDone = true };

    private IEnumerable<InboxMessageElement> CreateElements()
    {
        foreach (var friend in Friends.GetPendingFriends())
            yield return new InboxMessageElement(friend);
        foreach (var friend in Friends.GetConfirmedFriends())
        {
            foreach (var gift in friend.Gifts)
            {
                if (Friends.CanRedeem(gift) && gift.GiftType is not (FriendGiftType.Unknown or FriendGiftType.FriendBuildingInteraction))
                    yield return new InboxMessageElement(friend, gift);
            }
        }
    }
}
