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

    public int UnseenIncomingFriendRequests => IncomingRequests.Count(friend => !_seenRequests.Contains(friend.UserId));

    public int UnseenIncomingGifts => GetConfirmedFriends().Count(friend => friend.Gifts.Any(gift =>
        CanRedeem(gift) && gift.GiftType is not FriendGiftType.FriendBuildingInteraction && !_seenGifts.Contains(gift.GiftId)));

    private IEnumerable<Friend> IncomingRequests => _friends.Where(friend => friend.FriendStatus is EGameFriendStatus.IncomingPending);

    public void MarkIncomingMessagesAsSeen()
    {
        if (AllUnseenIncomingMessages == 0)
            return;
        _seenRequests.UnionWith(IncomingRequests.Select(friend => friend.UserId));
        _seenGifts.UnionWith(GetConfirmedFriends().SelectMany(friend => friend.Gifts).Where(CanRedeem).Select(gift => gift.GiftId));
        StateChangedEvent?.Invoke();
    }

    public bool HasSeenFriendRequest(string userId) => _seenRequests.Contains(userId);

    /// <summary>Counts the earlier gifts of the same type, so that each message can have a different text.</summary>
    public int CountSimilarBefore(FriendGift gift) => GetConfirmedFriends().SelectMany(friend => friend.Gifts).Count(other =>
        other.GiftType == gift.GiftType && other.TargetUserId == MyUserId
        && (other.CreationTimestampLocal, other.GiftId).CompareTo((gift.CreationTimestampLocal, gift.GiftId)) < 0);

    public bool HasSeenGift(string giftId) => _seenGifts.Contains(giftId);
}
