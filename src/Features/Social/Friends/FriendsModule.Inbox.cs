using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Keeps track of which friend requests and gifts the player has seen.</summary>
public sealed partial class FriendsModule
{
    private const string SeenRequestsKey = "SeenIncomingFriendRequestUserIds", SeenGiftsKey = "SeenIncomingGiftIds";
    private const string FriendsHistoryKey = "FriendsHistory";

    private readonly HashSet<string> _seenRequests;
    private readonly HashSet<string> _seenGifts;

    /// <summary>The number of unseen friend requests, plus the number of friends with unseen gifts.</summary>
    public int AllUnseenIncomingMessages => UnseenIncomingFriendRequests + UnseenIncomingGifts;

    /// <summary>The number of friend requests and gifts that the player has seen and not answered yet.</summary>
    public int AllSeenIncomingMessage => _seenRequests.Count + _seenGifts.Count;

    public int UnseenIncomingFriendRequests => IncomingRequests.Count(friend => !_seenRequests.Contains(friend.UserId));

    public int UnseenIncomingGifts =>
        GetConfirmedFriends().Count(friend => friend.Gifts.Any(gift => IsMessage(gift) && !_seenGifts.Contains(gift.GiftId)));

    private IEnumerable<Friend> IncomingRequests => _friends.Where(friend => friend.FriendStatus is EGameFriendStatus.IncomingPending);

    /// <summary>
    /// Whether the inbox shows the gift. Those at friend buildings are collected there, and unknown ones need a newer version of the game.
    /// </summary>
    public bool IsMessage(FriendGift gift) =>
        CanRedeem(gift) && gift.GiftType is not (FriendGiftType.Unknown or FriendGiftType.FriendBuildingInteraction);

    public void MarkIncomingMessagesAsSeen()
    {
        if (AllUnseenIncomingMessages == 0)
            return;
        MarkIncomingFriendRequestAsSeen();
        MarkIncomingGiftsAsSeen();
        StateChangedEvent?.Invoke();
    }

    public void MarkIncomingFriendRequestAsSeen() => _seenRequests.UnionWith(IncomingRequests.Select(friend => friend.UserId));

    public void MarkIncomingGiftsAsSeen()
    {
        foreach (var friend in GetConfirmedFriends())
            MarkIncomingGiftsAsSeen(friend);
    }

    // Gifts of a newer version aren't marked, because the inbox shows them only after the update.
    public void MarkIncomingGiftsAsSeen(Friend friend) => _seenGifts.UnionWith(
        friend.Gifts.Where(gift => CanRedeem(gift) && gift.GiftType is not FriendGiftType.Unknown).Select(gift => gift.GiftId));

    public bool HasSeenFriendRequest(string userId) => _seenRequests.Contains(userId);

    public bool HasSeenGift(string giftId) => _seenGifts.Contains(giftId);

    /// <summary>Forgets what the player has seen, except gifts that can still be redeemed. Does nothing before the friends are loaded.</summary>
    public void ClearSeenMessages()
    {
        if (_friends.Count == 0)
            return;
        _seenRequests.Clear();
        _seenGifts.IntersectWith(_friends.SelectMany(friend => friend.Gifts).Where(CanRedeem).Select(gift => gift.GiftId).ToList());
    }
}
