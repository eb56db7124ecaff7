using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Older forms of requests, for callers that were written before the present ones.</summary>
public static class OlderCallForms
{
    public static void GetAccountLinkCode(
        this TavrinUsersAPI users, Action<GetAccountLinkCodeResponseDeprecated> onSuccess, Action<TavrinErrorResponse> onError) =>
        users.GetAccountLinkCode(
            response => onSuccess(new(response.LinkCode is { } code ? new(code.Code, code.ExpirationUTCSeconds) : null)
            {
                ResponseCode = response.ResponseCode,
                ResponseMessage = response.ResponseMessage,
            }),
            onError);

    public static void GetAccountLinkMetadata(
        this TavrinUsersAPI users, string linkCode, Action<GetAccountLinkMetadataResponseDeprecated> onSuccess, Action<TavrinErrorResponse> onError) =>
        users.GetAccountLinkMetadata(
            linkCode,
            response => onSuccess(
                new(response.LinkCode, response.AccountLinkMetadata is { } owner ? new(owner.DisplayName, owner.PlayerLevel) : null)
                {
                    ResponseCode = response.ResponseCode,
                    ResponseMessage = response.ResponseMessage,
                }),
            onError);

    /// <param name="authenticationType">Has no effect.</param>
    public static void LinkAccount(
        this TavrinUsersAPI users, string linkCode, TavrinAuthenticationType authenticationType, Action<UserLinkAccountResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        users.LinkAccount(linkCode, onSuccess, onError);

    public static void GetCloudStorage(
        this TavrinCloudSavingAPI cloudSaves, string deviceId, Action<TavrinGetCloudStorageResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        cloudSaves.GetCloudStorage(onSuccess, onError);

    /// <summary>Always fails: it belongs to a version that also stored the islands for visitors, which this client can't use.</summary>
    public static void PushCloudStorage(
        this TavrinCloudSavingAPI cloudSaves, TavrinCloudGameState state, string saveStateGuid, string deviceId, string visitingData,
        Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        cloudSaves.CheckVersion("PushCloudStorage (v3)", 3, 3, onError);

    /// <param name="userId">Has no effect, like <paramref name="playerLevel"/>.</param>
    public static void PushVisitingData(
        this TavrinVisitingAPI visiting, string userId, string visitingData, int playerLevel, Action<TavrinBaseAPIResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        visiting.PushVisitingData(dataVersion: 0, saveGuid: "", () => visitingData, new StringDictionaryBuilder(), onSuccess, onError);

    public static void GetVisitingData(
        this TavrinVisitingAPI visiting, string userId, Action<TavrinGetVisitingDataResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        visiting.GetVisitingData(userId, dataVersion: 0, customProfileKeys: [], onSuccess, onError);

    public static void UpdateGameProfile(
        this TavrinGameProfileAPI profiles, string displayName, int playerLevel, IReadOnlyDictionary<string, string> customData,
        Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        profiles.UpdateGameProfile(displayName, playerLevel, new StringDictionaryBuilder(customData), onSuccess, onError);

    public static void PostLeaderboardScore(
        this TavrinSimpleLeaderboardsAPI leaderboards, TavrinPostSimpleLeaderboardScoreRequest request,
        Action<PostLeaderboardScoreResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        leaderboards.PostLeaderboardScore(
            request.XPLevel, request.PrimaryScore, request.SecondaryScore, request.TertiaryScore, onSuccess, onError);

    public static void GetLeaderboardAround40(
        this TavrinSimpleLeaderboardsAPI leaderboards, TavrinPostSimpleLeaderboardGetAroundRequest request,
        Action<GetLeaderboardEntriesAroundResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        leaderboards.GetLeaderboardAround40(request.TotalScore, profileKeys: [], onSuccess, onError);
}
