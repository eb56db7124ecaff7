namespace Harborside.Server;

/// <summary>The leaderboard of all players.</summary>
public sealed class LeaderboardService(GameHost host) : IService
{
    private const int MaxEntries = 100, Around = 40;

    private readonly ScoresTable _scores = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("simpleLeaderboards/postscore", Post),
        Route.ForPlayer("simpleLeaderboards/getTopX", request => new GetLeaderboardEntriesResponse
        {
            Entries = Describe(request, _scores.FindUpTo(long.MaxValue, (int)request.GetNumber("amount", 0, MaxEntries)), firstRank: 0),
        }),
        Route.ForPlayer("simpleLeaderboards/getAround40", GetAround),
        Route.ForPlayer("simpleLeaderboards/getUserRankAndScore", GetRank),
        Route.ForPlayer("simpleLeaderboards/getApproximateRank", request => CountAbove(GetTotal(request))),
        Route.ForPlayer("simpleLeaderboards/entriesCount", _ => CountAbove(long.MinValue)),
        Route.ForAdministrator("simpleLeaderboards/removeUserFromLeaderboard", request =>
        {
            host.Get<AdministrationService>().ExcludeFromLeaderboards(host.Get<AdministrationService>().GetNamedUser(request));
            return new TavrinBaseAPIResponse();
        }),
        Route.ForAdministrator("simpleLeaderboards/leaderboardRebuild", Rebuild),
    ];

    /// <summary>Deletes a player's score.</summary>
    public void DeleteScore(string userId) => _scores.Delete(userId);

    /// <summary>Creates an entry with its total score.</summary>
    internal static SimpleLeaderboardsEntry CreateEntry(string user, int level, int primary, int secondary, int tertiary) => new()
    {
        UserId = user,
        XPLevel = level,
        PrimaryScore = primary,
        SecondaryScore = secondary,
        TertiaryScore = tertiary,
        TotalScore = LeaderboardsUtils.CalcTotalScore(primary, secondary, tertiary),
    };

    private static long GetTotal(Request request) => request.GetNumber("totalScore", min: long.MinValue, max: long.MaxValue);

    private TavrinBaseAPIResponse CountAbove(long total) => new() { ResponseMessage = $"{_scores.CountAbove(total)}" };

    private object Post(Request request)
    {
        var entry = CreateEntry(
            request.UserId, (int)request.GetNumber("xpLevel", max: 1000), (int)request.GetNumber("primaryScore"),
            (int)request.GetNumber("secondaryScore"), (int)request.GetNumber("tertiaryScore"));
        host.Get<ProfileService>().SetLevel(request, entry.XPLevel);
        if (!host.Get<AccountService>().GetAccount(request.UserId).IsUnranked)
            _scores.Set(entry);
        return new PostLeaderboardScoreResponse { UpdatedEntry = Rank(request, entry) };
    }

    // Recalculates the total scores.
    private object Rebuild(Request request)
    {
        foreach (var entry in _scores.FindUpTo(long.MaxValue, int.MaxValue))
        {
            var total = LeaderboardsUtils.CalcTotalScore(entry.PrimaryScore, entry.SecondaryScore, entry.TertiaryScore);
            _scores.Set(entry with { TotalScore = total });
        }
        return new TavrinBaseAPIResponse();
    }

    private object GetAround(Request request)
    {
        var total = GetTotal(request);
        var above = _scores.FindAbove(total, Around / 2);
        above.Reverse();
        return new GetLeaderboardEntriesAroundResponse
        {
            // Not the rank of the first entry's score, because many players outside this section can have the same.
            Entries = Describe(request, [.. above, .. _scores.FindUpTo(total, Around - above.Count)], _scores.CountAbove(total) - above.Count),
            ResultMode = ELeaderboardAroundMode.FortyMaxAround,
        };
    }

    private object GetRank(Request request) => new GetLeaderboardScoreResponse
    {
        LeaderboardEntry = Rank(request, _scores.Find(request.GetText("userId"))
            ?? throw new RequestRefusedException(TavrinAPIResponseCode.LeaderboardsError, "This player isn't ranked")),
    };

    private SimpleLeaderboardsEntry Rank(Request request, SimpleLeaderboardsEntry entry) =>
        Describe(request, [entry], _scores.CountAbove(entry.TotalScore))[0];

    private List<SimpleLeaderboardsEntry> Describe(Request request, IReadOnlyList<SimpleLeaderboardsEntry> entries, int firstRank)
    {
        var keys = request.GetTexts("optionalProfileKeysJson");
        return [.. entries.Select((entry, index) =>
        {
            var profile = host.Get<ProfileService>().Find(entry.UserId)!;
            return entry with
            {
                DisplayName = profile.DisplayName,
                Rank = firstRank + index,
                GameProfile = keys.Count == 0 ? null : ProfileService.Pick(profile, keys),
            };
        })];
    }
}
