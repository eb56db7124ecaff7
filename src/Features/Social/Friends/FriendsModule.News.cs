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

    /// <summary>Loads the friends again, if the player is signed in.</summary>
    /// <param name="forceRefresh">Whether to load the friends even if the last refresh was only seconds ago.</param>
    public void RefreshFriends(bool forceRefresh)
    {
        if (!_server.IsAuthenticated || (!forceRefresh && AntiCheatDateTime.UtcNow < _lastRefresh + MinRefreshInterval))
            return;
        WhenReady(LoadFriends);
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
        WhenReady(() => _server.API.GameFriendsAPI.GetFriendSuggestionsWithLevelRange(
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
            {
                _friends.Clear();
                _friends.Add(Friend.CreateDummyFriendModel());
                _friends.AddRange(response.Friends.Select(friend => new Friend(friend)));
                FriendsPulledEvent?.Invoke([.. _friends.Select(friend => friend.UserId)]);
            }
            State = TavrinFriendsState.Ready;
            RefreshSuggestedFriends();
        },
        OnError);

    private void RefreshInviteCode() => _server.API.GameFriendsAPI.GetFriendInviteCode(
        response =>
        {
            _server.FriendCode = response.InviteCode;
            StateChangedEvent?.Invoke();
        },
        error => error.LogErrorResponse(nameof(FriendsModule), "Failed to load the player's invite code."));
}
