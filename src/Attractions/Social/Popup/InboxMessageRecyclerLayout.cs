using System.Numerics;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <param name="Gift">Nothing for a request.</param>
public sealed record InboxMessageElement(Friend Friend, FriendGift? Gift = null) : IRecyclerElement
{
    public Vector2 Size => new(1020, InboxMessageView.Height);
}

/// <summary>What others have sent. Only what is in sight has views.</summary>
public sealed class InboxMessageRecyclerLayout : RecyclerScrollRect<InboxMessageView, InboxMessageElement>
{
    public SocialFeaturesManager Social { get; set; } = null!;

    public static InboxMessageRecyclerLayout Create() => Build.Scrolled(new InboxMessageRecyclerLayout
    {
        Template = InboxMessageView.Template,
        Layout = new RecyclerLayout { Spacing = new Vector2(Build.Near), ForceExpand = true, ContentAlignment = TextAnchor.UpperLeft },
    });

    protected override void InitializeElementView(InboxMessageView view, InboxMessageElement element)
    {
        view.AcceptedEvent += Accept;
        view.DeclinedEvent += Decline;
        view.Show(element, Social.GetProfileData(element.Friend.UserId), IsNew(element));
    }

    protected override void DeinitializeElementView(InboxMessageView view)
    {
        view.AcceptedEvent -= Accept;
        view.DeclinedEvent -= Decline;
    }

    private bool IsNew(InboxMessageElement element) => element.Gift is { } gift
        ? !Social.FriendsModule.HasSeenGift(gift.GiftId)
        : element.Friend.FriendStatus is EGameFriendStatus.IncomingPending && !Social.FriendsModule.HasSeenFriendRequest(element.Friend.UserId);

    private void Accept(InboxMessageElement element)
    {
        if (element.Gift is { } gift)
            Social.FriendsModule.RedeemGift(gift);
        else
            Social.FriendsModule.AcceptFriendRequest(element.Friend);
    }

    private void Decline(InboxMessageElement element) => Social.FriendsModule.RemoveFriend(element.Friend);
}
