using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The requests about the leaderboard of all players.</summary>
public sealed class TavrinSimpleLeaderboardsAPI(TavrinWebservice webservice)
{
    public void PostLeaderboardScore(
        int xpLevel, int primaryScore, int secondaryScore, int tertiaryScore, Action<PostLeaderboardScoreResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        Call(
            "postscore",
            Form().SetLong("xpLevel", xpLevel).SetLong("primaryScore", primaryScore).SetLong("secondaryScore", secondaryScore)
                .SetLong("tertiaryScore", tertiaryScore),
            profileKeys: [],
            onSuccess,
            onError);

    public void GetLeaderboardAround40(
        long totalScore, IReadOnlyCollection<string> profileKeys, Action<GetLeaderboardEntriesAroundResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        Call("getAround40", Form().SetLong("totalScore", totalScore), profileKeys, onSuccess, onError);

    public void GetLeaderboardTop(
        int amount, IReadOnlyCollection<string> profileKeys, Action<GetLeaderboardEntriesResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        Call("getTopX", Form().SetLong("amount", amount), profileKeys, onSuccess, onError);

    public void GetUserLeaderboardMetadata(
        string userId, IReadOnlyCollection<string> profileKeys, Action<GetLeaderboardScoreResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        Call(
            "getUserRankAndScore",
            new StringDictionaryBuilder().SetString("userId", userId).SetString("gameVersion", TavrinBackendInstance.GameVersion),
            profileKeys,
            onSuccess,
            onError);

    /// <summary>Requests the rank that this score would have. The message of the response contains it.</summary>
    public void PostGetApproximateRankByScore(long totalScore, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("getApproximateRank", Form().SetLong("totalScore", totalScore), profileKeys: [], onSuccess, onError);

    /// <inheritdoc cref="PostGetApproximateRankByScore(long, Action{TavrinBaseAPIResponse}, Action{TavrinErrorResponse})"/>
    public void PostGetApproximateRankByScore(
        int primaryScore, int secondaryScore, int tertiaryScore, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        PostGetApproximateRankByScore(LeaderboardsUtils.CalcTotalScore(primaryScore, secondaryScore, tertiaryScore), onSuccess, onError);

    /// <summary>Requests how many players are in the leaderboard. The message of the response contains the number.</summary>
    public void GetLeaderboardEntriesCount(Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("entriesCount", Form(), profileKeys: [], onSuccess, onError);

    /// <summary>Removes a player from the leaderboard. Only administrators can do this.</summary>
    public void PostRemoveUserFromLeaderboard(
        string userId, string displayName, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("removeUserFromLeaderboard", Form().SetString("userId", userId).SetString("displayName", displayName), profileKeys: [], onSuccess, onError);

    /// <summary>Recalculates all total scores. Only administrators can do this.</summary>
    public void PostLeaderboardRebuild(Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Call("leaderboardRebuild", Form(), profileKeys: [], onSuccess, onError);

    /// <summary>Always fails, because players share this leaderboard.</summary>
    public void PostCreateTestAccounts(int amount, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        onError(new TavrinErrorResponse(TavrinAPIResponseCode.Unauthorized, "Not allowed on production"));

    /// <inheritdoc cref="PostCreateTestAccounts"/>
    public void PostDeleteTestAccounts(Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        PostCreateTestAccounts(amount: 0, onSuccess, onError);

    private static StringDictionaryBuilder Form() => new StringDictionaryBuilder().SetString("gameVersion", TavrinBackendInstance.GameVersion);

    private void Call<T>(
        string name, StringDictionaryBuilder form, IReadOnlyCollection<string> profileKeys, Action<T> onSuccess,
        Action<TavrinErrorResponse> onError)
        where T : TavrinBaseAPIResponse
    {
        if (profileKeys.Count > 0)
            form.SetList("optionalProfileKeysJson", profileKeys);
        webservice.MakeAuthenticatedAPICall($"simpleLeaderboards/{name}", () => form, onSuccess, onError);
    }
}
