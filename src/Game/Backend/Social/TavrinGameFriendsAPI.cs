using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The requests about friends, friend requests and gifts. Only the server stores these.</summary>
public sealed class TavrinGameFriendsAPI(TavrinWebservice webservice)
{
    public void SendFriendRequestToInviteCode(
        string inviteCode, Action<SendGameFriendRequestResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("sendFriendRequestToInviteCode", Form("inviteCode", inviteCode), onSuccess, onError);

    public void SendFriendRequestToUserId(string userId, Action<SendGameFriendRequestResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("sendFriendRequestToUserId", Form("toUserId", userId), onSuccess, onError);

    public void AcceptFriendRequest(string userId, Action<AcceptGameFriendRequestResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("acceptFriendRequest", Form("targetUserId", userId), onSuccess, onError);

    public void DeclineFriendRequest(string userId, Action<DeclineGameFriendRequestResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("declineFriendRequest", Form("friendUserId", userId), onSuccess, onError);

    public void CancelFriendRequest(string userId, Action<CancelGameFriendRequestResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("cancelFriendRequest", Form("friendUserId", userId), onSuccess, onError);

    public void DeleteFriend(string userId, Action<DeleteGameFriendResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("deleteFriend", Form("friendUserId", userId), onSuccess, onError);

    public void GetFriendsList(Action<GetGameFriendsListResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("getFriendsList", new StringDictionaryBuilder(), onSuccess, onError);

    public void GetFriendInviteCode(Action<GetGameFriendsInviteCodeResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("getInviteCode", new StringDictionaryBuilder(), onSuccess, onError);

    public void GetFriendSuggestions(int amount, Action<GetGameFriendsSuggestionResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("getFriendSuggestions", new StringDictionaryBuilder().SetLong("amount", amount), onSuccess, onError);

    /// <param name="maxLevel">Exclusive. Players of other levels are only suggested if there aren't enough.</param>
    public void GetFriendSuggestionsWithLevelRange(
        int amount, int minLevel, int maxLevel, Action<GetGameFriendsSuggestionResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call(
            "getFriendSuggestionsWithLevelRange",
            new StringDictionaryBuilder().SetLong("amount", amount).SetLong("minLevel", minLevel).SetLong("maxLevel", maxLevel),
            onSuccess,
            onError);

    public void SendGiftToUserId(
        string userId, string giftType, long expireDurationSeconds, Action<SendGiftToUserIdRequestResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        Call(
            "sendGiftToUserId",
            Form("toUserId", userId).SetString("giftType", giftType).SetLong("expireDurationSeconds", expireDurationSeconds),
            onSuccess,
            onError);

    public void RedeemGift(string giftId, Action<RedeemGiftRequestResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("redeemGift", Form("giftId", giftId), onSuccess, onError);

    public void RedeemGifts(IEnumerable<string> giftIds, Action<RedeemGiftsRequestResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("redeemGifts", new StringDictionaryBuilder().SetList("giftIdsJSON", giftIds), onSuccess, onError);

    private static StringDictionaryBuilder Form(string key, string value) => new StringDictionaryBuilder().SetString(key, value);

    private void Call<T>(string name, StringDictionaryBuilder form, Action<T> onSuccess, Action<TavrinErrorResponse> onError)
        where T : TavrinBaseAPIResponse =>
        webservice.MakeAuthenticatedAPICall($"gamefriends/v1/{name}", () => form, onSuccess, onError);
}
