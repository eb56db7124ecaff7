using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>What friends leave for each other. So many a day can be sent; today ends at the player's own midnight.</summary>
public sealed partial class FriendsModule
{
    private readonly Queue<Action> _waitingCalls = [];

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

    /// <summary>Returns whether it is still allowed today. It waits until the server has answered what was asked before.</summary>
    public bool SendGift(Friend friend, FriendGiftType giftType, string? giftSubType = null, Action? onSent = null)
    {
        if (HasMetGiftSentLimit(giftType))
            return false;
        WhenReady(
            () => _server.API.GameFriendsAPI.SendGiftToUserId(
                friend.UserId,
                FriendGift.GetText(giftType, giftSubType),
                _gifts.GetGiftProperties(giftType)?.GiftExpirationTimeSeconds ?? 0,
                response =>
                {
                    if (response is { ResponseCode: TavrinAPIResponseCode.OK, GameFriend: { } record })
                    {
                        Replace(record);
                        FriendsPulledEvent?.Invoke([record.UserId]);
                        onSent?.Invoke();
                    }
                    State = TavrinFriendsState.Ready;
                },
                OnError),
            isStillWanted: () => !HasMetGiftSentLimit(giftType));
        return true;
    }

    /// <summary>Whether it lies there for the player to take.</summary>
    public bool IsWaiting(FriendGift gift) =>
        !gift.Redeemed && gift.TargetUserId == MyUserId && !_claims.ContainsKey(gift.GiftId) && !IsFromOldAcquaintance(gift);

    /// <summary>What waits for the player, from all friends.</summary>
    public IEnumerable<FriendGift> GetUnredeemedGifts(FriendGiftType giftType, string? giftSubType) =>
        GetConfirmedFriends().SelectMany(friend => friend.Gifts)
            .Where(gift => IsWaiting(gift) && gift.GiftType == giftType && gift.GiftSubType == giftSubType);

    /// <param name="isStillWanted">Asked when it is the call's turn.</param>
    private void WhenReady(Action call, Func<bool>? isStillWanted = null)
    {
        if (State is TavrinFriendsState.Busy)
            _waitingCalls.Enqueue(Call);
        else
            Call();

        void Call()
        {
            if (isStillWanted?.Invoke() != false)
                ExecuteAPICall(call);
        }
    }

    private void MakeWaitingCalls()
    {
        while (State is TavrinFriendsState.Ready && _waitingCalls.TryDequeue(out var call))
            call();
    }

    // With a new account everybody is met anew, but nobody is new.
    private bool IsFromOldAcquaintance(FriendGift gift) =>
        gift.GiftType is FriendGiftType.NewFriend && _history.DidReceiveFriendReward(gift.InitiatorUserId);
}
