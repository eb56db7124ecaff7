using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Redeems gifts from friends. The player gets the reward when the server has responded.</summary>
public sealed partial class FriendsModule
{
    /// <summary>Redeems a gift from the inbox.</summary>
    public void RedeemGift(FriendGift friendGift) => WhenReady(
        () =>
        {
            _seenGifts.Add(friendGift.GiftId);
            _server.API.GameFriendsAPI.RedeemGift(
                friendGift.GiftId,
                response => Receive([response.RedeemedGiftId], response.GameFriend == null ? [] : [response.GameFriend], shouldShowReward: true),
                OnError);
        },
        isStillWanted: () => FindRedeemable([friendGift]).Count > 0);

    /// <summary>Redeems the gifts that friends have left at a building.</summary>
    /// <param name="pointsEach">The friend points for each gift.</param>
    /// <param name="friendBuilding">The building, or null if it was removed.</param>
    /// <param name="shouldShowReward">Whether the player collects the friend points in a popup, instead of getting them at once.</param>
    public void RedeemGifts(
        IReadOnlyList<FriendGift> friendGifts, int pointsEach, FriendBuilding? friendBuilding = null, bool shouldShowReward = false) => WhenReady(
        () =>
        {
            var ids = FindRedeemable(friendGifts).ConvertAll(gift => gift.GiftId);
            _seenGifts.UnionWith(ids);
            _server.API.GameFriendsAPI.RedeemGifts(
                ids,
                response =>
                {
                    Receive(response.RedeemedGiftIds, response.GameFriends, shouldShowReward, pointsEach, friendBuilding);
                    friendBuilding?.RedeemGifts(response.RedeemedGiftIds.Count);
                },
                OnError);
        },
        isStillWanted: () => FindRedeemable(friendGifts).Count > 0);

    // The caller's gifts may be out of date, for example after a second click.
    private List<FriendGift> FindRedeemable(IReadOnlyList<FriendGift> gifts)
    {
        var ids = gifts.Select(gift => gift.GiftId).ToHashSet();
        return [.. _friends.SelectMany(friend => friend.Gifts).Where(gift => ids.Contains(gift.GiftId) && CanRedeem(gift))];
    }

    private void Receive(
        IReadOnlyList<string> giftIds, IReadOnlyList<TavrinGameFriend> records, bool shouldShowReward, int? buildingPoints = null,
        FriendBuilding? friendBuilding = null)
    {
        var gifts = _friends.SelectMany(friend => friend.Gifts).Where(gift => giftIds.Contains(gift.GiftId)).ToList();
        foreach (var gift in gifts)
            Receive(gift, shouldShowReward, buildingPoints, friendBuilding);
        foreach (var record in records)
            Replace(record);
        FriendsPulledEvent?.Invoke([.. gifts.Select(gift => gift.InitiatorUserId).Distinct()]);
        State = TavrinFriendsState.Ready;
    }

    private void Receive(FriendGift gift, bool shouldShowReward, int? buildingPoints, FriendBuilding? friendBuilding)
    {
        _seenGifts.Remove(gift.GiftId);

        // The response doesn't replace this gift if its sender has linked their account to another one.
        gift.Redeemed = true;

        var currencies = buildingPoints is { } value
            ? new Currencies(new Currency(CurrencyType.FriendPoint, value))
            : _gifts.GetGiftProperties(gift.GiftType)?.Reward;

        // A gift type of a newer version of the game has no reward here.
        if (currencies == null)
            return;
        var isNewFriend = gift.GiftType is FriendGiftType.NewFriend;
        var points = currencies.GetValue(CurrencyType.FriendPoint);
        if (points > 0)
            _social.SocialStats.OnFriendPointsEarnedFromOtherPlayer(points, gift.InitiatorUserId);
        if (isNewFriend)
            _history.SetReceivedFriendReward(gift.InitiatorUserId);
        var reason = isNewFriend ? CurrenciesEarnedReason.NewFriend : CurrenciesEarnedReason.FriendGift;
        if (shouldShowReward)
            _uncollectedRewards.Give(
                new Reward(currencies), reason, isNewFriend ? BuildingObtainSource.NewFriend : BuildingObtainSource.Gift, isExpected: true);
        else
            _balance.EarnCurrencies(currencies, reason, new FlyingCurrenciesData(friendBuilding, (int)points));
    }
}
