namespace Harborside.Server;

/// <summary>Ranks those who play the same event.</summary>
public sealed class EventLeaderboardService(GameHost host) : IService
{
    private const int MaxEntries = 100, Around = 40;

    private readonly EventScoresTable _scores = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("eventleaderboards/v1/postscore", Post),
        Route.ForPlayer("eventleaderboards/v1/getAround40", GetAround),
        Route.ForPlayer("eventleaderboards/v1/getTopX", request => new GetEventLeaderboardEntriesResponse
        {
            Entries = Rank(GetEvent(request), _scores.FindUpTo(GetEvent(request), int.MaxValue, (int)request.GetNumber("amount", 0, MaxEntries))),
        }),
    ];

    public void Forget(string userId) => _scores.Delete(userId);

    private static long GetEvent(Request request) => request.GetNumber("eventId", least: long.MinValue, most: long.MaxValue);

    private object Post(Request request)
    {
        var entry = new EventLeaderboardsEntry
        {
            UserId = request.UserId,
            XPLevel = (int)request.GetNumber("xpLevel", most: 1000),
            EventScore = (int)request.GetNumber("score"),
        };
        host.Get<AdministrationService>().Rank(request.UserId, () => _scores.Set(GetEvent(request), entry, request.Now));
        return new PostEventLeaderboardScoreResponse { UpdatedEntry = Rank(GetEvent(request), [entry])[0] };
    }

    private object GetAround(Request request)
    {
        var (played, score) = (GetEvent(request), (int)request.GetNumber("score"));
        var above = _scores.FindAbove(played, score, Around / 2);
        above.Reverse();
        return new GetEventLeaderboardEntriesAroundResponse
        {
            Entries = Rank(played, [.. above, .. _scores.FindUpTo(played, score, Around - above.Count)]),
            ResultMode = ELeaderboardAroundMode.FortyMaxAround,
        };
    }

    private List<EventLeaderboardsEntry> Rank(long played, List<EventLeaderboardsEntry> entries)
    {
        var first = entries.Count == 0 ? 0 : _scores.CountAbove(played, entries[0].EventScore);
        return [.. entries.Select((entry, index) => entry with
        {
            DisplayName = host.Get<AccountService>().GetDisplayName(entry.UserId), TotalScore = entry.EventScore, Rank = first + index,
        })];
    }
}
