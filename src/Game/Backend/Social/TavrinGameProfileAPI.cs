using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The requests that read the profiles of players and change the player's own.</summary>
public sealed class TavrinGameProfileAPI(TavrinWebservice webservice)
{
    /// <param name="removedKeys">The keys of custom data to remove from the profile.</param>
    public void UpdateGameProfile(
        string displayName, int playerLevel, StringDictionaryBuilder customData, Action<TavrinBaseAPIResponse> onSuccess,
        Action<TavrinErrorResponse> onError, IReadOnlyCollection<string>? removedKeys = null)
    {
        // A copy, because the caller may change the fields before a worker thread reads them.
        var fields = customData.Build();
        webservice.MakeAuthenticatedAPICall(
            "gameprofile/v1/updateProfileData",
            () => new StringDictionaryBuilder()
                .SetString("displayName", displayName)
                .SetLong("playerLevel", playerLevel)
                .SetDictionary("customDataJSON", fields)
                .SetList("removeKeysJSON", removedKeys ?? []),
            onSuccess,
            onError);
    }

    public void GetProfileData(
        string userId, IEnumerable<string> customKeys, Action<GetGameProfileDataResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall(
            "gameprofile/v1/getProfileData",
            () => new StringDictionaryBuilder().SetString("userId", userId).SetList("customDataKeysJSON", customKeys),
            onSuccess,
            onError);

    public void GetProfileDataForUsers(
        IEnumerable<string> userIds, IEnumerable<string> customKeys, Action<GetGameProfileDataForUsersResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall(
            "gameprofile/v1/getProfileDataForUsers",
            () => new StringDictionaryBuilder()
                .SetList("userIdsJSON", userIds)
                .SetList("customDataKeysJSON", customKeys),
            onSuccess,
            onError);
}
