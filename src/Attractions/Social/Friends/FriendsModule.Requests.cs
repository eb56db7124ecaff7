using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>How friendships begin and end.</summary>
public sealed partial class FriendsModule
{
    public void InviteFriend(string userInviteCode, Action? onSuccess) => ExecuteAPICall(() =>
        _server.API.GameFriendsAPI.SendFriendRequestToInviteCode(userInviteCode, response => OnRequestSent(response, onSuccess), OnError));

    public void InviteFriendSuggestion(string friendUserId, Action? onSuccess) => ExecuteAPICall(() =>
        _server.API.GameFriendsAPI.SendFriendRequestToUserId(friendUserId, response => OnRequestSent(response, onSuccess), OnError));

    public void AcceptFriendRequest(Friend friend) => ExecuteAPICall(() => _server.API.GameFriendsAPI.AcceptFriendRequest(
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
        OnError));

    /// <summary>Ends a friendship, or what was to become one.</summary>
    public void RemoveFriend(Friend friend)
    {
        switch (friend.FriendStatus)
        {
            case EGameFriendStatus.OutgoingPending:
                ExecuteAPICall(() => _server.API.GameFriendsAPI.CancelFriendRequest(
                    friend.UserId, response => Forget(response, TavrinAPIResponseCode.OK, response.FriendUserId), OnError));
                break;
            case EGameFriendStatus.IncomingPending:
                ExecuteAPICall(() => _server.API.GameFriendsAPI.DeclineFriendRequest(
                    friend.UserId, response => Forget(response, TavrinAPIResponseCode.OK, response.FriendUserId), OnError));
                break;
            case EGameFriendStatus.Friends:
                ExecuteAPICall(() => _server.API.GameFriendsAPI.DeleteFriend(
                    friend.UserId,
                    response => Forget(response, TavrinAPIResponseCode.GameFriendsFriendDeleted, response.DeletedFriendUserId),
                    OnError));
                break;
        }
    }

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

    private void Forget(TavrinBaseAPIResponse response, TavrinAPIResponseCode success, string userId)
    {
        if (response.ResponseCode == success)
        {
            _friends.RemoveAll(friend => friend.UserId == userId);
            _seenRequests.Remove(userId);
        }
        State = TavrinFriendsState.Ready;
    }

    /// <summary>What is known of him now takes the place of what was known before.</summary>
    private Friend Replace(TavrinGameFriend record)
    {
        var friend = new Friend(record);
        var place = _friends.FindIndex(known => known.UserId == friend.UserId);
        if (place < 0)
            _friends.Add(friend);
        else
            _friends[place] = friend;
        return friend;
    }
}
