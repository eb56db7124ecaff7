using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// Redeems gifts from friends. A gift is marked as claimed, and this is saved, before the request is sent. So the player gets each gift
/// exactly once, even if the response is lost: the next friends list shows whether the server has redeemed it.
/// </summary>
public sealed partial class FriendsModule
{
    private const string ClaimsKey = "ClaimedGifts";

    // The friend points of each claimed gift by its id; 0 for gifts whose reward is in the game data.
    private readonly Dictionary<string, int> _claims;

    /// <summary>Redeems a gift from the inbox.</summary>
    public void RedeemGift(FriendGift friendGift)
    {
        if (Claim([friendGift], pointsEach: 0).Count == 0)
            return;
        WhenReady(() => _server.API.GameFriendsAPI.RedeemGift(
            friendGift.GiftId,
            response => Receive([response.RedeemedGiftId], response.GameFriend == null ? [] : [response.GameFriend], friendBuilding: null),
            error => OnRefused([friendGift], error)));
    }

    /// <summary>Redeems the gifts that friends have left at a building.</summary>
    /// <param name="pointsEach">The friend points for each gift.</param>
    /// <param name="friendBuilding">The building, or null if it was removed.</param>
    public void RedeemGifts(IEnumerable<FriendGift> friendGifts, int pointsEach, FriendBuilding? friendBuilding = null)
    {
        var gifts = Claim(friendGifts, pointsEach);
        if (gifts.Count == 0)
            return;
        WhenReady(() => _server.API.GameFriendsAPI.RedeemGifts(
            gifts.Select(gift => gift.GiftId),
            response =>
            {
                Receive(response.RedeemedGiftIds, response.GameFriends, friendBuilding);
                friendBuilding?.RedeemGifts(response.RedeemedGiftIds.Count);
            },
            error => OnRefused(gifts, error)));
    }

    /// <summary>
    /// Marks gifts as claimed. Returns only those that can still be redeemed, because the caller's list may be out of date.
    /// </summary>
    private List<FriendGift> Claim(IEnumerable<FriendGift> gifts, int pointsEach)
    {
        var ids = gifts.Select(gift => gift.GiftId).ToHashSet();
        var claimed = _friends.SelectMany(friend => friend.Gifts).Where(gift => ids.Contains(gift.GiftId) && CanRedeem(gift)).ToList();
        if (claimed.Count == 0)
            return claimed;
        foreach (var gift in claimed)
            _claims[gift.GiftId] = pointsEach;
        _saveSoon();
        StateChangedEvent?.Invoke();
        return claimed;
    }

    // The gift has expired, or was redeemed on another computer.
    private static bool IsGiftGone(TavrinErrorResponse error) => error.ErrorCode is TavrinAPIResponseCode.GameFriendGiftDoesNotExist
        or TavrinAPIResponseCode.GameFriendGiftExpired or TavrinAPIResponseCode.GameFriendGiftRedeemed;

    private void OnRefused(IEnumerable<FriendGift> gifts, TavrinErrorResponse error)
    {
        if (IsGiftGone(error))
        {
            foreach (var gift in gifts)
                _claims.Remove(gift.GiftId);
        }
        OnError(error);
    }

    private void RetryClaims()
    {
        var claimed = _friends.SelectMany(friend => friend.Gifts).Where(gift => _claims.ContainsKey(gift.GiftId)).ToList();
        foreach (var gift in claimed.Where(gift => gift.Redeemed))
            Receive(gift, friendBuilding: null);
        string[] open = [.. claimed.Where(gift => !gift.Redeemed).Select(gift => gift.GiftId)];
        foreach (var gone in _claims.Keys.Except(open).ToList())
            _claims.Remove(gone);
        if (open.Length > 0)
            WhenReady(() => _server.API.GameFriendsAPI.RedeemGifts(
                open, response => Receive(response.RedeemedGiftIds, response.GameFriends, friendBuilding: null), OnError));
    }

    private void Receive(IReadOnlyList<string> giftIds, IReadOnlyList<TavrinGameFriend> records, FriendBuilding? friendBuilding)
    {
        var gifts = _friends.SelectMany(friend => friend.Gifts).Where(gift => giftIds.Contains(gift.GiftId)).ToList();
        foreach (var gift in gifts)
            Receive(gift, friendBuilding);
        foreach (var record in records)
            Replace(record);
        FriendsPulledEvent?.Invoke([.. gifts.Select(gift => gift.InitiatorUserId).Distinct()]);
        State = TavrinFriendsState.Ready;
    }

    private void Receive(FriendGift gift, FriendBuilding? friendBuilding)
    {
        _seenGifts.Remove(gift.GiftId);

        // A gift type of a newer version of the game has no reward here.
        if (!_claims.Remove(gift.GiftId, out var buildingPoints)
            || IsRepeatedNewFriendGift(gift)
            || (buildingPoints > 0 ? new Currencies(new Currency(CurrencyType.FriendPoint, buildingPoints)) : _gifts.GetGiftProperties(gift.GiftType)?.Reward)
                is not { } currencies)
            return;
        var isNewFriend = gift.GiftType is FriendGiftType.NewFriend;
        var points = currencies.GetValue(CurrencyType.FriendPoint);
        if (points > 0)
            _socialStats.OnFriendPointsEarnedFromOtherPlayer(points, gift.InitiatorUserId);
        if (isNewFriend)
            _history.SetReceivedFriendReward(gift.InitiatorUserId);
        var reason = isNewFriend ? CurrenciesEarnedReason.NewFriend : CurrenciesEarnedReason.FriendGift;
        if (buildingPoints > 0)
            _balance.EarnCurrencies(currencies, reason, new FlyingCurrenciesData(friendBuilding, (int)points));
        else
            _uncollectedRewards.Give(
                new Reward(currencies), reason, isNewFriend ? BuildingObtainSource.NewFriend : BuildingObtainSource.Gift, isExpected: true);
    }
}
