using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>What others have sent: requests first, then what they have left.</summary>
public sealed class SocialPopupInboxView : SocialPopupContentView
{
    public required InboxMessageRecyclerLayout Messages { get; init; }

    /// <summary>Takes the place of the list while there is nothing in it.</summary>
    public required Component Notice { get; init; }

    public override SocialPopupTab Tab => SocialPopupTab.Inbox;

    public override string Title => "social_inbox";

    public override string Hint => "social_inbox_hint";

    public static SocialPopupInboxView Create()
    {
        var (messages, notice) = (InboxMessageRecyclerLayout.Create(), Build.Empty("mail", "social_no_messages", "social_no_messages_text"));
        return Build.Column(0, messages.Grow(), notice.Centred()).Grow().Object.Add(new SocialPopupInboxView { Messages = messages, Notice = notice });
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        Messages.Social = Social;
    }

    public override void Refresh()
    {
        InboxMessageElement[] messages = [.. CreateElements()];
        (Messages.Object.IsActive, Notice.Object.IsActive) = (messages.Length > 0, messages.Length == 0);

        // A list that only learnt something new stays where the player has scrolled it.
        var position = Messages.Position;
        Messages.Initialize(messages);
        Messages.Position = position;
    }

    protected override void OnDisabled() => Messages.Deinitialize();

    private IEnumerable<InboxMessageElement> CreateElements()
    {
        foreach (var friend in Friends.GetPendingFriends())
            yield return new InboxMessageElement(friend);
        foreach (var friend in Friends.GetConfirmedFriends())
        {
            foreach (var gift in friend.Gifts)
            {
                if (gift.TargetUserId == Friends.MyUserId && !gift.Redeemed
                    && gift.GiftType is not (FriendGiftType.Unknown or FriendGiftType.FriendBuildingInteraction))
                    yield return new InboxMessageElement(friend, gift);
            }
        }
    }
}
