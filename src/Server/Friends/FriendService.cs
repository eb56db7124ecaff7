using System.Security.Cryptography;

namespace Harborside.Server;

/// <summary>Manages friendships and friend requests.</summary>
public sealed class FriendService(GameHost host) : IService
{
    private const int MaxFriends = 30, MaxRequests = 30;
    private const int MaxSuggestions = 20;

    // How long a player has to answer a friend request before the sender's next one can replace it.
    private const int SecondsToAnswer = 7 * 24 * 60 * 60;

    // Without letters and digits that look alike.
    private const string CodeCharacters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int CodeLength = 8;

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("gamefriends/v1/getFriendsList", GetFriends),
        Route.ForPlayer("gamefriends/v1/getInviteCode", GetInviteCode),
        Route.ForPlayer("gamefriends/v1/getFriendSuggestions", request => GetSuggestions(request, int.MinValue, int.MaxValue)),
        Route.ForPlayer("gamefriends/v1/getFriendSuggestionsWithLevelRange", request =>
            GetSuggestions(request, (int)request.GetNumber("minLevel", int.MinValue), (int)request.GetNumber("maxLevel", int.MinValue))),
        Route.ForPlayer("gamefriends/v1/sendFriendRequestToInviteCode", request => SendRequest(
            request,
            Friendships.FindUser(request.GetText("inviteCode").Trim().ToUpperInvariant())
                ?? throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsInviteCodeNotFound, "Nobody has this code"),
            isInvited: true)),
        Route.ForPlayer("gamefriends/v1/sendFriendRequestToUserId", request => SendRequest(request, request.GetText("toUserId"), isInvited: false)),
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
        var (user, now) = (request.UserId, request.Now.ToUnixTimeSeconds());
        host.Database.Change(() =>
        {
            // Otherwise a linked account, whose friends have moved to the other one, would get the first neighbours of a new player.
            host.Get<AccountService>().RefuseIfLinked(user);
            new NeighbourActions(host, Friendships, Gifts).Run(user, request.Now);
        });
        var gifts = Gifts.FindAll(user, now);
        return new GetGameFriendsListResponse
        {
            Friends =
            [
                .. Friendships.FindAll(user).Select(friendship => Describe(request, friendship.Other, friendship.Status, gifts[friendship.Other]))
                    .OfType<TavrinGameFriend>(),
            ],
        };
    }

    private object GetInviteCode(Request request)
    {
        var code = Friendships.FindCode(request.UserId);
        while (code == null)
        {
            var drawn = RandomNumberGenerator.GetString(CodeCharacters, CodeLength);
            code = Friendships.TryAddCode(request.UserId, drawn) ? drawn : Friendships.FindCode(request.UserId);
        }
        return new GetGameFriendsInviteCodeResponse { InviteCode = code };
    }

    private object GetSuggestions(Request request, int minLevel, int maxLevel)
    {
        var amount = (int)request.GetNumber("amount", 0, MaxSuggestions);
        var known = Friendships.FindAll(request.UserId).Select(friendship => friendship.Other).Append(request.UserId).ToHashSet();
        var level = host.Get<ProfileService>().GetLevel(request.UserId);
        var neighbours = Neighbour.All
            .Where(neighbour => neighbour.LevelsUpWithPlayer || (neighbour.GetLevel(level) is var other && other >= minLevel && other < maxLevel))
            .Select(neighbour => neighbour.Id);
        var players = host.Get<ProfileService>().FindUsers(minLevel, maxLevel, MaxSuggestions + MaxFriends, request.Now);
        return new GetGameFriendsSuggestionResponse
        {
            SuggestedFriends =
            [
                .. players.Concat(neighbours).Where(other => !known.Contains(other) && CanReceiveRequest(other)).Take(amount)
                    .Select(other => Describe(request, other, EGameFriendStatus.None, gifts: [])).OfType<TavrinGameFriend>(),
            ],
        };
    }

    /// <param name="isInvited">Whether the player has entered the invite code of the other one.</param>
    private object SendRequest(Request request, string other, bool isInvited)
    {
        var (user, now) = (request.UserId, request.Now.ToUnixTimeSeconds());
        var isNeighbour = LeaderboardBots.IsSimulated(other);
        host.Database.Change(() =>
        {
            host.Get<AccountService>().RefuseIfLinked(user);

            // The game may have got the id before that account was linked to another one.
            if (!isNeighbour)
                other = host.Get<AccountService>().FindPlayer(other) ?? "";
            if (other == "" || other == user)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsInviteCodeNotFound, "There is no such player");
            if (Friendships.Find(user, other) is not EGameFriendStatus.None)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendRequestExists, "They are friends, or there is a request already");
            CheckFriendLimits(user, other);
            MakeRoomForSentRequest(user, now);
            if (!isNeighbour)
            {
                MakeRoomForRequest(other, isInvited);
                Friendships.Set(other, user, EGameFriendStatus.IncomingPending, now);
            }
            Friendships.Set(user, other, EGameFriendStatus.OutgoingPending, now);
        });
        return new SendGameFriendRequestResponse
        {
            ResponseCode = TavrinAPIResponseCode.GameFriendRequestSent,
            GameFriend = Describe(request, other, EGameFriendStatus.OutgoingPending),
        };
    }

    /// <summary>Refuses a friendship if one of the two players has too many friends. Neighbours never have.</summary>
    private void CheckFriendLimits(string user, string other)
    {
        if (Friendships.CountFriends(user, besides: other) >= MaxFriends)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester, "Too many friends");
        if (Friendships.CountFriends(other, besides: user) >= MaxFriends)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget, "The other player has too many friends");
    }

    /// <summary>
    /// Refuses another request of a player whose friends and sent requests take all places. A request that nobody has answered for a week is deleted
    /// instead: many players never answer, and their requests must not keep the player from asking others.
    /// </summary>
    private void MakeRoomForSentRequest(string user, long now)
    {
        var sent = Friendships.FindAll(user)
            .Where(friendship => friendship.Status is EGameFriendStatus.OutgoingPending && !LeaderboardBots.IsSimulated(friendship.Other)).ToList();
        if (sent.Count == 0 || Friendships.CountFriends(user, besides: "") + sent.Count < MaxFriends)
            return;

        // Times in the future were written while the server's clock was ahead.
        if (Math.Abs(now - sent[0].Since) < SecondsToAnswer)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester, "Too many friends and sent requests");
        Friendships.Delete(user, sent[0].Other);
    }

    private bool CanReceiveRequest(string user) =>
        Friendships.CountFriends(user, besides: "") < MaxFriends && Friendships.FindRequesters(user).Count < MaxRequests;

    /// <summary>
    /// Refuses a friend request if the player already has too many. If the sender was invited, it replaces the oldest request instead, so
    /// that strangers can't keep friends out.
    /// </summary>
    private void MakeRoomForRequest(string user, bool isInvited)
    {
        if (Friendships.FindRequesters(user) is not { Count: >= MaxRequests } asking)
            return;
        if (!isInvited)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget, "The other player has too many friend requests");
        Friendships.Delete(user, asking[0]);
    }

    private object Accept(Request request)
    {
        var (user, other, now) = (request.UserId, request.GetText("targetUserId"), request.Now.ToUnixTimeSeconds());
        host.Database.Change(() =>
        {
            host.Get<AccountService>().RefuseIfLinked(user);

            // If the response got lost, the game accepts the request again.
            var status = Friendships.Find(user, other);
            if (status is EGameFriendStatus.Friends)
                return;
            if (status is not EGameFriendStatus.IncomingPending)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchRequest, "There is no friend request from this player");
            CheckFriendLimits(user, other);
            Friendships.Set(user, other, EGameFriendStatus.Friends, now);
            if (!LeaderboardBots.IsSimulated(other))
                Friendships.Set(other, user, EGameFriendStatus.Friends, now);
        });
        return new AcceptGameFriendRequestResponse
        {
            ResponseCode = TavrinAPIResponseCode.GameFriendRequestAccepted,
            GameFriend = Describe(request, other, EGameFriendStatus.Friends),
        };
    }

    private string Delete(Request request, EGameFriendStatus status)
    {
        var other = request.GetText("friendUserId");
        host.Database.Change(() =>
        {
            // If a response got lost, or the other player was faster, the friendship or request has ended already.
            var known = Friendships.Find(request.UserId, other);
            if (known is EGameFriendStatus.None)
                return;
            if (known != status)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchFriendship, "There is no such friendship or request");
            Friendships.Delete(request.UserId, other);
        });

        // Uncollected gifts would keep counting towards the limits. Those of neighbours stay: they show that the first gift was sent.
        if (!LeaderboardBots.IsSimulated(other))
            Gifts.DeleteUncollected(request.UserId, other);
        return other;
    }

    /// <inheritdoc cref="Describe(Request, string, EGameFriendStatus, IEnumerable{TavrinGameGift})"/>
    internal TavrinGameFriend? Describe(Request request, string other, EGameFriendStatus status) =>
        Describe(request, other, status, Gifts.FindAll(request.UserId, other, request.Now.ToUnixTimeSeconds()));

    /// <summary>Describes another player for the friends list. Returns null if that player no longer exists.</summary>
    internal TavrinGameFriend? Describe(Request request, string other, EGameFriendStatus status, IEnumerable<TavrinGameGift> gifts)
    {
        if (host.Get<ProfileService>().Find(other, request.UserId, isInList: true) is not { } profile)
            return null;
        return new TavrinGameFriend
        {
            DisplayName = profile.DisplayName,
            XPLevel = profile.PlayerLevel,
            UserId = other,
            FriendStatus = status,
            Gifts = status is EGameFriendStatus.Friends ? [.. gifts] : [],
        };
    }
}
