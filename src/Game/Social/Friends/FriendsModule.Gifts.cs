using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>What friends leave for each other. So many a day can be sent; today ends at the player's own midnight.</summary>
public sealed partial class FriendsModule
{
    private readonly Queue<Action> _giftsToSend = [];

    private static DateTime Today => AntiCheatDateTime.UtcNow.ToLocalTime().Date;

    /// <summary>What a new friend is worth.</summary>
    public Currency GetNewFriendPointsReward() =>
        _gifts.GetGiftProperties(FriendGiftType.NewFriend)?.Reward.GetCurrency(CurrencyType.FriendPoint) ?? Currency.Invalid;

    public bool DidReceiveFriendReward(string userId) => _history.DidReceiveFriendReward(userId);

    /// <summary>Whether help for a friend can be shared with him now.</summary>
    public bool CanSendGift(FriendGiftType giftType, Friend friend)
    {
        if (!friend.IsRealFriend || friend.FriendStatus is not EGameFriendStatus.Friends || HasMetGiftSentLimit(giftType))
            return false;
        var group = _gifts.GetGiftsGroupProperties(giftType);
        return !friend.Gifts.Any(gift => !gift.Redeemed && (gift.GiftType == giftType || group?.GiftTypes.Contains(gift.GiftType) == true));
    }

    public bool HasMetGiftSentLimit(FriendGiftType giftType)
    {
        var group = _gifts.GetGiftsGroupProperties(giftType);
        var sent = _friends.SelectMany(friend => friend.Gifts)
            .Where(gift => gift.InitiatorUserId == MyUserId && gift.CreationTimestampLocal.Date == Today).ToList();
        return sent.Count(gift => gift.GiftType == giftType) >= (_gifts.GetGiftProperties(giftType)?.MaxGiftsSentPerDay ?? 0)
            || (group != null && sent.Count(gift => group.GiftTypes.Contains(gift.GiftType)) >= group.MaxGiftsSentPerDay);
    }

    public bool SendGift(Friend friend, FriendGiftType giftType) =>
        SendGift(friend, giftType, _gifts.GetGiftProperties(giftType)?.GiftExpirationTimeSeconds ?? 0, giftSubType: null);

    /// <summary>Returns whether it is still allowed today. It waits until the server has answered what was asked before.</summary>
    public bool SendGift(Friend friend, FriendGiftType giftType, long expireDurationSeconds, string? giftSubType)
    {
        if (HasMetGiftSentLimit(giftType))
            return false;
        if (State is TavrinFriendsState.Busy)
        {
            _giftsToSend.Enqueue(() => SendGift(friend, giftType, expireDurationSeconds, giftSubType));
            return true;
        }
        ExecuteAPICall(() => _server.API.GameFriendsAPI.SendGiftToUserId(
            friend.UserId,
            FriendGift.GetText(giftType, giftSubType),
            expireDurationSeconds,
            response =>
            {
                if (response is { ResponseCode: TavrinAPIResponseCode.OK, GameFriend: { } record })
                {
                    Replace(record);
                    FriendsPulledEvent?.Invoke([record.UserId]);
                }
                State = TavrinFriendsState.Ready;
            },
            OnError));
        return true;
    }

    /// <summary>What waits for the player, from all friends.</summary>
    public IEnumerable<FriendGift> GetUnredeemedGifts(FriendGiftType giftType, string? giftSubType) =>
        GetConfirmedFriends().SelectMany(friend => friend.Gifts)
            .Where(gift => IsWaiting(gift) && gift.GiftType == giftType && gift.GiftSubType == giftSubType);

    /// <summary>Takes a gift out of the inbox.</summary>
    public void RedeemGift(FriendGift friendGift) => ExecuteAPICall(() => _server.API.GameFriendsAPI.RedeemGift(
        friendGift.GiftId,
        response => Receive([response.RedeemedGiftId], response.GameFriend == null ? [] : [response.GameFriend], shouldShowReward: true, null),
        OnError));

    /// <summary>Takes all that friends left at a building.</summary>
    public void RedeemGifts(IReadOnlyList<FriendGift> friendGifts, bool shouldShowReward, FriendBuilding? friendBuilding) =>
        ExecuteAPICall(() => _server.API.GameFriendsAPI.RedeemGifts(
            friendGifts.Select(gift => gift.GiftId),
            response =>
            {
                Receive(response.RedeemedGiftIds, response.GameFriends, shouldShowReward, friendBuilding);
                friendBuilding?.RedeemGifts(response.RedeemedGiftIds.Count);
            },
            OnError));

    private void SendWaitingGift()
    {
        while (State is TavrinFriendsState.Ready && _giftsToSend.TryDequeue(out var send))
            send();
    }

    private bool IsWaiting(FriendGift gift) => !gift.Redeemed && gift.TargetUserId == MyUserId;

    private void EarnNewFriendReward(Friend friend)
    {
        if (_history.DidReceiveFriendReward(friend.UserId) || !SendGift(friend, FriendGiftType.NewFriend))
            return;
        _rewardDistributor.AddPendingReward(
            new Reward(_gifts.GetGiftProperties(FriendGiftType.NewFriend)!.Reward), BuildingObtainSource.NewFriend, CurrenciesEarnedReason.NewFriend);
        _history.SetReceivedFriendReward(friend.UserId);
    }

    private void Receive(
        IReadOnlyList<string> giftIds, IReadOnlyList<TavrinGameFriend> records, bool shouldShowReward, FriendBuilding? friendBuilding)
    {
        var gifts = _friends.SelectMany(friend => friend.Gifts).Where(gift => IsWaiting(gift) && giftIds.Contains(gift.GiftId)).ToList();
        foreach (var gift in gifts)
        {
            _seenGifts.Remove(gift.GiftId);
            Receive(gift, shouldShowReward, friendBuilding);
        }
        foreach (var record in records)
            Replace(record);
        FriendsPulledEvent?.Invoke([.. gifts.Select(gift => gift.InitiatorUserId).Distinct()]);
        State = TavrinFriendsState.Ready;
    }

    private void Receive(FriendGift gift, bool shouldShowReward, FriendBuilding? friendBuilding)
    {
        // Another version of the game may give what this one doesn't know.
        var currencies = friendBuilding != null
            ? new Currencies(new Currency(CurrencyType.FriendPoint, friendBuilding.OwnerReward))
            : _gifts.GetGiftProperties(gift.GiftType)?.Reward;
        if (currencies == null)
            return;
        var isNewFriend = gift.GiftType is FriendGiftType.NewFriend;
        var points = currencies.GetValue(CurrencyType.FriendPoint);
        if (points > 0)
            _socialStats.OnFriendPointsEarnedFromOtherPlayer(points, gift.InitiatorUserId);
        var reason = isNewFriend ? CurrenciesEarnedReason.NewFriend : CurrenciesEarnedReason.FriendGift;
        if (shouldShowReward)
        {
            _uncollectedRewards.Give(
                new Reward(currencies), reason, isNewFriend ? BuildingObtainSource.NewFriend : BuildingObtainSource.Gift, isExpected: true);
        }
        else if (friendBuilding != null)
        {
            _balance.EarnCurrencies(currencies, reason, new FlyingCurrenciesData(friendBuilding, (int)points, currenciesEarnedReason: reason));
        }
        if (isNewFriend)
            _history.SetReceivedFriendReward(gift.InitiatorUserId);
    }
}
