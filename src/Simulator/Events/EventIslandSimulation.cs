using System.Text.Json.Nodes;
using Harborside.Game.EventIsland;
using Harborside.Game.LiveOps;
using Harborside.Game.Tutorial;
using Harborside.Server;

namespace Harborside.Simulator;

/// <summary>Simulates the five days of an event island, for a player who does nothing else.</summary>
public sealed class EventIslandSimulation(SimulatedGame game, IReadOnlyList<double> hoursOfVisits)
{
    public const int Days = 5;

    // A day on which the calendar has an event island.
    private static readonly DateTime AnyVisit = new(2027, 1, 22);

    private static readonly TimeSpan Step = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan Visit = TimeSpan.FromMinutes(10);

    public ActionLog Log { get; } = new();

    /// <summary>Starts the event of the calendar now.</summary>
    public static void Announce(GameSession session)
    {
        var record = EventCalendar.GetEvents(AnyVisit).OfType<JsonObject>().First(record => (string)record["event_type"]! == "EventIslandV1Event");
        var now = (long)(AntiCheatDateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        record["minimum_days_played"] = 0;
        record["start_timestamp"] = now;
        record["end_timestamp"] = now + (Days * 86400);
        session.LiveOps.LiveOpsEventsWebManager.ParseWebRequest(new JsonObject { ["sales"] = new JsonArray(record.DeepClone()) }.ToJsonString());
    }

    /// <summary>Simulates visit after visit, and returns a report of each.</summary>
    public IEnumerable<VisitReport> Run()
    {
        var start = game.Now;
        var tutorials = game.Session.TutorialManager;
        tutorials.QuitTutorial();
        while (tutorials.ActiveTutorial is { } tutorial)
            tutorial.TextDismissed();
        Announce(game.Session);
        var player = new EventIslandPlayer(game, Log);
        for (var day = 0; day < Days; day++)
        {
            foreach (var hour in hoursOfVisits)
            {
                if (start.Date.AddDays(day).AddHours(hour) - game.Now is var pause && pause > TimeSpan.Zero)
                    game.Quit(pause);
                var known = Log.Entries.Count;
                for (var end = game.Now + Visit; game.Now < end;)
                {
                    game.Advance(Step);
                    player.Act();
                }
                if (game.Session.EventIslandEventManager.CurrentEvent is { EventIsland: { } island } current)
                    yield return new VisitReport(day + 1, hour, current.EventCash, island.IslandState.Stats, [.. Log.Entries.Skip(known)]);
            }
        }
    }
}

/// <param name="Day">The number of the day, beginning with 1.</param>
public sealed record VisitReport(int Day, double Hour, long Shells, Game.World.IslandStats Town, IReadOnlyList<ActionLog.Entry> Actions)
{
    public const string Header = " day  hour shells people  happy jobs     done";

    public override string ToString() =>
        $"{Day,4} {Hour,5:0.0} {Shells,6} {Town.Population,6} {Town.Happiness,6} {Town.Employees,3}/{Town.Jobs,-3}  "
        + string.Join(", ", Actions.CountBy(action => action.What.Trim()).Select(Describe));

    private static string Describe(KeyValuePair<string, int> action) => action.Value > 1 ? $"{action.Value} × {action.Key}" : action.Key;
}
