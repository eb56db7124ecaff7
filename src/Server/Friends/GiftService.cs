using System.Text;

namespace Harborside.Server;

/// <summary>Sends gifts between friends, and lets players collect them.</summary>
public sealed class GiftService(GameHost host) : IService
{
    // Gifts that a player can send or receive in 24 hours. The game itself allows only 70 a day.
    private const int MaxGifts = 200, MaxGiftsToOneFriend = 50;

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("gamefriends/v1/sendGiftToUserId", SendGift),
        Route.ForPlayer("gamefriends/v1/redeemGift", RedeemGift),
        Route.ForPlayer("gamefriends/v1/redeemGifts", RedeemGifts),
    ];

    private FriendService Friends => host.Get<FriendService>();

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
            if (Friends.Friendships.Find(user, other) is not EGameFriendStatus.Friends)
                throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchFriendship, "Gifts can only be sent to friends");
            CheckGiftLimits(user, other, request.Now.ToUnixTimeSeconds());
            Friends.Gifts.Add(user, other, type, request.Now.ToUnixTimeSeconds(), seconds);
        });
        return new SendGiftToUserIdRequestResponse
        {
            GameFriend = Friends.Describe(request, other, EGameFriendStatus.Friends),
            SentGiftType = type,
        };
    }

    /// <summary>
    /// Refuses a gift if too many were sent in the last 24 hours, so that one friend can't fill the inbox of another. Neighbours can receive
    /// any number.
    /// </summary>
    private void CheckGiftLimits(string user, string other, long now)
    {
        var (toAll, toOther) = Friends.Gifts.CountSent(user, other, now, MaxGifts);
        if (toAll >= MaxGifts || toOther >= MaxGiftsToOneFriend || (!LeaderboardBots.IsSimulated(other) && Friends.Gifts.CountReceived(other, now) >= MaxGifts))
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftAlreadyExists, "Too many gifts were sent today");
    }

    private object RedeemGift(Request request)
    {
        var gift = Redeem(request, [request.GetText("giftId")])[0];
        return new RedeemGiftRequestResponse
        {
            GameFriend = Friends.Describe(request, gift.InitiatorUserId, Friends.Friendships.Find(request.UserId, gift.InitiatorUserId)),
            RedeemedGiftId = gift.GiftId,
        };
    }

    private object RedeemGifts(Request request)
    {
        var ids = request.GetTexts("giftIdsJSON").Distinct().Take(MaxGifts).ToList();
        var gifts = Redeem(request, ids);
        var remaining = Friends.Gifts.FindAll(request.UserId, request.Now.ToUnixTimeSeconds());
        return new RedeemGiftsRequestResponse
        {
            GameFriends =
            [
                .. gifts.Select(gift => gift.InitiatorUserId).Distinct()
                    .Select(other => Friends.Describe(request, other, Friends.Friendships.Find(request.UserId, other), remaining[other]))
                    .OfType<TavrinGameFriend>(),
            ],
            RedeemedGiftIds = [.. gifts.Select(gift => gift.GiftId)],
        };
    }

    private List<TavrinGameGift> Redeem(Request request, List<string> ids)
    {
        var gifts = ids.ConvertAll(id => Friends.Gifts.Find(id)
            ?? throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftDoesNotExist, "There is no such gift"));
        if (gifts.Exists(gift => gift.TargetUserId != request.UserId))
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftNotForUserId, "The gift is for another player");
        if (Friends.Gifts.TryRedeem(ids, request.Now.ToUnixTimeSeconds()))
            return gifts;
        throw ids.Exists(id => Friends.Gifts.Find(id) is { Redeemed: true })
            ? new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftRedeemed, "The gift was already collected")
            : new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftExpired, "The gift has expired");
    }
}
