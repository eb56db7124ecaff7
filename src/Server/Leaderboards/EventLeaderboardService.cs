namespace Harborside.Server;

/// <summary>A leaderboard for each event, with all players who have a score in it.</summary>
public sealed class EventLeaderboardService(GameHost host) : IService
{
    private const int MaxEntries = 100, Around = 40;

    // More than there can be in the time for which scores are kept.
    private const int MaxEvents = 200;

    private readonly EventScoresTable _scores = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("eventleaderboards/v1/postscore", Post),
        Route.ForPlayer("eventleaderboards/v1/getAround40", GetAround),
        Route.ForPlayer("eventleaderboards/v1/getTopX", request => new GetEventLeaderboardEntriesResponse
        {
            Entries = Rank(_scores.FindUpTo(GetEvent(request), int.MaxValue, (int)request.GetNumber("amount", 0, MaxEntries)), firstRank: 0),
        }),
    ];

    /// <summary>Deletes a player's scores in all events.</summary>
    public void DeleteScores(string userId) => _scores.Delete(userId);

    private static long GetEvent(Request request) => request.GetNumber("eventId", min: long.MinValue, max: long.MaxValue);

    private object Post(Request request)
    {
        var entry = new EventLeaderboardsEntry
        {
            UserId = request.UserId,
            XPLevel = (int)request.GetNumber("xpLevel", max: 1000),
            EventScore = (int)request.GetNumber("score"),
        };
        if (_scores.CountEvents(request.UserId) >= MaxEvents)
            throw new RequestRefusedException(TavrinAPIResponseCode.EventLeaderboardsError, "This player has scores in too many events");
        if (!host.Get<AccountService>().GetAccount(request.UserId).IsUnranked)
            _scores.Set(GetEvent(request), entry, request.Now);
        return new PostEventLeaderboardScoreResponse { UpdatedEntry = Rank([entry], _scores.CountAbove(GetEvent(request), entry.EventScore))[0] };
    }

    private object GetAround(Request request)
    {
        var (eventId, score) = (GetEvent(request), (int)request.GetNumber("score"));
        var above = _scores.FindAbove(eventId, score, Around / 2);
        above.Reverse();
        return new GetEventLeaderboardEntriesAroundResponse
        {
            Entries = Rank([.. above, .. _scores.FindUpTo(eventId, score, Around - above.Count)], _scores.CountAbove(eventId, score) - above.Count),
            ResultMode = EEventLeaderboardAroundMode.FortyMaxAround,
        };
    }

    private List<EventLeaderboardsEntry> Rank(List<EventLeaderboardsEntry> entries, int firstRank) =>
    [
        .. entries.Select((entry, index) => entry with
        {
            DisplayName = host.Get<AccountService>().GetDisplayName(entry.UserId),
            TotalScore = entry.EventScore,
            Rank = firstRank + index,
        }),
    ];
}
