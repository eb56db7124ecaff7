using System.Numerics;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <param name="Gift">Nothing for a request.</param>
/// <param name="IsDone">It has been answered, and only keeps its place.</param>
public sealed record InboxMessageElement(Friend Friend, FriendGift? Gift = null, bool IsDone = false) : IRecyclerElement
{
    public (string, string?) Id => (Friend.UserId, Gift?.GiftId);

    public Vector2 Size => new(1020, InboxMessageView.Height);
}

/// <summary>What others have sent. Only what is in sight has views.</summary>
public sealed class InboxMessageViewRecyclerLayout(SocialFeaturesManager social) : RecyclerScrollRect<InboxMessageView, InboxMessageElement>
{
    public static InboxMessageViewRecyclerLayout Create(SocialFeaturesManager social) => Build.Scrolled(new InboxMessageViewRecyclerLayout(social)
    {
        Template = new(() => new InboxMessageView(social.FriendsModule)),
        Layout = new RecyclerLayout { Spacing = new Vector2(Build.Near), ForceExpand = true, ContentAlignment = TextAnchor.UpperLeft },
    });

    protected override void InitializeElementView(InboxMessageView view, InboxMessageElement element) =>
        view.Show(element, social.GetProfileData(element.Friend.UserId), IsNew(element));

    private bool IsNew(InboxMessageElement element) => !element.IsDone && (element.Gift is { } gift
        ? !social.FriendsModule.HasSeenGift(gift.GiftId)
        : element.Friend.FriendStatus is EGameFriendStatus.IncomingPending && !social.FriendsModule.HasSeenFriendRequest(element.Friend.UserId));
}
