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
/// The player's friends, as the server knows them. Only one call to the server runs at a time, during which <see cref="State"/> is Busy.
/// Others are queued in the meantime.
/// </summary>
public sealed partial class FriendsModule : IStorable
{
    public const int MaxNumFriends = 30;

    private readonly StorageDictionary _storage;
    private readonly TavrinServer _server;
    private readonly PopupManager _popupManager;
    private readonly XPLevel _xpLevel;
    private readonly RewardDistributor _rewardDistributor;
    private readonly UncollectedRewards _uncollectedRewards;
    private readonly Balance _balance;
    private readonly SocialFeaturesManager _social;
    private readonly GiftsProperties _gifts;
    private readonly Range<int> _suggestionsRange;
    private readonly FriendsHistory _history;
    private readonly List<Friend> _friends = [];
    private readonly List<Friend> _suggestions = [];

    public FriendsModule(StorageDictionary storage, Game game, SocialFeaturesManager social)
    {
        _storage = storage;
        _social = social;
        _server = game.GameServer.TavrinServer;
        _popupManager = game.PopupManager;
        _xpLevel = game.XPLevel;
        _rewardDistributor = game.RewardDistributor;
        _uncollectedRewards = game.Get<UncollectedRewards>();
        _balance = game.Balance;
        _gifts = game.Properties.GiftsProperties;
        _suggestionsRange = game.Properties.FriendsProperties.SuggestionsRange;
        _history = new FriendsHistory(storage.GetStorageDict(FriendsHistoryKey));
        _seenRequests = storage.GetHashSet<string>(SeenRequestsKey);
        _seenGifts = storage.GetHashSet<string>(SeenGiftsKey);
        _server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
    }

    public event Action? StateChangedEvent;

    /// <summary>Raised with the ids of players whose data was loaded.</summary>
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

    /// <summary>The code that other players enter to send a friend request.</summary>
    public string? FriendInviteCode => _server.FriendCode;

    public IReadOnlyList<Friend> FriendSuggestions => _suggestions;

    /// <summary>The number of friends and open friend requests.</summary>
    public int TotalFriends => _friends.Count;

    public IReadOnlyList<Friend> GetFriends() => _friends;

    public IEnumerable<Friend> GetPendingFriends() =>
        _friends.Where(friend => friend.FriendStatus is EGameFriendStatus.IncomingPending or EGameFriendStatus.OutgoingPending);

    public IEnumerable<Friend> GetConfirmedFriends() =>
        _friends.Where(friend => friend.FriendStatus is EGameFriendStatus.Friends && friend.UserId != MyUserId);

    public Friend? GetFriend(string userId) => _friends.Find(friend => friend.UserId == userId);

    /// <summary>Returns a friend or a suggested player.</summary>
    public Friend? GetUser(string userId) => GetFriend(userId) ?? _suggestions.Find(friend => friend.UserId == userId);

    public static ILocalizedString GetStatusText(Friend? user) =>
        Localization.Key(user?.FriendStatus is EGameFriendStatus.Friends ? "tessaro.friends_status_friend" : "tessaro.friends_status_not_friend");

    /// <summary>Loads the friends. Called after the start of the game, when the views have subscribed.</summary>
    public void Start()
    {
        if (_server.IsAuthenticated)
            OnAccountChanged();
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(SeenRequestsKey, _seenRequests.ToList());
        _storage.Set(SeenGiftsKey, _seenGifts.ToList());
        _storage.Set(FriendsHistoryKey, _history);
        return _storage;
    }

    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnAccountChanged;

    /// <summary>Makes a request to the friends service, unless one is running.</summary>
    /// <param name="call">Sends the request. It must set <see cref="State"/> to Ready when it has finished.</param>
    public void ExecuteAPICall(Action call)
    {
        if (!_server.IsAuthenticated)
        {
            Log.Error("Can't execute API call. Not authenticated.");
            return;
        }
        if (State is TavrinFriendsState.Busy)
            return;
        State = TavrinFriendsState.Busy;
        call();
    }

    // Drops all queued calls and data of the previous account.
    private void OnAccountChanged()
    {
        _waitingCalls.Clear();
        _friends.Clear();
        _suggestions.Clear();
        _lastSuggestionsRefresh = default;
        if (_server.IsAuthenticated)
        {
            WhenReady(LoadFriends);
            RefreshInviteCode();
        }
        else
        {
            _server.FriendCode = null;
        }
        StateChangedEvent?.Invoke();
    }

    private void OnError(TavrinErrorResponse error)
    {
        error.LogErrorResponse(nameof(FriendsModule), "A request to the friends service failed.");
        State = TavrinFriendsState.Ready;

        // No message if the request was made with the previous account.
        if (error.ErrorCode is TavrinAPIResponseCode.InvalidCredential)
            return;

        // Gifts can expire during the game. The new list only contains those that the player can still collect.
        if (error.ErrorCode is TavrinAPIResponseCode.GameFriendGiftExpired or TavrinAPIResponseCode.GameFriendGiftDoesNotExist)
        {
            WhenReady(LoadFriends);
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
            ? GenericPopupRequest.TavrinErrorPopup(Localization.Key("tessaro.general_error"))
            : new GenericPopupRequest("friends_invite_code_error").SetTexts(Localization.Key("friends"), text));
    }
}
