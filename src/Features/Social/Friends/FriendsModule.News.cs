using System.Text.Json;
using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>What the server is asked for: the friends, those who could become some, and the player's own code.</summary>
public sealed partial class FriendsModule
{
    private const int NumFriendSuggestions = 10;

    private static readonly TimeSpan MinRefreshInterval = TimeSpan.FromSeconds(10);

    private DateTime _lastRefresh;
    private DateTime _lastSuggestionsRefresh;
    private string _lastAnswer = "";

    /// <param name="forceRefresh">Also when the last answer is only seconds old.</param>
    public void RefreshFriends(bool forceRefresh)
    {
        if (!forceRefresh && AntiCheatDateTime.UtcNow < _lastRefresh + MinRefreshInterval)
            return;
        ExecuteAPICall(AskForFriends);
        _lastRefresh = AntiCheatDateTime.UtcNow;
    }

    /// <summary>Asks quietly what others have sent meanwhile. Only what is new changes anything.</summary>
    public void LookForNews(TimeSpan maxAge)
    {
        if (!_server.IsAuthenticated || State is TavrinFriendsState.Busy || AntiCheatDateTime.UtcNow < _lastRefresh + maxAge)
            return;
        var callCount = _callCount;
        _server.API.GameFriendsAPI.GetFriendsList(
            response =>
            {
                // What the player has done since then isn't in it.
                if (callCount != _callCount || response.ResponseCode is not TavrinAPIResponseCode.OK
                    || JsonSerializer.Serialize(response.Friends) == _lastAnswer)
                    return;
                Keep(response.Friends);
                StateChangedEvent?.Invoke();
            },
            error => error.LogErrorResponse(nameof(FriendsModule), "Nobody knows what is new."));
        _lastRefresh = AntiCheatDateTime.UtcNow;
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

    private void AskForFriends() => _server.API.GameFriendsAPI.GetFriendsList(
        response =>
        {
            if (response.ResponseCode is TavrinAPIResponseCode.OK)
                Keep(response.Friends);
            State = TavrinFriendsState.Ready;
            RefreshSuggestedFriends();
        },
        OnError);

    private void Keep(IReadOnlyList<TavrinGameFriend> friends)
    {
        _lastAnswer = JsonSerializer.Serialize(friends);
        _friends.Clear();
        _friends.Add(Friend.CreateDummyFriendModel());
        _friends.AddRange(friends.Select(friend => new Friend(friend)));

        // When nothing waits for its turn, no answer came to what is still open: the game has ended, or the server was silent.
        if (_waitingCalls.Count == 0)
        {
            SettleClaims();
            SettleAccepted();
        }
        FriendsPulledEvent?.Invoke([.. _friends.Select(friend => friend.UserId)]);
    }

    private void RefreshInviteCode() => _server.API.GameFriendsAPI.GetFriendInviteCode(
        response =>
        {
            _server.FriendCode = response.InviteCode;
            StateChangedEvent?.Invoke();
        },
        error => error.LogErrorResponse(nameof(FriendsModule), "There is no invite code."));
}
