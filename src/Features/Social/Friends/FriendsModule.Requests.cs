using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>How friendships begin and end.</summary>
public sealed partial class FriendsModule
{
    public void InviteFriend(string userInviteCode, Action? onSuccess) => WhenReady(() =>
        _server.API.GameFriendsAPI.SendFriendRequestToInviteCode(userInviteCode, response => OnRequestSent(response, onSuccess), OnError));

    public void InviteFriendSuggestion(string friendUserId, Action? onSuccess) => WhileHeIs(EGameFriendStatus.None, friendUserId, () =>
        _server.API.GameFriendsAPI.SendFriendRequestToUserId(friendUserId, response => OnRequestSent(response, onSuccess), OnError));

    /// <summary>The same as <see cref="RemoveFriend"/>, once the player is sure. Nobody needs a reason to say no.</summary>
    public void AskToRemove(Friend friend)
    {
        PopupRequest? question = friend.FriendStatus switch
        {
            EGameFriendStatus.Friends => new RemoveFriendPopupRequest(friend, () => RemoveFriend(friend)),
            EGameFriendStatus.OutgoingPending => new GenericPopupRequest("undo_request")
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

    /// <summary>Ends a friendship, or what was to become one.</summary>
    public void RemoveFriend(Friend friend)
    {
        var (friends, userId) = (_server.API.GameFriendsAPI, friend.UserId);
        Action? remove = friend.FriendStatus switch
        {
            EGameFriendStatus.OutgoingPending => () => friends.CancelFriendRequest(
                userId, response => Forget(response, TavrinAPIResponseCode.OK, response.FriendUserId), OnError),
            EGameFriendStatus.IncomingPending => () => friends.DeclineFriendRequest(
                userId, response => Forget(response, TavrinAPIResponseCode.OK, response.FriendUserId), OnError),
            EGameFriendStatus.Friends => () => friends.DeleteFriend(
                userId, response => Forget(response, TavrinAPIResponseCode.GameFriendsFriendDeleted, response.DeletedFriendUserId), OnError),
            _ => null,
        };
        _accepted.Remove(userId);
        if (remove != null)
            WhileHeIs(friend.FriendStatus, userId, remove);
    }

    /// <summary>Whatever is pressed waits for its turn. Who presses twice means the same.</summary>
    private void WhileHeIs(EGameFriendStatus status, string userId, Action call) => WhenReady(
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
