namespace Harborside.Server;

/// <summary>Sends gifts between friends, and lets players collect them.</summary>
public sealed class GiftService(GameHost host) : IService
{
    private const int MaxTypeLength = 100;

    // Several times as many as a player can send with the game before the first ones expire.
    private const int MaxGifts = 2000;

    // A month. No gift of the game lasts longer.
    private const int MaxLifetimeSeconds = 30 * 24 * 60 * 60;

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("gamefriends/v1/sendGiftToUserId", Send),
        Route.ForPlayer("gamefriends/v1/redeemGift", request =>
        {
            var friend = Redeem(request, request.GetText("giftId"));
            return new RedeemGiftRequestResponse { GameFriend = Describe(request, friend), RedeemedGiftId = request.GetText("giftId") };
        }),
        Route.ForPlayer("gamefriends/v1/redeemGifts", request =>
        {
            var ids = request.GetTexts("giftIdsJSON").Distinct().ToList();
            var friends = ids.ConvertAll(id => Redeem(request, id)).Distinct();
            return new RedeemGiftsRequestResponse
            {
                GameFriends = [.. friends.Select(friend => Describe(request, friend)).OfType<TavrinGameFriend>()],
                RedeemedGiftIds = ids,
            };
        }),
    ];

    private FriendService Friends => host.Get<FriendService>();

    private object Send(Request request)
    {
        var (friend, type) = (request.GetText("toUserId"), request.GetText("giftType", MaxTypeLength));
        var seconds = request.GetNumber("expireDurationSeconds", min: 1, max: MaxLifetimeSeconds);
        if (Friends.Friendships.Find(request.UserId, friend) is not EGameFriendStatus.Friends)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendsNoSuchFriendship, "Gifts can only be sent to friends");
        if (Friends.Gifts.Count(request.UserId) >= MaxGifts)
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "This player has sent too many gifts");
        Friends.Gifts.Add(request.UserId, friend, type, request.Now.ToUnixTimeSeconds(), seconds);
        return new SendGiftToUserIdRequestResponse { GameFriend = Describe(request, friend), SentGiftType = type };
    }

    /// <summary>Marks a gift as collected, and returns the friend who has sent it.</summary>
    private string Redeem(Request request, string id)
    {
        if (Friends.Gifts.Find(id) is not var (gift, expires))
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftDoesNotExist, "There is no such gift");
        if (gift.TargetUserId != request.UserId)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftNotForUserId, "The gift is for another player");

        // If the response got lost, the game redeems the gift again.
        if (!gift.Redeemed && expires <= request.Now.ToUnixTimeSeconds())
            throw new RequestRefusedException(TavrinAPIResponseCode.GameFriendGiftExpired, "The gift has expired");
        Friends.Gifts.Redeem(id);
        return gift.InitiatorUserId;
    }

    private TavrinGameFriend? Describe(Request request, string friend) =>
        Friends.Describe(request, friend, Friends.Friendships.Find(request.UserId, friend));
}
