using System.Text;

namespace Harborside.Server;

/// <summary>Sends gifts between friends, and lets players collect them.</summary>
public sealed class GiftService(GameHost host) : IService
{
    // Gifts that a player can send or receive in 24 hours. The game itself allows only 70 a day.
    private const int MaxGifts = 200, MaxGiftsToOneFriend = 50;

    private readonly FriendshipsTable _friendships = new(host.Database);
    private readonly GiftsTable _gifts = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("gamefriends/v1/sendGiftToUserId", SendGift),
        Route.ForPlayer("gamefriends/v1/redeemGift", RedeemGift),
        Route.ForPlayer("gamefriends/v1/redeemGifts", RedeemGifts),
    ];

    /// <summary>Deletes all gifts of an account that is about to be deleted.</summary>
    public void DeleteGifts(string userId) => _gifts.DeleteAll(userId);

    /// <summary>Deletes the gifts that two accounts can't keep when they are linked.</summary>
    public void DeleteExcessGifts(string userId, string otherId) => _gifts.DeleteExcess(userId, otherId);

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
        return new SendGiftToUserIdRequestResponse
        {
            GameFriend = host.Get<FriendService>().Describe(request, other, EGameFriendStatus.Friends),
            SentGiftType = type,
        };
    }

    /// <summary>
    /// Refuses a gift if too many were sent in the last 24 hours, so that one friend can't fill the inbox of another. Neighbours can receive
    /// any number.
    /// </summary>
    private void CheckGiftLimits(string user, string other, long now)
    {
        var (toAll, toOther) = _gifts.CountSent(user, other, now, MaxGifts);
        if (toAll >= MaxGifts || toOther >= MaxGiftsToOneFriend || (!LeaderboardBots.IsSimulated(other) && _gifts.CountReceived(other, now) >= MaxGifts))
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftAlreadyExists, "Too many gifts were sent today");
    }

    private object RedeemGift(Request request)
    {
        var gift = Redeem(request, [request.GetText("giftId")])[0];
        return new RedeemGiftRequestResponse
        {
            GameFriend = host.Get<FriendService>().Describe(request, gift.InitiatorUserId, _friendships.Find(request.UserId, gift.InitiatorUserId)),
            RedeemedGiftId = gift.GiftId,
        };
    }

    private object RedeemGifts(Request request)
    {
        var ids = request.GetTexts("giftIdsJSON").Distinct().Take(MaxGifts).ToList();
        var gifts = Redeem(request, ids);
        var friends = host.Get<FriendService>();
        var remaining = _gifts.FindAll(request.UserId, request.Now.ToUnixTimeSeconds());
        return new RedeemGiftsRequestResponse
        {
            GameFriends =
            [
                .. gifts.Select(gift => gift.InitiatorUserId).Distinct()
                    .Select(other => friends.Describe(request, other, _friendships.Find(request.UserId, other), remaining[other])).OfType<TavrinGameFriend>(),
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
}
