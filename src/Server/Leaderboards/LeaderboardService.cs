namespace Harborside.Server;

/// <summary>Ranks all players, and those who live here anyway.</summary>
public sealed class LeaderboardService(GameHost host) : IService
{
    private const int MaxEntries = 100, Around = 40;

    private readonly ScoresTable _scores = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("simpleLeaderboards/postscore", Post),
        Route.ForPlayer("simpleLeaderboards/getTopX", request => new GetLeaderboardEntriesResponse
        {
            Entries = Describe(request, FindUpTo(GetLocals(request), long.MaxValue, (int)request.GetNumber("amount", 0, MaxEntries)), firstRank: 0),
        }),
        Route.ForPlayer("simpleLeaderboards/getAround40", GetAround),
        Route.ForPlayer("simpleLeaderboards/getUserRankAndScore", GetRank),
        Route.ForPlayer("simpleLeaderboards/getApproximateRank", request =>
            Tell(GetRank(GetLocals(request), request.GetNumber("totalScore", least: long.MinValue, most: long.MaxValue)))),
        Route.ForPlayer("simpleLeaderboards/entriesCount", request => Tell(GetRank(GetLocals(request), long.MinValue))),
        Route.ForAdministrator("simpleLeaderboards/removeUserFromLeaderboard", request =>
        {
            host.Get<AdministrationService>().Unrank(host.Get<AdministrationService>().GetNamedUser(request));
            return new TavrinBaseAPIResponse();
        }),
        Route.ForAdministrator("simpleLeaderboards/leaderboardRebuild", Rebuild),
    ];

    public void Forget(string userId) => _scores.Delete(userId);

    private object Post(Request request)
    {
        var (gold, silver, bronze) =
            ((int)request.GetNumber("primaryScore"), (int)request.GetNumber("secondaryScore"), (int)request.GetNumber("tertiaryScore"));
        var entry = new SimpleLeaderboardsEntry
        {
            UserId = request.UserId,
            XPLevel = (int)request.GetNumber("xpLevel", most: 1000),
            PrimaryScore = gold,
            SecondaryScore = silver,
            TertiaryScore = bronze,
            TotalScore = LeaderboardsUtils.CalcTotalScore(gold, silver, bronze),
        };
        host.Get<AdministrationService>().Rank(request.UserId, () => _scores.Set(entry));
        return new PostLeaderboardScoreResponse { UpdatedEntry = Describe(request, [entry], GetRank(GetLocals(request), entry.TotalScore))[0] };
    }

    private static TavrinBaseAPIResponse Tell(int number) => new() { ResponseMessage = $"{number}" };

    // Some at a time, so that nobody waits until all of them are done.
    private object Rebuild(Request request)
    {
        for (var last = ""; _scores.FindAfter(last, MaxEntries) is [.., { UserId: var next }] entries; last = next)
        {
            host.Database.Change(() => entries.ConvertAll(entry => entry with
            {
                TotalScore = LeaderboardsUtils.CalcTotalScore(entry.PrimaryScore, entry.SecondaryScore, entry.TertiaryScore),
            }).Except(entries).ToList().ForEach(_scores.Set));
        }
        return new TavrinBaseAPIResponse();
    }

    private object GetAround(Request request)
    {
        var total = request.GetNumber("totalScore", least: long.MinValue, most: long.MaxValue);
        var locals = GetLocals(request);
        var above = locals.Where(entry => entry.TotalScore > total).TakeLast(Around / 2)
            .Concat(_scores.FindAbove(total, Around / 2)).OrderBy(entry => entry.TotalScore).Take(Around / 2).Reverse().ToList();
        List<SimpleLeaderboardsEntry> entries = [.. above, .. FindUpTo(locals, total, Around - above.Count)];
        return new GetLeaderboardEntriesAroundResponse
        {
            Entries = Describe(request, entries, entries.Count == 0 ? 0 : GetRank(locals, entries[0].TotalScore)),
            ResultMode = ELeaderboardAroundMode.FortyMaxAround,
        };
    }

    private object GetRank(Request request)
    {
        var (user, locals) = (request.GetText("userId"), GetLocals(request));
        var entry = _scores.Find(user) ?? locals.Find(entry => entry.UserId == user)
            ?? throw new RequestRefusedException(TavrinAPIResponseCode.LeaderboardsError, "This player isn't ranked");
        return new GetLeaderboardScoreResponse { LeaderboardEntry = Describe(request, [entry], GetRank(locals, entry.TotalScore))[0] };
    }

    private List<SimpleLeaderboardsEntry> GetLocals(Request request) => LeaderboardBots.Rank(host.Get<ProfileService>().GetLevel(request.UserId));

    private int GetRank(List<SimpleLeaderboardsEntry> locals, long total) =>
        _scores.CountAbove(total) + locals.Count(entry => entry.TotalScore > total);

    private List<SimpleLeaderboardsEntry> FindUpTo(List<SimpleLeaderboardsEntry> locals, long total, int amount) =>
    [
        .. _scores.FindUpTo(total, amount).Concat(locals.Where(entry => entry.TotalScore <= total).Take(amount))
            .OrderByDescending(entry => entry.TotalScore).Take(amount),
    ];

    private List<SimpleLeaderboardsEntry> Describe(Request request, IReadOnlyList<SimpleLeaderboardsEntry> entries, int firstRank)
    {
        var keys = request.GetTexts("optionalProfileKeysJson");
        return [.. entries.Select((entry, index) =>
        {
            var profile = host.Get<ProfileService>().Find(entry.UserId, request.UserId, isInList: true);
            return entry with
            {
                DisplayName = profile?.DisplayName ?? entry.DisplayName,
                Rank = firstRank + index,
                GameProfile = keys.Count == 0 || profile == null ? null : ProfileService.Pick(profile, keys),
            };
        })];
    }
}
