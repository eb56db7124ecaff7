using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// Accepts friend requests. Both players get a reward for a new friend. Accepted players are saved until the reward has been earned, so
/// that a lost response costs neither of them anything: the next refresh of the friends list tries again.
/// </summary>
public sealed partial class FriendsModule
{
    private const string AcceptedKey = "AcceptedRequests";

    private readonly HashSet<string> _accepted;

    public void AcceptFriendRequest(Friend friend)
    {
        _accepted.Add(friend.UserId);
        _saveSoon();
        Accept(friend);
    }

    private void Accept(Friend friend) => WhileStatusIs(friend.FriendStatus, friend.UserId, () => _server.API.GameFriendsAPI.AcceptFriendRequest(
        friend.UserId,
        response =>
        {
            if (response is not { ResponseCode: TavrinAPIResponseCode.GameFriendRequestAccepted, GameFriend: { } record })
            {
                State = TavrinFriendsState.Ready;
                return;
            }
            var accepted = Replace(record);
            _seenRequests.Remove(accepted.UserId);
            FriendInviteAcceptedEvent?.Invoke(accepted);
            FriendsPulledEvent?.Invoke([accepted.UserId]);
            State = TavrinFriendsState.Ready;
            EarnNewFriendReward(accepted);
        },
        error =>
        {
            if (error.ErrorCode is TavrinAPIResponseCode.GameFriendsNoSuchRequest or TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester
                or TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget)
                _accepted.Remove(friend.UserId);
            OnError(error);
        }));

    private void RetryAccepted()
    {
        foreach (var userId in _accepted.ToList())
        {
            if (GetFriend(userId) is { FriendStatus: EGameFriendStatus.IncomingPending or EGameFriendStatus.Friends } friend)
                Accept(friend);
            else
                _accepted.Remove(userId);
        }
    }

    private void EarnNewFriendReward(Friend friend)
    {
        if (_history.DidReceiveFriendReward(friend.UserId))
            _accepted.Remove(friend.UserId);
        else if (friend.Gifts.Any(gift => gift.GiftType is FriendGiftType.NewFriend && gift.InitiatorUserId == MyUserId))
            Earn();
        else if (!SendGift(friend, FriendGiftType.NewFriend, onSent: Earn))
            _accepted.Remove(friend.UserId);

        void Earn()
        {
            _accepted.Remove(friend.UserId);
            _history.SetReceivedFriendReward(friend.UserId);
            _rewardDistributor.AddPendingReward(
                new Reward(_gifts.GetGiftProperties(FriendGiftType.NewFriend)!.Reward), BuildingObtainSource.NewFriend, CurrenciesEarnedReason.NewFriend);
        }
    }
}
