using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Sends and accepts friend requests, and removes friends.</summary>
public sealed partial class FriendsModule
{
    public void InviteFriend(string userInviteCode, Action? onSuccess) => WhenReady(() =>
        _server.API.GameFriendsAPI.SendFriendRequestToInviteCode(userInviteCode, response => OnRequestSent(response, onSuccess), OnError));

    public void InviteFriendSuggestion(string friendUserId, Action? onSuccess) => WhileStatusIs(EGameFriendStatus.None, friendUserId, () =>
        _server.API.GameFriendsAPI.SendFriendRequestToUserId(friendUserId, response => OnRequestSent(response, onSuccess), OnError));

    /// <summary>Accepts a friend request. Both players get a reward for a new friend.</summary>
    public void AcceptFriendRequest(Friend friend) => WhileStatusIs(EGameFriendStatus.IncomingPending, friend.UserId, () =>
        _server.API.GameFriendsAPI.AcceptFriendRequest(friend.UserId, OnRequestAccepted, OnError));

    public void DeclineFriendRequest(Friend friend) => WhileStatusIs(EGameFriendStatus.IncomingPending, friend.UserId, () =>
        _server.API.GameFriendsAPI.DeclineFriendRequest(
            friend.UserId, response => OnRemoved(response, TavrinAPIResponseCode.OK, response.FriendUserId), OnError));

    public void CancelOutgoingRequest(Friend friend) => WhileStatusIs(EGameFriendStatus.OutgoingPending, friend.UserId, () =>
        _server.API.GameFriendsAPI.CancelFriendRequest(
            friend.UserId, response => OnRemoved(response, TavrinAPIResponseCode.OK, response.FriendUserId), OnError));

    public void DeleteFriend(Friend friend) => WhileStatusIs(EGameFriendStatus.Friends, friend.UserId, () =>
        _server.API.GameFriendsAPI.DeleteFriend(
            friend.UserId, response => OnRemoved(response, TavrinAPIResponseCode.GameFriendsFriendDeleted, response.DeletedFriendUserId), OnError));

    /// <summary>Ends a friendship, cancels the player's friend request, or declines the other player's.</summary>
    public void RemoveFriend(Friend friend)
    {
        Action<Friend>? remove = friend.FriendStatus switch
        {
            EGameFriendStatus.OutgoingPending => CancelOutgoingRequest,
            EGameFriendStatus.IncomingPending => DeclineFriendRequest,
            EGameFriendStatus.Friends => DeleteFriend,
            _ => null,
        };
        remove?.Invoke(friend);
    }

    /// <summary>Calls <see cref="RemoveFriend"/> after the player has confirmed it.</summary>
    public void RequestRemoveFriendPopup(Friend friend, Action? onSuccess = null, Action? onCancelled = null) =>
        _popupManager.RequestInActiveSequence(
            new RemoveFriendPopupRequest(_social.GetProfileData(friend.UserId), friend, onSuccess + (() => RemoveFriend(friend)), onCancelled));

    /// <summary>
    /// Queues a call, and drops it if the friendship status is different when its turn comes, for example after a second click.
    /// </summary>
    private void WhileStatusIs(EGameFriendStatus status, string userId, Action call) => WhenReady(
        call, () => (GetFriend(userId)?.FriendStatus ?? EGameFriendStatus.None) == status);

    private void OnRequestSent(SendGameFriendRequestResponse response, Action? onSuccess)
    {
        if (response is { ResponseCode: TavrinAPIResponseCode.GameFriendRequestSent, GameFriend: { } record })
        {
            _suggestions.RemoveAll(friend => friend.UserId == record.UserId);
            Replace(record);
            FriendsPulledEvent?.Invoke([record.UserId]);
            onSuccess?.Invoke();
        }
        State = TavrinFriendsState.Ready;
    }

    private void OnRequestAccepted(AcceptGameFriendRequestResponse response)
    {
        if (response is not { ResponseCode: TavrinAPIResponseCode.GameFriendRequestAccepted, GameFriend: { } record })
        {
            State = TavrinFriendsState.Ready;
            return;
        }

        // New friends are the last in the list, as on the server.
        _friends.RemoveAll(known => known.UserId == record.UserId);
        var friend = Replace(record);
        _seenRequests.Remove(friend.UserId);
        FriendInviteAcceptedEvent?.Invoke(friend);
        FriendsPulledEvent?.Invoke([friend.UserId]);
        State = TavrinFriendsState.Ready;
        EarnNewFriendReward(friend);
    }

    private void OnRemoved(TavrinBaseAPIResponse response, TavrinAPIResponseCode success, string userId)
    {
        if (response.ResponseCode == success)
        {
            _friends.RemoveAll(friend => friend.UserId == userId);
            _seenRequests.Remove(userId);
        }
        State = TavrinFriendsState.Ready;
    }

    /// <summary>Replaces the data of a friend by newer data, or adds the friend.</summary>
    private Friend Replace(TavrinGameFriend record)
    {
        var friend = new Friend(record);
        var index = _friends.FindIndex(known => known.UserId == friend.UserId);
        if (index < 0)
            _friends.Add(friend);
        else
            _friends[index] = friend;
        return friend;
    }
}
