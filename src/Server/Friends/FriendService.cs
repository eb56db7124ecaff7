namespace Harborside.Server;

/// <summary>Manages friendships and friend requests.</summary>
public sealed class FriendService(GameHost host) : IService
{
    private const int MaxFriends = 30, MaxSuggestions = 20, CodeLength = 8;

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("gamefriends/v1/getFriendsList", GetFriends),
        Route.ForPlayer("gamefriends/v1/getInviteCode", GetInviteCode),
        Route.ForPlayer("gamefriends/v1/getFriendSuggestions", request => GetSuggestions(request, int.MinValue, int.MaxValue)),
        Route.ForPlayer("gamefriends/v1/getFriendSuggestionsWithLevelRange", request =>
            GetSuggestions(request, (int)request.GetNumber("minLevel", int.MinValue), (int)request.GetNumber("maxLevel", int.MinValue))),
        Route.ForPlayer("gamefriends/v1/sendFriendRequestToInviteCode", request =>
            SendRequest(request, Friendships.FindUser(request.GetText("inviteCode").Trim().ToUpperInvariant()) ?? "")),
        Route.ForPlayer("gamefriends/v1/sendFriendRequestToUserId", request => SendRequest(request, request.GetText("toUserId"))),
        Route.ForPlayer("gamefriends/v1/acceptFriendRequest", Accept),
        Route.ForPlayer("gamefriends/v1/declineFriendRequest", request =>
            new DeclineGameFriendRequestResponse { FriendUserId = Delete(request, EGameFriendStatus.IncomingPending) }),
        Route.ForPlayer("gamefriends/v1/cancelFriendRequest", request =>
            new CancelGameFriendRequestResponse { FriendUserId = Delete(request, EGameFriendStatus.OutgoingPending) }),
        Route.ForPlayer("gamefriends/v1/deleteFriend", request => new DeleteGameFriendResponse
        {
            ResponseCode = TavrinAPIResponseCode.GameFriendsFriendDeleted,
            DeletedFriendUserId = Delete(request, EGameFriendStatus.Friends),
        }),
    ];

    internal FriendshipsTable Friendships { get; } = new(host.Database);

    internal GiftsTable Gifts { get; } = new(host.Database);

    private object GetFriends(Request request)
    {
        host.Get<NeighbourService>().Act(request.UserId, request.Now);
        var gifts = Gifts.FindAll(request.UserId, request.Now.ToUnixTimeSeconds());
        return new GetGameFriendsListResponse
        {
            Friends =
            [
                .. Friendships.FindAll(request.UserId).Select(friendship => Describe(request, friendship.Other, friendship.Status, gifts))
                    .OfType<TavrinGameFriend>(),
            ],
        };
    }

    private object GetInviteCode(Request request)
    {
        var code = Friendships.FindCode(request.UserId);
        if (code == null)
        {
            code = ReadableCode.Create(CodeLength);
            Friendships.AddCode(request.UserId, code);
        }
        return new GetGameFriendsInviteCodeResponse { InviteCode = code };
    }

    private object GetSuggestions(Request request, int minLevel, int maxLevel)
    {
        var amount = (int)request.GetNumber("amount", 0, MaxSuggestions);
        var known = Friendships.FindAll(request.UserId).Select(friendship => friendship.Other).Append(request.UserId).ToHashSet();
        var players = host.Get<ProfileService>().FindUsers(minLevel, maxLevel, MaxSuggestions + MaxFriends);
        return new GetGameFriendsSuggestionResponse
        {
            SuggestedFriends =
            [
                .. players.Where(other => !known.Contains(other) && Friendships.CountFriends(other) < MaxFriends).Take(amount)
                    .Select(other => Describe(request, other, EGameFriendStatus.None)).OfType<TavrinGameFriend>(),
            ],
        };
    }

    private object SendRequest(Request request, string other)
    {
        var user = request.UserId;

        // The game may have got the id before that account was linked to another one.
        other = host.Get<AccountService>().FindPlayer(other) ?? "";
        if (other == "" || other == user)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsInviteCodeNotFound, "There is no such player");
        if (Friendships.Find(user, other) is not EGameFriendStatus.None)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendRequestExists, "They are friends, or there is a request already");
        CheckFriendLimits(user, other);
        Friendships.Set(user, other, EGameFriendStatus.OutgoingPending, request.Now.ToUnixTimeSeconds());
        return new SendGameFriendRequestResponse
        {
            ResponseCode = TavrinAPIResponseCode.GameFriendRequestSent,
            GameFriend = Describe(request, other, EGameFriendStatus.OutgoingPending),
        };
    }

    /// <summary>Refuses a friendship if one of the two players has too many friends.</summary>
    private void CheckFriendLimits(string user, string other)
    {
        if (Friendships.CountFriends(user) >= MaxFriends)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester, "Too many friends");
        if (Friendships.CountFriends(other) >= MaxFriends)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget, "The other player has too many friends");
    }

    private object Accept(Request request)
    {
        var (user, other) = (request.UserId, request.GetText("targetUserId"));

        // If the response got lost, the game accepts the request again.
        var status = Friendships.Find(user, other);
        if (status is not (EGameFriendStatus.IncomingPending or EGameFriendStatus.Friends))
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchRequest, "There is no friend request from this player");
        if (status is EGameFriendStatus.IncomingPending)
        {
            CheckFriendLimits(user, other);
            Friendships.Set(user, other, EGameFriendStatus.Friends, request.Now.ToUnixTimeSeconds());
        }
        return new AcceptGameFriendRequestResponse
        {
            ResponseCode = TavrinAPIResponseCode.GameFriendRequestAccepted,
            GameFriend = Describe(request, other, EGameFriendStatus.Friends),
        };
    }

    private string Delete(Request request, EGameFriendStatus status)
    {
        // If a response got lost, or the other player was faster, the friendship or request has ended already.
        var other = request.GetText("friendUserId");
        var known = Friendships.Find(request.UserId, other);
        if (known != status && known is not EGameFriendStatus.None)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchFriendship, "There is no such friendship or request");
        Friendships.Delete(request.UserId, other);
        return other;
    }

    /// <summary>Describes another player for the friends list, with the gifts between the two. Returns null if there is no such player.</summary>
    internal TavrinGameFriend? Describe(Request request, string other, EGameFriendStatus status) =>
        Describe(request, other, status, Gifts.FindAll(request.UserId, request.Now.ToUnixTimeSeconds()));

    private TavrinGameFriend? Describe(Request request, string other, EGameFriendStatus status, ILookup<string, TavrinGameGift> gifts)
    {
        if (host.Get<ProfileService>().Find(other) is not { } profile)
            return null;
        return new TavrinGameFriend
        {
            DisplayName = profile.DisplayName,
            XPLevel = profile.PlayerLevel,
            UserId = other,
            FriendStatus = status,
            Gifts = status is EGameFriendStatus.Friends ? [.. gifts[other]] : [],
        };
    }
}
