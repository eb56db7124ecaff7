using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Sends gifts to friends. The number per day is limited, and a day ends at midnight local time.</summary>
public sealed partial class FriendsModule
{
    private readonly Queue<Action> _waitingCalls = [];

    /// <summary>The local time at which the daily limits begin again.</summary>
    public static DateTime NextGiftsResetTime => Today.AddDays(1);

    private static DateTime Today => AntiCheatDateTime.UtcNow.ToLocalTime().Date;

    /// <summary>Returns the friend points for a new friend.</summary>
    public Currency GetNewFriendPointsReward() =>
        _gifts.GetGiftProperties(FriendGiftType.NewFriend)?.Reward.GetCurrency(CurrencyType.FriendPoint) ?? Currency.Invalid;

    public bool DidReceiveFriendReward(string userId) => _history.DidReceiveFriendReward(userId);

    /// <summary>
    /// Whether a friend can receive a gift now: within the daily limit, and only if they have redeemed the previous ones of this group.
    /// </summary>
    public bool CanSendGift(FriendGiftType giftType, Friend friend)
    {
        if (!friend.IsRealFriend || friend.FriendStatus is not EGameFriendStatus.Friends || HasMetGiftSentLimit(giftType))
            return false;
        var group = _gifts.GetGiftsGroupProperties(giftType);
        return !friend.Gifts.Any(gift => !gift.Redeemed && (gift.GiftType == giftType || group?.GiftTypes.Contains(gift.GiftType) == true));
    }

    public bool HasMetGiftSentLimit(FriendGiftType giftType)
    {
        var (ofType, ofGroup) = GetGiftAmountSent(giftType);
        return ofType >= GetGiftAmountPerDay(giftType) || ofGroup >= GetGiftGroupAmountPerDay(giftType);
    }

    /// <summary>Returns how many gifts of a type, and of all types in its group, the player has sent today.</summary>
    public (int OfType, int OfGroup) GetGiftAmountSent(FriendGiftType giftType)
    {
        var group = _gifts.GetGiftsGroupProperties(giftType);
        var sent = _friends.SelectMany(friend => friend.Gifts)
            .Where(gift => gift.InitiatorUserId == MyUserId && gift.CreationTimestampLocal.Date == Today).ToList();
        return (
            sent.Count(gift => gift.GiftType == giftType),
            sent.Count(gift => gift.GiftType == giftType || group?.GiftTypes.Contains(gift.GiftType) == true));
    }

    public int GetGiftAmountPerDay(FriendGiftType giftType) => _gifts.GetGiftProperties(giftType)?.MaxGiftsSentPerDay ?? 0;

    /// <summary>Returns the daily limit for all gifts of the type's group, or the highest number if it is in no group.</summary>
    public int GetGiftGroupAmountPerDay(FriendGiftType giftType) => _gifts.GetGiftsGroupProperties(giftType)?.MaxGiftsSentPerDay ?? int.MaxValue;

    /// <summary>Sends a gift that lasts as long as the game data says. Returns false if the daily limit has been reached.</summary>
    public bool SendGift(Friend friend, FriendGiftType giftType) =>
        SendGift(friend, giftType, _gifts.GetGiftProperties(giftType)?.GiftExpirationTimeSeconds ?? 0, giftSubType: null);

    /// <summary>Sends a gift after the running requests. Returns false if the daily limit has been reached.</summary>
    public bool SendGift(Friend friend, FriendGiftType giftType, long expireDurationSeconds, string? giftSubType)
    {
        if (HasMetGiftSentLimit(giftType))
            return false;
        WhenReady(
            () => _server.API.GameFriendsAPI.SendGiftToUserId(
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
                OnError),
            isStillWanted: () => !HasMetGiftSentLimit(giftType));
        return true;
    }

    /// <summary>Whether the player can redeem the gift.</summary>
    public bool CanRedeem(FriendGift gift) =>
        !HasReceived(gift) && gift.TargetUserId == MyUserId && !IsRepeatedNewFriendGift(gift);

    /// <summary>Returns the gifts of a type that the player can redeem, from all friends.</summary>
    public IEnumerable<FriendGift> GetUnredeemedGifts(FriendGiftType giftType, string? giftSubType) =>
        GetConfirmedFriends().SelectMany(friend => friend.Gifts)
            .Where(gift => CanRedeem(gift) && gift.GiftType == giftType && gift.GiftSubType == giftSubType);

    /// <summary>Makes a call to the server at once, or after the calls before it.</summary>
    /// <param name="call">The call. It must set <see cref="State"/> to Ready when it has finished.</param>
    /// <param name="isStillWanted">Checked just before the call; if it returns false, the call is dropped.</param>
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

    private void EarnNewFriendReward(Friend friend)
    {
        if (_history.DidReceiveFriendReward(friend.UserId) || !SendGift(friend, FriendGiftType.NewFriend))
            return;
        _history.SetReceivedFriendReward(friend.UserId);
        _rewardDistributor.AddPendingReward(
            new Reward(_gifts.GetGiftProperties(FriendGiftType.NewFriend)!.Reward), BuildingObtainSource.NewFriend, CurrenciesEarnedReason.NewFriend);
    }

    // If the response to a click got lost, the server has marked the gift as redeemed, but it is still among the seen ones.
    private bool HasReceived(FriendGift gift) => gift.Redeemed && !_seenGifts.Contains(gift.GiftId);

    // A player with a new account can meet the same friends again, but the reward for a new friend is given only once.
    private bool IsRepeatedNewFriendGift(FriendGift gift) =>
        gift.GiftType is FriendGiftType.NewFriend && _history.DidReceiveFriendReward(gift.InitiatorUserId);
}
