using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>What the player has seen already of what others have sent him.</summary>
public sealed partial class FriendsModule
{
    private const string SeenRequestsKey = "SeenIncomingFriendRequestUserIds", SeenGiftsKey = "SeenIncomingGiftIds";
    private const string FriendsHistoryKey = "FriendsHistory";

    private readonly HashSet<string> _seenRequests;
    private readonly HashSet<string> _seenGifts;

    /// <summary>Requests, and friends who have left something.</summary>
    public int AllUnseenIncomingMessages => UnseenIncomingFriendRequests + UnseenIncomingGifts;

    public int UnseenIncomingFriendRequests => IncomingRequests.Count(friend => !_seenRequests.Contains(friend.UserId));

    public int UnseenIncomingGifts => GetConfirmedFriends().Count(friend => friend.Gifts.Any(gift =>
        IsWaiting(gift) && gift.GiftType is not FriendGiftType.FriendBuildingInteraction && !_seenGifts.Contains(gift.GiftId)));

    private IEnumerable<Friend> IncomingRequests => _friends.Where(friend => friend.FriendStatus is EGameFriendStatus.IncomingPending);

    public void MarkIncomingMessagesAsSeen()
    {
        if (AllUnseenIncomingMessages == 0)
            return;
        _seenRequests.UnionWith(IncomingRequests.Select(friend => friend.UserId));
        _seenGifts.UnionWith(GetConfirmedFriends().SelectMany(friend => friend.Gifts).Where(IsWaiting).Select(gift => gift.GiftId));
        StateChangedEvent?.Invoke();
    }

    public bool HasSeenFriendRequest(string userId) => _seenRequests.Contains(userId);

    /// <summary>How many gifts of the same kind others had sent the player before, so that no two need the same words.</summary>
    public int CountSimilarBefore(FriendGift gift) => GetConfirmedFriends().SelectMany(friend => friend.Gifts).Count(other =>
        other.GiftType == gift.GiftType && other.TargetUserId == MyUserId
        && (other.CreationTimestampLocal, other.GiftId).CompareTo((gift.CreationTimestampLocal, gift.GiftId)) < 0);

    public bool HasSeenGift(string giftId) => _seenGifts.Contains(giftId);
}
