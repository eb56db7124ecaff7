using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>Manages friendships, friend requests and gifts. Simulated players accept requests and collect gifts after a while.</summary>
public sealed class FriendService(GameHost host) : IService
{
    private const int MaxFriends = 30, MaxRequests = 30;
    private const int MaxSuggestions = 20;

    // Gifts that a player can send or receive in 24 hours. The game itself allows only 70 a day.
    private const int MaxGifts = 200, MaxGiftsToOneFriend = 50;

    // Without letters and digits that look alike.
    private const string CodeCharacters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int CodeLength = 8;

    // The type of gifts that neighbours leave at a building. The name of the building follows.
    private const string BuildingGift = "FriendBuildingInteraction";

    private static readonly TimeSpan NeighbourDelay = TimeSpan.FromMinutes(20);

    private readonly FriendshipsTable _friendships = new(host.Database);
    private readonly GiftsTable _gifts = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("gamefriends/v1/getFriendsList", GetFriends),
        Route.ForPlayer("gamefriends/v1/getInviteCode", GetInviteCode),
        Route.ForPlayer("gamefriends/v1/getFriendSuggestions", request => GetSuggestions(request, int.MinValue, int.MaxValue)),
        Route.ForPlayer("gamefriends/v1/getFriendSuggestionsWithLevelRange", request =>
            GetSuggestions(request, (int)request.GetNumber("minLevel", int.MinValue), (int)request.GetNumber("maxLevel", int.MinValue))),
        Route.ForPlayer("gamefriends/v1/sendFriendRequestToInviteCode", request => SendRequest(
            request,
            _friendships.FindUser(request.GetText("inviteCode").Trim().ToUpperInvariant())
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
        Route.ForPlayer("gamefriends/v1/sendGiftToUserId", SendGift),
        Route.ForPlayer("gamefriends/v1/redeemGift", RedeemGift),
        Route.ForPlayer("gamefriends/v1/redeemGifts", RedeemGifts),
    ];

    /// <summary>Deletes all gifts of an account that is about to be deleted.</summary>
    public void DeleteGifts(string userId) => _gifts.DeleteAll(userId);

    /// <summary>Deletes the gifts that two accounts can't keep when they are linked.</summary>
    public void DeleteExcessGifts(string userId, string otherId) => _gifts.DeleteExcess(userId, otherId);

    /// <summary>Whether the id belongs to a neighbour or to another simulated player from the leaderboards, and not to an account.</summary>
    private static bool IsSimulated(string user) => LeaderboardBots.FindTownOwner(user) != null;

    private object GetFriends(Request request)
    {
        var (user, now) = (request.UserId, request.Now.ToUnixTimeSeconds());
        host.Database.Change(() =>
        {
            // Other players may have sent requests already, for example those of a class that begins together.
            if (_friendships.FindAll(user).All(friendship => friendship.Status is EGameFriendStatus.IncomingPending && !IsSimulated(friendship.Other))
                && _gifts.FindAll(user, Neighbour.Wilma.Id, now).Count == 0)
            {
                AddFirstNeighbours(user, now);
            }
            LetNeighboursAct(user, request.Now);
        });
        var gifts = _gifts.FindAll(user, now);
        return new GetGameFriendsListResponse
        {
            Friends =
            [
                .. _friendships.FindAll(user).Select(friendship => Describe(request, friendship.Other, friendship.Status, gifts[friendship.Other]))
                    .OfType<TavrinGameFriend>(),
            ],
        };
    }

    /// <summary>Gives a new player a first friend and a first friend request.</summary>
    private void AddFirstNeighbours(string user, long now)
    {
        _friendships.Set(user, Neighbour.Harg.Id, EGameFriendStatus.IncomingPending, now);
        AddNeighbour(user, Neighbour.Wilma.Id, now, now);
    }

    /// <summary>Makes a neighbour the player's friend. The first time, the neighbour sends a gift.</summary>
    private void AddNeighbour(string user, string neighbour, long since, long now)
    {
        _friendships.Set(user, neighbour, EGameFriendStatus.Friends, since);
        if (_gifts.FindAll(user, neighbour, now).Count == 0)
            _gifts.Add(neighbour, user, "NewFriend", now, (long)TimeSpan.FromDays(365).TotalSeconds);
    }

    private void LetNeighboursAct(string user, DateTimeOffset now)
    {
        var latestToHandle = (now - NeighbourDelay).ToUnixTimeSeconds();
        var buildings = host.Get<ProfileService>().GetFriendBuildings(user)
            .Where(building => building.Length < GiftsTable.MaxTypeLength / 2 && Ascii.IsValid(building)).ToList();

        // Each neighbour visits one of the player's buildings once a day and leaves a gift there.
        var visitors = _gifts.FindNeighbours(user, BuildingGift, now.ToUnixTimeSeconds());

        // Other requests can't write meanwhile. So if there is more to do, such as for many linked accounts, the rest is done next time.
        var maxActions = MaxFriends;
        foreach (var friendship in _friendships.FindAll(user).Where(friendship => IsSimulated(friendship.Other)))
        {
            // Times in the future were written while the server's clock was ahead.
            if (friendship.Status is EGameFriendStatus.OutgoingPending
                && (friendship.Since <= latestToHandle || friendship.Since > now.ToUnixTimeSeconds()))
                AddNeighbour(user, friendship.Other, friendship.Since, now.ToUnixTimeSeconds());
            else if (friendship.Status is EGameFriendStatus.Friends && buildings.Count > 0 && !visitors.Contains(friendship.Other))
                LeaveGift(user, friendship.Other, buildings, now.ToUnixTimeSeconds());
            else
                continue;
            if (--maxActions == 0)
                break;
        }
        _gifts.RedeemForNeighbours(user, latestToHandle, now.ToUnixTimeSeconds(), MaxGifts);
    }

    private void LeaveGift(string user, string neighbour, IReadOnlyList<string> buildings, long now)
    {
        // The next gift comes when the last one has expired. Less than a day, because players don't come at the same time each day.
        const int LifetimeSeconds = 20 * 60 * 60;
        _gifts.Add(neighbour, user, $"{BuildingGift}/{buildings[Random.Shared.Next(buildings.Count)]}", now, LifetimeSeconds);
    }

    private object GetInviteCode(Request request)
    {
        var code = _friendships.FindCode(request.UserId);
        while (code == null)
        {
            var drawn = RandomNumberGenerator.GetString(CodeCharacters, CodeLength);
            code = _friendships.TryAddCode(request.UserId, drawn) ? drawn : _friendships.FindCode(request.UserId);
        }
        return new GetGameFriendsInviteCodeResponse { InviteCode = code };
    }

    private object GetSuggestions(Request request, int minLevel, int maxLevel)
    {
        var amount = (int)request.GetNumber("amount", 0, MaxSuggestions);
        var known = _friendships.FindAll(request.UserId).Select(friendship => friendship.Other).Append(request.UserId).ToHashSet();
        var level = host.Get<ProfileService>().GetLevel(request.UserId);
        var neighbours = Neighbour.All
            .Where(neighbour => neighbour.LevelsUpWithPlayer || (neighbour.GetLevel(level) is var other && other >= minLevel && other < maxLevel))
            .Select(neighbour => neighbour.Id);
        var players = host.Get<ProfileService>().FindUsers(minLevel, maxLevel, MaxSuggestions + MaxFriends);
        return new GetGameFriendsSuggestionResponse
        {
            SuggestedFriends =
            [
                .. players.Concat(neighbours).Where(other => !known.Contains(other)).Take(amount)
                    .Select(other => Describe(request, other, EGameFriendStatus.None)).OfType<TavrinGameFriend>(),
            ],
        };
    }

    /// <param name="isInvited">Whether the player has entered the invite code of the other one.</param>
    private object SendRequest(Request request, string other, bool isInvited)
    {
        var (user, now) = (request.UserId, request.Now.ToUnixTimeSeconds());
        var isNeighbour = IsSimulated(other);
        host.Database.Change(() =>
        {
            host.Get<AccountService>().RefuseIfLinked(user);

            // The game may have got the id before that account was linked to another one.
            if (!isNeighbour)
                other = host.Get<AccountService>().FindPlayer(other) ?? "";
            if (other == "" || other == user)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsInviteCodeNotFound, "There is no such player");
            if (_friendships.Find(user, other) is not EGameFriendStatus.None)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendRequestExists, "They are friends, or there is a request already");
            CheckFriendLimits(user, other);
            if (!isNeighbour)
            {
                MakeRoomForRequest(other, isInvited);
                _friendships.Set(other, user, EGameFriendStatus.IncomingPending, now);
            }
            _friendships.Set(user, other, EGameFriendStatus.OutgoingPending, now);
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
        if (_friendships.CountFriendsAndSentRequests(user, besides: other) >= MaxFriends)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester, "Too many friends");
        if (_friendships.CountFriendsAndSentRequests(other, besides: user) >= MaxFriends)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget, "The other player has too many friends");
    }

    /// <summary>
    /// Refuses a friend request if the player already has too many. If the sender was invited, it replaces the oldest request instead, so
    /// that strangers can't keep friends out.
    /// </summary>
    private void MakeRoomForRequest(string user, bool isInvited)
    {
        if (_friendships.FindRequesters(user) is not { Count: >= MaxRequests } asking)
            return;
        if (!isInvited)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget, "The other player has too many friend requests");
        _friendships.Delete(user, asking[0]);
    }

    private object Accept(Request request)
    {
        var (user, other, now) = (request.UserId, request.GetText("targetUserId"), request.Now.ToUnixTimeSeconds());
        host.Database.Change(() =>
        {
            host.Get<AccountService>().RefuseIfLinked(user);

            // If the response got lost, the game accepts the request again.
            var status = _friendships.Find(user, other);
            if (status is EGameFriendStatus.Friends)
                return;
            if (status is not EGameFriendStatus.IncomingPending)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchRequest, "There is no friend request from this player");
            CheckFriendLimits(user, other);
            _friendships.Set(user, other, EGameFriendStatus.Friends, now);
            if (!IsSimulated(other))
                _friendships.Set(other, user, EGameFriendStatus.Friends, now);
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
            var known = _friendships.Find(request.UserId, other);
            if (known is EGameFriendStatus.None)
                return;
            if (known != status)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchFriendship, "There is no such friendship or request");
            _friendships.Delete(request.UserId, other);
        });

        // Uncollected gifts would keep counting towards the limits. Those of neighbours stay: they show that the first gift was sent.
        if (!IsSimulated(other))
            _gifts.DeleteUncollected(request.UserId, other);
        return other;
    }

    private object SendGift(Request request)
    {
        // Thirty days, like the gift to a new friend. No other gift lasts longer.
        const int MaxLifetimeSeconds = 30 * 24 * 60 * 60;
        var (user, other, type) = (request.UserId, request.GetText("toUserId"), request.GetText("giftType", GiftsTable.MaxTypeLength));
        var seconds = request.GetNumber("expireDurationSeconds", min: 1, max: MaxLifetimeSeconds);
        if (!Ascii.IsValid(type))
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "There is no such gift");
        host.Database.Change(() =>
        {
            if (_friendships.Find(user, other) is not EGameFriendStatus.Friends)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchFriendship, "Gifts can only be sent to friends");
            CheckGiftLimits(user, other, request.Now.ToUnixTimeSeconds());
            _gifts.Add(user, other, type, request.Now.ToUnixTimeSeconds(), seconds);
        });
        return new SendGiftToUserIdRequestResponse { GameFriend = Describe(request, other, EGameFriendStatus.Friends), SentGiftType = type };
    }

    /// <summary>
    /// Refuses a gift if too many were sent in the last 24 hours, so that one friend can't fill the inbox of another. Neighbours can receive
    /// any number.
    /// </summary>
    private void CheckGiftLimits(string user, string other, long now)
    {
        var (toAll, toOther) = _gifts.CountSent(user, other, now);
        if (toAll >= MaxGifts || toOther >= MaxGiftsToOneFriend || (!IsSimulated(other) && _gifts.CountReceived(other, now) >= MaxGifts))
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftAlreadyExists, "Too many gifts were sent today");
    }

    private object RedeemGift(Request request)
    {
        var gift = Redeem(request, [request.GetText("giftId")])[0];
        return new RedeemGiftRequestResponse
        {
            GameFriend = Describe(request, gift.InitiatorUserId, _friendships.Find(request.UserId, gift.InitiatorUserId)),
            RedeemedGiftId = gift.GiftId,
        };
    }

    private object RedeemGifts(Request request)
    {
        var ids = request.GetTexts("giftIdsJSON").Distinct().Take(MaxGifts).ToList();
        var gifts = Redeem(request, ids);
        var remaining = _gifts.FindAll(request.UserId, request.Now.ToUnixTimeSeconds());
        return new RedeemGiftsRequestResponse
        {
            GameFriends =
            [
                .. gifts.Select(gift => gift.InitiatorUserId).Distinct()
                    .Select(other => Describe(request, other, _friendships.Find(request.UserId, other), remaining[other])).OfType<TavrinGameFriend>(),
            ],
            RedeemedGiftIds = [.. gifts.Select(gift => gift.GiftId)],
        };
    }

    private List<TavrinGameGift> Redeem(Request request, List<string> ids)
    {
        var gifts = ids.ConvertAll(id => _gifts.Find(id)
            ?? throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftDoesNotExist, "There is no such gift"));
        if (gifts.Exists(gift => gift.TargetUserId != request.UserId))
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftNotForUserId, "The gift is for another player");
        if (_gifts.TryRedeem(ids, request.Now.ToUnixTimeSeconds()))
            return gifts;
        throw ids.Exists(id => _gifts.Find(id) is { Redeemed: true })
            ? new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftRedeemed, "The gift was already collected")
            : new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftExpired, "The gift has expired");
    }

    /// <inheritdoc cref="Describe(Request, string, EGameFriendStatus, IEnumerable{TavrinGameGift})"/>
    private TavrinGameFriend? Describe(Request request, string other, EGameFriendStatus status) =>
        Describe(request, other, status, _gifts.FindAll(request.UserId, other, request.Now.ToUnixTimeSeconds()));

    /// <summary>Describes another player for the friends list. Returns null if that player no longer exists.</summary>
    private TavrinGameFriend? Describe(Request request, string other, EGameFriendStatus status, IEnumerable<TavrinGameGift> gifts)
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
