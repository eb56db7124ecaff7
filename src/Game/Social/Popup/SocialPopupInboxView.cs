/*
 * Fills the inbox with pending friendships and the gifts that wait for the player. CreateRows
 * picks what is shown, and the three methods after it choose text, icon and buttons for CreateRow
 * to lay out. NeedsSignIn keeps its default, so the base class shows no rows without a login.
 */
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>What others have sent: requests first, then what they have left.</summary>
public sealed class SocialPopupInboxView : SocialPopupListView
{
    private const float RowHeight = 116, ButtonWidth = 170;

    public override SocialPopupTab Tab => SocialPopupTab.Inbox;

    public override string Hint => "social_inbox_hint";

    public static SocialPopupInboxView Create() => Create(
        Build.Column(Build.Near), "mail", "social_no_messages", (list, notice) => new SocialPopupInboxView { List = list, Notice = notice });

    protected override IEnumerable<Component> CreateRows()
    {
        // A pending friendship that isn't incoming is treated as the player's own request, which
        // he can take back.
        foreach (var friend in Friends.GetPendingFriends())
            yield return friend.FriendStatus is EGameFriendStatus.IncomingPending ? CreateRequest(friend) : CreateWait(friend);
        foreach (var friend in Friends.GetConfirmedFriends())
        {
            foreach (var gift in friend.Gifts)
            {
                // Shown only if it is meant for this player, not yet redeemed and of a type that
                // belongs here. A gift in the same list addressed to the friend is passed over.
                if (gift.TargetUserId == Friends.MyUserId && !gift.Redeemed
                    && gift.GiftType is not (FriendGiftType.Unknown or FriendGiftType.FriendBuildingInteraction))
                    yield return CreateGift(friend, gift);
            }
        }
    }

    private Component CreateRequest(Friend friend)
    {
        var (no, yes) = (Build.Button("decline_friend", Tone.Gray), Build.Button("accept_friend").Wide(ButtonWidth));
        // Declining uses the same call as taking back a request in CreateWait.
        no.Clicked += () => Friends.RemoveFriend(friend);
        yes.Clicked += () => Friends.AcceptFriendRequest(friend);
        return CreateRow(friend, "wants_to_be_friends", Build.Icon("friend", 72), no, yes);
    }

    private Component CreateWait(Friend friend)
    {
        var undo = Build.Button("undo_request", Tone.Gray).Wide(ButtonWidth);
        undo.Clicked += () => Friends.RemoveFriend(friend);
        return CreateRow(friend, "has_not_answered", Build.Icon("clock", 60), undo);
    }

    private Component CreateGift(Friend friend, FriendGift gift)
    {
        var take = Build.Button("collect").Wide(ButtonWidth);
        take.Clicked += () => Friends.RedeemGift(gift);
        // Any type but NewFriend gets the help text, so a new gift type would show it too unless
        // CreateRows leaves it out.
        return CreateRow(friend, gift.GiftType is FriendGiftType.NewFriend ? "sent_new_friend_gift" : "sent_help_gift", Build.Icon("present", 72), take);
    }

    private Component CreateRow(Friend friend, string text, params ReadOnlySpan<Component?> end) => Build.Line(
        CreateAvatar(friend.UserId, 92),
        Build.Column(0, Build.Strong(new UIText(Localization.Literal(friend.DisplayName))), Build.Body(text).Quiet()),
        end).High(RowHeight);
}
