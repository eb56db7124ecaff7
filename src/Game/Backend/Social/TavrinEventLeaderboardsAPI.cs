using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The requests about the leaderboards of events.</summary>
public sealed class TavrinEventLeaderboardsAPI(TavrinWebservice webservice)
{
    public void PostScore(
        int xpLevel, int score, long eventId, Action<PostEventLeaderboardScoreResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call(
            "postscore",
            new StringDictionaryBuilder().SetLong("xpLevel", xpLevel).SetLong("score", score).SetString("gameVersion", TavrinBackendInstance.GameVersion),
            eventId,
            onSuccess,
            onError);

    public void GetAround40(int score, long eventId, Action<GetEventLeaderboardEntriesAroundResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call(
            "getAround40",
            new StringDictionaryBuilder().SetString("gameVersion", TavrinBackendInstance.GameVersion).SetLong("score", score),
            eventId,
            onSuccess,
            onError);

    public void GetTopX(int amount, long eventId, Action<GetEventLeaderboardEntriesResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("getTopX", new StringDictionaryBuilder().SetLong("amount", amount), eventId, onSuccess, onError);

    private void Call<T>(string name, StringDictionaryBuilder form, long eventId, Action<T> onSuccess, Action<TavrinErrorResponse> onError)
        where T : TavrinBaseAPIResponse =>
        webservice.MakeAuthenticatedAPICall($"eventleaderboards/v1/{name}", () => form.SetLong("eventId", eventId), onSuccess, onError);
}
