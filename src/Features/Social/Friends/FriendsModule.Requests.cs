using Harborside.Game.Popups;
using Harborside.Game.UI;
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

    /// <summary>Calls <see cref="RemoveFriend"/> after the player has confirmed it. Declining a request needs no confirmation.</summary>
    public void ConfirmRemoval(Friend friend)
    {
        PopupRequest? question = friend.FriendStatus switch
        {
            EGameFriendStatus.Friends => new RemoveFriendPopupRequest(friend, () => RemoveFriend(friend)),
            EGameFriendStatus.OutgoingPending => new GenericPopupRequest("confirm_cancel_pending_request")
                .SetTexts(Localization.Literal(friend.DisplayName), Localization.Key("undo_request_text"))
                .SetLeftButton(Localization.Key("undo_request"), () => RemoveFriend(friend))
                .SetRightButton(Localization.Key("cancel")),
            _ => null,
        };
        if (question == null)
            RemoveFriend(friend);
        else
            _popupManager.RequestInActiveSequence(question);
    }

    /// <summary>Ends a friendship, cancels the player's friend request, or declines the other player's.</summary>
    public void RemoveFriend(Friend friend)
    {
        var (friends, userId) = (_server.API.GameFriendsAPI, friend.UserId);
        Action? remove = friend.FriendStatus switch
        {
            EGameFriendStatus.OutgoingPending => () => friends.CancelFriendRequest(
                userId, response => OnRemoved(response, TavrinAPIResponseCode.OK, response.FriendUserId), OnError),
            EGameFriendStatus.IncomingPending => () => friends.DeclineFriendRequest(
                userId, response => OnRemoved(response, TavrinAPIResponseCode.OK, response.FriendUserId), OnError),
            EGameFriendStatus.Friends => () => friends.DeleteFriend(
                userId, response => OnRemoved(response, TavrinAPIResponseCode.GameFriendsFriendDeleted, response.DeletedFriendUserId), OnError),
            _ => null,
        };
        if (remove != null)
            WhileStatusIs(friend.FriendStatus, userId, remove);
    }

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
