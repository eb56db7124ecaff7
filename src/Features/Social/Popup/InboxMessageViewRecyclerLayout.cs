using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <param name="Friend">The other player.</param>
public abstract record InboxMessageElementView(Friend Friend) : IRecyclerElement
{
    public Vector2 Size => new(1020, InboxMessageView.Height);
}

/// <summary>A friend request from or to the player.</summary>
public sealed record FriendRequestInboxMessageElementView(Friend Friend) : InboxMessageElementView(Friend);

public sealed record GiftInboxMessageElementView(Friend Friend, FriendGift Gift) : InboxMessageElementView(Friend);

/// <summary>The list of inbox messages. Only visible ones have views.</summary>
public sealed class InboxMessageViewRecyclerLayout(SocialFeaturesManager social) : RecyclerScrollRect<InboxMessageView, InboxMessageElementView>
{
    public static InboxMessageViewRecyclerLayout Create(GameStage stage) =>
        Build.Scrolled(new InboxMessageViewRecyclerLayout(stage.Game.SocialFeaturesManager)
        {
            Template = new(() => new InboxMessageView(stage)),
            Layout = new RecyclerLayout { Spacing = new Vector2(Build.Near), ForceExpand = true, ContentAlignment = TextAnchor.UpperLeft },
        });

    protected override void InitializeElementView(InboxMessageView view, InboxMessageElementView element) =>
        view.Show(element, social.GetProfileData(element.Friend.UserId), IsNew(element));

    private bool IsNew(InboxMessageElementView element) => element is GiftInboxMessageElementView gift
        ? !social.FriendsModule.HasSeenGift(gift.Gift.GiftId)
        : element.Friend.FriendStatus is EGameFriendStatus.IncomingPending && !social.FriendsModule.HasSeenFriendRequest(element.Friend.UserId);
}
