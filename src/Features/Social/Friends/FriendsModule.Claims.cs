using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// What the player takes of all that friends have left. A gift is claimed before the server is asked, and the claim is saved. So it is paid
/// once whatever happens until the answer: the next list of friends tells who has it.
/// </summary>
public sealed partial class FriendsModule
{
    private const string ClaimsKey = "ClaimedGifts";

    // By gift, with the points that it is worth at a building.
    private readonly Dictionary<string, int> _claims;

    /// <summary>Takes a gift out of the inbox.</summary>
    public void RedeemGift(FriendGift friendGift)
    {
        if (Claim([friendGift], pointsEach: 0).Count == 0)
            return;
        WhenReady(() => _server.API.GameFriendsAPI.RedeemGift(
            friendGift.GiftId,
            response => Receive([response.RedeemedGiftId], response.GameFriend == null ? [] : [response.GameFriend], friendBuilding: null),
            error => OnRefused([friendGift], error)));
    }

    /// <summary>Takes what friends have left at a building, which may be gone by now.</summary>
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

    /// <summary>Gives those that still wait. Whoever shows them may not have heard yet what became of the others.</summary>
    private List<FriendGift> Claim(IEnumerable<FriendGift> gifts, int pointsEach)
    {
        var ids = gifts.Select(gift => gift.GiftId).ToHashSet();
        var claimed = _friends.SelectMany(friend => friend.Gifts).Where(gift => ids.Contains(gift.GiftId) && IsWaiting(gift)).ToList();
        if (claimed.Count == 0)
            return claimed;
        foreach (var gift in claimed)
            _claims[gift.GiftId] = pointsEach;
        _saveSoon();
        StateChangedEvent?.Invoke();
        return claimed;
    }

    // It went bad, or was taken on another computer.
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

    private void SettleClaims()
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

        // Another version of the game may give what this one doesn't know.
        if (!_claims.Remove(gift.GiftId, out var buildingPoints)
            || IsFromOldAcquaintance(gift)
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
