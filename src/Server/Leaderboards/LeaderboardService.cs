namespace Harborside.Server;

/// <summary>The leaderboard of all players and of the simulated ones from <see cref="LeaderboardBots"/>.</summary>
public sealed class LeaderboardService(GameHost host) : IService
{
    private const int MaxEntries = 100, Around = 40;

    private readonly ScoresTable _scores = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("simpleLeaderboards/postscore", Post),
        Route.ForPlayer("simpleLeaderboards/getTopX", request => new GetLeaderboardEntriesResponse
        {
            Entries = Describe(request, FindUpTo(GetBots(request), long.MaxValue, (int)request.GetNumber("amount", 0, MaxEntries)), firstRank: 0),
        }),
        Route.ForPlayer("simpleLeaderboards/getAround40", GetAround),
        Route.ForPlayer("simpleLeaderboards/getUserRankAndScore", GetRank),
        Route.ForPlayer("simpleLeaderboards/getApproximateRank", request =>
            CreateMessage(GetRank(GetBots(request), request.GetNumber("totalScore", min: long.MinValue, max: long.MaxValue)))),
        Route.ForPlayer("simpleLeaderboards/entriesCount", request => CreateMessage(GetRank(GetBots(request), long.MinValue))),
        Route.ForAdministrator("simpleLeaderboards/removeUserFromLeaderboard", request =>
        {
            host.Get<AdministrationService>().ExcludeFromLeaderboards(host.Get<AdministrationService>().GetNamedUser(request));
            return new TavrinBaseAPIResponse();
        }),
        Route.ForAdministrator("simpleLeaderboards/leaderboardRebuild", Rebuild),
    ];

    /// <summary>Deletes a player's score.</summary>
    public void DeleteScore(string userId) => _scores.Delete(userId);

    private object Post(Request request)
    {
        var (primary, secondary, tertiary) =
            ((int)request.GetNumber("primaryScore"), (int)request.GetNumber("secondaryScore"), (int)request.GetNumber("tertiaryScore"));
        var entry = new SimpleLeaderboardsEntry
        {
            UserId = request.UserId,
            XPLevel = (int)request.GetNumber("xpLevel", max: 1000),
            PrimaryScore = primary,
            SecondaryScore = secondary,
            TertiaryScore = tertiary,
            TotalScore = LeaderboardsUtils.CalcTotalScore(primary, secondary, tertiary),
        };
        host.Get<ProfileService>().SetLevel(request, entry.XPLevel);
        if (!host.Get<AccountService>().GetAccount(request.UserId).IsUnranked)
            _scores.Set(entry);
        return new PostLeaderboardScoreResponse { UpdatedEntry = Describe(request, [entry], GetRank(GetBots(request), entry.TotalScore))[0] };
    }

    private static TavrinBaseAPIResponse CreateMessage(int number) => new() { ResponseMessage = $"{number}" };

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
        var total = request.GetNumber("totalScore", min: long.MinValue, max: long.MaxValue);
        var bots = GetBots(request);
        var above = bots.Where(entry => entry.TotalScore > total).TakeLast(Around / 2)
            .Concat(_scores.FindAbove(total, Around / 2)).OrderBy(entry => entry.TotalScore).Take(Around / 2).Reverse().ToList();
        return new GetLeaderboardEntriesAroundResponse
        {
            // Not the rank of the first entry's score, because many players outside this section can have the same.
            Entries = Describe(request, [.. above, .. FindUpTo(bots, total, Around - above.Count)], GetRank(bots, total) - above.Count),
            ResultMode = ELeaderboardAroundMode.FortyMaxAround,
        };
    }

    private object GetRank(Request request)
    {
        var (user, bots) = (request.GetText("userId"), GetBots(request));
        var entry = _scores.Find(user) ?? bots.Find(entry => entry.UserId == user)
            ?? throw new RequestRefusedException(TavrinAPIResponseCode.LeaderboardsError, "This player isn't ranked");
        return new GetLeaderboardScoreResponse { LeaderboardEntry = Describe(request, [entry], GetRank(bots, entry.TotalScore))[0] };
    }

    private List<SimpleLeaderboardsEntry> GetBots(Request request) => LeaderboardBots.Rank(host.Get<ProfileService>().GetLevel(request.UserId));

    private int GetRank(List<SimpleLeaderboardsEntry> bots, long total) =>
        _scores.CountAbove(total) + bots.Count(entry => entry.TotalScore > total);

    private List<SimpleLeaderboardsEntry> FindUpTo(List<SimpleLeaderboardsEntry> bots, long total, int amount) =>
    [
        .. _scores.FindUpTo(total, amount).Concat(bots.Where(entry => entry.TotalScore <= total).Take(amount))
            .OrderByDescending(entry => entry.TotalScore).Take(amount),
    ];

    private List<SimpleLeaderboardsEntry> Describe(Request request, IReadOnlyList<SimpleLeaderboardsEntry> entries, int firstRank)
    {
        var keys = request.GetTexts("optionalProfileKeysJson");
        return [.. entries.Select((entry, index) =>
        {
            var profile = host.Get<ProfileService>().Find(entry.UserId, request.UserId);
            return entry with
            {
                DisplayName = profile?.DisplayName ?? entry.DisplayName,
                Rank = firstRank + index,
                GameProfile = keys.Count == 0 || profile == null ? null : ProfileService.Pick(profile, keys),
            };
        })];
    }
}
