using System.Text.Json;
using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

public enum TavrinFriendsState
{
    Ready = 0,
    Busy = 1,
}

/// <summary>
/// The player's friends as the server knows them. One question is on its way at a time; what is asked meanwhile is dropped, and views
/// follow <see cref="State"/>.
/// </summary>
public sealed partial class FriendsModule : IStorable
{
    public const int MaxNumFriends = 30;

    private const int NumFriendSuggestions = 10;

    private static readonly TimeSpan MinRefreshInterval = TimeSpan.FromSeconds(10);

    private readonly StorageDictionary _storage;
    private readonly TavrinServer _server;
    private readonly PopupManager _popupManager;
    private readonly XPLevel _xpLevel;
    private readonly RewardDistributor _rewardDistributor;
    private readonly UncollectedRewards _uncollectedRewards;
    private readonly Balance _balance;
    private readonly Action _saveSoon;
    private readonly SocialStats _socialStats;
    private readonly GiftsProperties _gifts;
    private readonly Range<int> _suggestionsRange;
    private readonly FriendsHistory _history;
    private readonly List<Friend> _friends = [];
    private readonly List<Friend> _suggestions = [];
    private DateTime _lastRefresh;
    private DateTime _lastSuggestionsRefresh;
    private string _lastAnswer = "";
    private int _callCount;

    public FriendsModule(StorageDictionary storage, Core.Game game, SocialStats socialStats)
    {
        (_storage, _socialStats) = (storage, socialStats);
        (_server, _popupManager, _xpLevel) = (game.GameServer.TavrinServer, game.PopupManager, game.XPLevel);
        (_rewardDistributor, _uncollectedRewards, _balance) = (game.RewardDistributor, game.Get<UncollectedRewards>(), game.Balance);
        _saveSoon = game.SaveSoon;
        _gifts = game.Properties.Get<GiftsProperties>();
        _suggestionsRange = game.Properties.Get<FriendsProperties>().SuggestionsRange;
        _history = new FriendsHistory(storage.GetStorageDict(FriendsHistoryKey));
        _seenRequests = storage.GetHashSet<string>(SeenRequestsKey);
        _seenGifts = storage.GetHashSet<string>(SeenGiftsKey);
        _claims = storage.GetDictionary<int>(ClaimsKey);
        _server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
    }

    public event Action? StateChangedEvent;

    /// <summary>Names the players about whom something new is known.</summary>
    public event Action<IReadOnlyList<string>>? FriendsPulledEvent;

    public event Action<Friend>? FriendInviteAcceptedEvent;

    public TavrinFriendsState State
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            StateChangedEvent?.Invoke();
            MakeWaitingCalls();
        }
    }

    public string? MyUserId => _server.CachedMasterAccountUserData?.UserId;

    /// <summary>What others type to find the player.</summary>
    public string? FriendInviteCode => _server.FriendCode;

    public IReadOnlyList<Friend> FriendSuggestions => _suggestions;

    public IReadOnlyList<Friend> GetFriends() => _friends;

    public IEnumerable<Friend> GetPendingFriends() =>
        _friends.Where(friend => friend.FriendStatus is EGameFriendStatus.IncomingPending or EGameFriendStatus.OutgoingPending);

    public IEnumerable<Friend> GetConfirmedFriends() =>
        _friends.Where(friend => friend.FriendStatus is EGameFriendStatus.Friends && friend.UserId != MyUserId);

    public Friend? GetFriend(string userId) => _friends.Find(friend => friend.UserId == userId);

    /// <summary>A friend or somebody who is suggested.</summary>
    public Friend? GetUser(string userId) => GetFriend(userId) ?? _suggestions.Find(friend => friend.UserId == userId);

    public static ILocalizedString GetStatusText(Friend? user) =>
        Localization.Key(user?.FriendStatus is EGameFriendStatus.Friends ? "friends_status_friend" : "friends_status_not_friend");

    /// <summary>Begins when the game has started, so that views hear of the first answer.</summary>
    public void Start()
    {
        if (_server.IsAuthenticated)
            OnAccountChanged();
    }

    /// <param name="forceRefresh">Also when the last answer is only seconds old.</param>
    public void RefreshFriends(bool forceRefresh)
    {
        if (!forceRefresh && AntiCheatDateTime.UtcNow < _lastRefresh + MinRefreshInterval)
            return;
        ExecuteAPICall(() => _server.API.GameFriendsAPI.GetFriendsList(
            response =>
            {
                if (response.ResponseCode is TavrinAPIResponseCode.OK)
                    Keep(response.Friends);
                State = TavrinFriendsState.Ready;
                RefreshSuggestedFriends();
            },
            OnError));
        _lastRefresh = AntiCheatDateTime.UtcNow;
    }

    /// <summary>Asks quietly what others have sent meanwhile. Only what is new changes anything.</summary>
    public void LookForNews(TimeSpan maxAge)
    {
        if (!_server.IsAuthenticated || State is TavrinFriendsState.Busy || AntiCheatDateTime.UtcNow < _lastRefresh + maxAge)
            return;
        var (callCount, user) = (_callCount, MyUserId);
        _server.API.GameFriendsAPI.GetFriendsList(
            response =>
            {
                // What the player has done since then isn't in it.
                if (callCount != _callCount || user != MyUserId || response.ResponseCode is not TavrinAPIResponseCode.OK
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

    public StorageDictionary Serialize()
    {
        _storage.Set(SeenRequestsKey, _seenRequests.ToList());
        _storage.Set(SeenGiftsKey, _seenGifts.ToList());
        _storage.Set(ClaimsKey, _claims);
        _storage.Set(FriendsHistoryKey, _history);
        return _storage;
    }

    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnAccountChanged;

    private void ExecuteAPICall(Action call)
    {
        if (!_server.IsAuthenticated)
        {
            Log.Error("Can't execute API call. Not authenticated.");
            return;
        }
        if (State is TavrinFriendsState.Busy)
            return;
        _callCount++;
        State = TavrinFriendsState.Busy;
        call();
    }

    private void Keep(IReadOnlyList<TavrinGameFriend> friends)
    {
        _lastAnswer = JsonSerializer.Serialize(friends);
        _friends.Clear();
        _friends.Add(Friend.CreateDummyFriendModel());
        _friends.AddRange(friends.Select(friend => new Friend(friend)));
        SettleClaims();
        FriendsPulledEvent?.Invoke([.. _friends.Select(friend => friend.UserId)]);
    }

    private void OnAccountChanged()
    {
        _friends.Clear();
        _lastSuggestionsRefresh = default;
        if (_server.IsAuthenticated)
        {
            RefreshFriends(forceRefresh: true);
            RefreshInviteCode();
        }
        else
        {
            _server.FriendCode = null;
        }
        StateChangedEvent?.Invoke();
    }

    // Each account has its own. Whoever signs in elsewhere must not give away the one that he had here.
    private void RefreshInviteCode()
    {
        var user = MyUserId;
        _server.API.GameFriendsAPI.GetFriendInviteCode(
            response =>
            {
                if (user != MyUserId)
                    return;
                _server.FriendCode = response.InviteCode;
                StateChangedEvent?.Invoke();
            },
            error => error.LogErrorResponse(nameof(FriendsModule), "There is no invite code."));
    }

    private void OnError(TavrinErrorResponse error)
    {
        error.LogErrorResponse(nameof(FriendsModule), "A question about friends failed.");
        State = TavrinFriendsState.Ready;
        if (error.ErrorCode is TavrinAPIResponseCode.GameFriendGiftDoesNotExist or TavrinAPIResponseCode.GameFriendGiftRedeemed)
        {
            // It went bad, or was taken on another computer.
            RefreshFriends(forceRefresh: true);
            return;
        }
        ILocalizedString? text = error.ErrorCode switch
        {
            TavrinAPIResponseCode.GameFriendsInviteCodeNotFound => Localization.Key("friend_id_incorrect_try_again"),
            TavrinAPIResponseCode.GameFriendRequestExists => Localization.Key("friend_request_exists"),
            TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget =>
                Localization.Format(Localization.Key("other_player_x_maximum_friends_reached"), Localization.Integer(MaxNumFriends)),
            TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester =>
                Localization.Format(Localization.Key("you_x_maximum_friends_reached"), Localization.Integer(MaxNumFriends)),
            _ => null,
        };
        _popupManager.RequestInActiveSequence(text == null
            ? GenericPopupRequest.TavrinErrorPopup()
            : new GenericPopupRequest("friends_invite_code_error").SetTexts(Localization.Key("friends"), text).SetLeftOkButton());
    }
}
