using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>Lets players become friends. Between them live the neighbours, who accept after a while and take what is left for them.</summary>
public sealed class FriendService(GameHost host) : IService
{
    private const int MaxFriends = 30, MaxRequests = 30;
    private const int MaxSuggestions = 20;

    // In 24 hours. The game itself allows its player 70 gifts a day.
    private const int MaxGifts = 200, MaxGiftsOfOne = 50;

    // Letters and digits that nobody mistakes for others.
    private const string CodeCharacters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int CodeLength = 8;

    private static readonly TimeSpan NeighboursThink = TimeSpan.FromMinutes(20);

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
            new DeclineGameFriendRequestResponse { FriendUserId = End(request, EGameFriendStatus.IncomingPending) }),
        Route.ForPlayer("gamefriends/v1/cancelFriendRequest", request =>
            new CancelGameFriendRequestResponse { FriendUserId = End(request, EGameFriendStatus.OutgoingPending) }),
        Route.ForPlayer("gamefriends/v1/deleteFriend", request => new DeleteGameFriendResponse
        {
            ResponseCode = TavrinAPIResponseCode.GameFriendsFriendDeleted,
            DeletedFriendUserId = End(request, EGameFriendStatus.Friends),
        }),
        Route.ForPlayer("gamefriends/v1/sendGiftToUserId", SendGift),
        Route.ForPlayer("gamefriends/v1/redeemGift", RedeemGift),
        Route.ForPlayer("gamefriends/v1/redeemGifts", RedeemGifts),
    ];

    /// <summary>Everybody who is ranked can become a friend, whether or not there is a player behind him.</summary>
    private static bool LivesHere(string user) => LeaderboardBots.FindHost(user) != null;

    private object GetFriends(Request request)
    {
        var (user, now) = (request.UserId, request.Now.ToUnixTimeSeconds());
        host.Database.Change(() =>
        {
            if (_friendships.FindAll(user).Count == 0 && _gifts.FindAll(user, Neighbour.Wilma.Id, now).Count == 0)
                MoveIn(user, now);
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

    /// <summary>Nobody begins alone.</summary>
    private void MoveIn(string user, long now)
    {
        _friendships.Set(user, Neighbour.Harg.Id, EGameFriendStatus.IncomingPending, now);
        Befriend(user, Neighbour.Wilma.Id, now, now);
    }

    /// <summary>Whoever becomes a friend brings something, but only the first time.</summary>
    private void Befriend(string user, string neighbour, long since, long now)
    {
        _friendships.Set(user, neighbour, EGameFriendStatus.Friends, since);
        if (_gifts.FindAll(user, neighbour, now).Count == 0)
            _gifts.Add(neighbour, user, "NewFriend", now, (long)TimeSpan.FromDays(365).TotalSeconds);
    }

    private void LetNeighboursAct(string user, DateTimeOffset now)
    {
        var thoughtAboutUntil = (now - NeighboursThink).ToUnixTimeSeconds();
        var places = host.Get<ProfileService>().GetGuestBuildings(user).Where(place => place.Length < GiftsTable.LongestType / 2 && Ascii.IsValid(place)).ToList();

        // Without room, their gifts would replace each other each time that the player asks.
        var hasRoom = _gifts.HasRoom(user, now.ToUnixTimeSeconds());
        foreach (var friendship in _friendships.FindAll(user).Where(friendship => LivesHere(friendship.Other)))
        {
            if (friendship.Status is EGameFriendStatus.OutgoingPending && friendship.Since <= thoughtAboutUntil)
                Befriend(user, friendship.Other, friendship.Since, now.ToUnixTimeSeconds());
            else if (friendship.Status is EGameFriendStatus.Friends && places.Count > 0 && hasRoom)
                LookIn(user, friendship.Other, places, now.ToUnixTimeSeconds());
            _gifts.RedeemAll(friendship.Other, user, thoughtAboutUntil);
        }
    }

    /// <summary>Once a day a neighbour is a guest at one of the player's buildings, and leaves something there.</summary>
    private void LookIn(string user, string neighbour, IReadOnlyList<string> places, long now)
    {
        const string Gift = "FriendBuildingInteraction";

        // Players come a little earlier on some days than on others.
        const int SecondsOfDay = 20 * 60 * 60;
        if (!_gifts.Exists(neighbour, user, Gift, now))
            _gifts.Add(neighbour, user, $"{Gift}/{places[Random.Shared.Next(places.Count)]}", now, SecondsOfDay);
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

    private object GetSuggestions(Request request, int least, int most)
    {
        var amount = (int)request.GetNumber("amount", 0, MaxSuggestions);
        var known = _friendships.FindAll(request.UserId).Select(friendship => friendship.Other).Append(request.UserId).ToHashSet();
        var level = host.Get<ProfileService>().GetLevel(request.UserId);
        var neighbours = Neighbour.All.Where(neighbour => neighbour.GetLevel(level) is var theirs && (neighbour.KeepsUp || (theirs >= least && theirs < most)))
            .Select(neighbour => neighbour.Id);
        var players = host.Get<ProfileService>().FindUsers(least, most, MaxSuggestions + MaxFriends);
        return new GetGameFriendsSuggestionResponse
        {
            SuggestedFriends =
            [
                .. players.Concat(neighbours).Where(other => !known.Contains(other)).Take(amount)
                    .Select(other => Describe(request, other, EGameFriendStatus.None)).OfType<TavrinGameFriend>(),
            ],
        };
    }

    /// <param name="isInvited">He was told the other's code, so he is no stranger.</param>
    private object SendRequest(Request request, string other, bool isInvited)
    {
        var (user, now) = (request.UserId, request.Now.ToUnixTimeSeconds());
        var isNeighbour = LivesHere(other);
        host.Database.Change(() =>
        {
            if (other == user || (!isNeighbour && !host.Get<AccountService>().Exists(other)))
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsInviteCodeNotFound, "There is no such player");
            if (_friendships.Find(user, other) is not EGameFriendStatus.None)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendRequestExists, "They know each other");
            CheckPlaces(user, other);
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

    /// <summary>Each of the two needs a place for the other. Neighbours always have one.</summary>
    private void CheckPlaces(string user, string other)
    {
        if (_friendships.CountPlaces(user, besides: other) >= MaxFriends)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester, "Too many friends");
        if (_friendships.CountPlaces(other, besides: user) >= MaxFriends)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget, "The other has too many friends");
    }

    /// <summary>Strangers can't fill the inbox: when it is full they have to wait, and who was invited takes the place of who waits longest.</summary>
    private void MakeRoomForRequest(string user, bool isInvited)
    {
        if (_friendships.FindAsking(user) is not { Count: >= MaxRequests } asking)
            return;
        if (!isInvited)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget, "Too many have asked the other");
        _friendships.Delete(user, asking[0]);
    }

    private object Accept(Request request)
    {
        var (user, other, now) = (request.UserId, request.GetText("targetUserId"), request.Now.ToUnixTimeSeconds());
        host.Database.Change(() =>
        {
            // An answer that got lost on the way makes a game accept once more.
            var status = _friendships.Find(user, other);
            if (status is EGameFriendStatus.Friends)
                return;
            if (status is not EGameFriendStatus.IncomingPending)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchRequest, "Nobody has asked");
            CheckPlaces(user, other);
            _friendships.Set(user, other, EGameFriendStatus.Friends, now);
            if (!LivesHere(other))
                _friendships.Set(other, user, EGameFriendStatus.Friends, now);
        });
        return new AcceptGameFriendRequestResponse
        {
            ResponseCode = TavrinAPIResponseCode.GameFriendRequestAccepted,
            GameFriend = Describe(request, other, EGameFriendStatus.Friends),
        };
    }

    private string End(Request request, EGameFriendStatus status)
    {
        var other = request.GetText("friendUserId");
        host.Database.Change(() =>
        {
            if (_friendships.Find(request.UserId, other) != status)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchFriendship, "They don't know each other like that");
            _friendships.Delete(request.UserId, other);

            // A former friend's gifts would keep taking room. Those of neighbours show that the player has met them.
            if (!LivesHere(other))
                _gifts.DeleteWaiting(request.UserId, other);
        });
        return other;
    }

    private object SendGift(Request request)
    {
        // Thirty days, as long as the gift of a new friend waits.
        const int LongestLife = 30 * 24 * 60 * 60;
        var (user, other, type) = (request.UserId, request.GetText("toUserId"), request.GetText("giftType", GiftsTable.LongestType));
        var seconds = request.GetNumber("expireDurationSeconds", least: 1, most: LongestLife);
        if (!Ascii.IsValid(type))
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "There is no such gift");
        host.Database.Change(() =>
        {
            if (_friendships.Find(user, other) is not EGameFriendStatus.Friends)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchFriendship, "Gifts are for friends");
            CheckRoomForGift(user, other, request.Now.ToUnixTimeSeconds());
            _gifts.Add(user, other, type, request.Now.ToUnixTimeSeconds(), seconds);
        });
        return new SendGiftToUserIdRequestResponse { GameFriend = Describe(request, other, EGameFriendStatus.Friends), SentGiftType = type };
    }

    /// <summary>Refuses a gift if too many were sent in the last 24 hours, so that no friend takes all the room. Neighbours have enough.</summary>
    private void CheckRoomForGift(string user, string other, long now)
    {
        var (toAll, toOther) = _gifts.CountSent(user, other, now);
        if (toAll >= MaxGifts || toOther >= MaxGiftsOfOne || (!LivesHere(other) && _gifts.CountReceived(other, now) >= MaxGifts))
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftAlreadyExists, "There are too many gifts");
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
        var left = _gifts.FindAll(request.UserId, request.Now.ToUnixTimeSeconds());
        return new RedeemGiftsRequestResponse
        {
            GameFriends =
            [
                .. gifts.Select(gift => gift.InitiatorUserId).Distinct()
                    .Select(other => Describe(request, other, _friendships.Find(request.UserId, other), left[other])).OfType<TavrinGameFriend>(),
            ],
            RedeemedGiftIds = [.. gifts.Select(gift => gift.GiftId)],
        };
    }

    private List<TavrinGameGift> Redeem(Request request, List<string> ids)
    {
        var gifts = ids.ConvertAll(id => _gifts.Find(id)
            ?? throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftDoesNotExist, "There is no such gift"));
        if (gifts.Exists(gift => gift.TargetUserId != request.UserId))
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftNotForUserId, "It is for somebody else");
        if (_gifts.TryRedeem(ids, request.Now.ToUnixTimeSeconds()))
            return gifts;
        throw ids.Exists(id => _gifts.Find(id) is { Redeemed: true })
            ? new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftRedeemed, "It was taken before")
            : new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftExpired, "It has gone bad");
    }

    /// <inheritdoc cref="Describe(Request, string, EGameFriendStatus, IEnumerable{TavrinGameGift})"/>
    private TavrinGameFriend? Describe(Request request, string other, EGameFriendStatus status) =>
        Describe(request, other, status, _gifts.FindAll(request.UserId, other, request.Now.ToUnixTimeSeconds()));

    /// <summary>Null for somebody who has gone.</summary>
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
