using System.Text.Json;
using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Loads the friends, the friend suggestions and the player's invite code from the server.</summary>
public sealed partial class FriendsModule
{
    private const int NumFriendSuggestions = 10;

    private static readonly TimeSpan MinRefreshInterval = TimeSpan.FromSeconds(10);

    private DateTime _lastRefresh;
    private DateTime _lastSuggestionsRefresh;
    private string _lastResponse = "";

    /// <param name="forceRefresh">Whether to load the friends even if the last refresh was only seconds ago.</param>
    public void RefreshFriends(bool forceRefresh)
    {
        if (!forceRefresh && AntiCheatDateTime.UtcNow < _lastRefresh + MinRefreshInterval)
            return;
        ExecuteAPICall(LoadFriends);
        _lastRefresh = AntiCheatDateTime.UtcNow;
    }

    /// <summary>
    /// Refreshes the friends in the background, without changing <see cref="State"/>. Events are raised only if something has changed.
    /// </summary>
    public void RefreshInBackground(TimeSpan maxAge)
    {
        if (!_server.IsAuthenticated || State is TavrinFriendsState.Busy || AntiCheatDateTime.UtcNow < _lastRefresh + maxAge)
            return;
        var callCount = _callCount;
        _server.API.GameFriendsAPI.GetFriendsList(
            response =>
            {
                // The response is out of date if another call was made in the meantime.
                if (callCount != _callCount || response.ResponseCode is not TavrinAPIResponseCode.OK
                    || JsonSerializer.Serialize(response.Friends) == _lastResponse)
                    return;
                SetFriends(response.Friends);
                StateChangedEvent?.Invoke();
            },
            error => error.LogErrorResponse(nameof(FriendsModule), "Failed to refresh the friends in the background."));
        _lastRefresh = AntiCheatDateTime.UtcNow;

        // The response with the code may have got lost.
        if (FriendInviteCode == null)
            RefreshInviteCode();
    }

    public bool RefreshSuggestedFriends()
    {
        if (AntiCheatDateTime.UtcNow < _lastSuggestionsRefresh + MinRefreshInterval)
            return false;
        var level = _xpLevel.Level;
        ExecuteAPICall(() => _server.API.GameFriendsAPI.GetFriendSuggestionsWithLevelRange(
            NumFriendSuggestions,
            level + _suggestionsRange.Minimum,
            level + _suggestionsRange.Maximum,
            response =>
            {
                _suggestions.Clear();
                _suggestions.AddRange(response.SuggestedFriends.Select(friend => new Friend(friend)));
                FriendsPulledEvent?.Invoke([.. _suggestions.Select(friend => friend.UserId)]);
                State = TavrinFriendsState.Ready;
            },
            OnError));
        _lastSuggestionsRefresh = AntiCheatDateTime.UtcNow;
        return true;
    }

    private void LoadFriends() => _server.API.GameFriendsAPI.GetFriendsList(
        response =>
        {
            if (response.ResponseCode is TavrinAPIResponseCode.OK)
                SetFriends(response.Friends);
            State = TavrinFriendsState.Ready;
            RefreshSuggestedFriends();
        },
        OnError);

    private void SetFriends(IReadOnlyList<TavrinGameFriend> friends)
    {
        _lastResponse = JsonSerializer.Serialize(friends);
        _friends.Clear();
        _friends.Add(Friend.CreateDummyFriendModel());
        _friends.AddRange(friends.Select(friend => new Friend(friend)));

        // If no calls are waiting, open claims and accepted requests have lost their response (the game was closed, or the server didn't
        // respond).
        if (_waitingCalls.Count == 0)
        {
            RetryClaims();
            RetryAccepted();
        }
        FriendsPulledEvent?.Invoke([.. _friends.Select(friend => friend.UserId)]);
    }

    private void RefreshInviteCode() => _server.API.GameFriendsAPI.GetFriendInviteCode(
        response =>
        {
            _server.FriendCode = response.InviteCode;
            StateChangedEvent?.Invoke();
        },
        error => error.LogErrorResponse(nameof(FriendsModule), "Failed to load the player's invite code."));
}
