using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text.Json.Nodes;
using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.Persistence;
using Harborside.Server;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>
/// Checks the events that the server creates from <c>content/events</c>. The game itself ignores unknown keys, because a server may be newer.
/// </summary>
public sealed class EventDataTests : IDisposable
{
    private static readonly DateTime Start = new(2027, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    private readonly TestTime _time = new(Start);
    private readonly LiveOpsEventDependencies _dependencies = new(new Model().StartGame());

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Events_of_a_year_have_no_faults()
    {
        var events = Enumerable.Range(0, 53).SelectMany(week => GetEvents(Start.AddDays(7 * week))).DistinctBy(record => (long)record["id"]!).ToList();
        Assert.InRange(events.Count, 100, 200);
        var faults = FindFaults(events);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The 28th of November 2030 and the second of January 2031 are Thursdays, on which a sale would begin in other weeks.</summary>
    [Fact]
    public void There_are_no_sales_around_the_turn_of_the_year() => Assert.Equal(
        [203011212, 203101092, 203101162],
        new[] { new DateTime(2030, 11, 20), new DateTime(2030, 12, 20) }
            .SelectMany(EventCalendar.GetEvents).Select(record => (long)record!["id"]!).Where(id => id % 10 == 2));

    [Fact]
    public void Event_island_lasts_longer_than_the_sales_of_its_lane()
    {
        var record = GetEvents(new DateTime(2027, 1, 20)).Single(record => (string)record["event_type"]! == "EventIslandV1Event");
        Assert.Equal(5 * 86400, (long)record["end_timestamp"]! - (long)record["start_timestamp"]!);
    }

    [Fact]
    public void Unknown_keys_and_currencies_of_an_event_are_faults()
    {
        var record = GetEvents(Start).First(record => (string)record["event_type"]! == "WeeklyChallengesEvent");
        record["anouncement_key"] = "laps";
        foreach (var line in new[] { "challengesEvent.taget = 90", "lapsCollect.skipPrice = Glod,5" })
            record["properties"]!.AsArray().Add(line);
        Assert.Equal(
            ["anouncement_key: is read by no class", "lapsCollect.skipPrice: names no currency: Glod", "challengesEvent.taget: is read by no class"],
            FindFaults([record]).Select(fault => fault[(fault.IndexOf(' ') + 1)..]));
    }

    private static IEnumerable<JsonObject> GetEvents(DateTime day) => EventCalendar.GetEvents(day).Select(record => record!.DeepClone().AsObject());

    /// <summary>Each fault begins with the type of the event and the number of its line.</summary>
    private IReadOnlyList<string> FindFaults(IReadOnlyList<JsonObject> records)
    {
        // An event of a single week may inherit members that only the usual event of that week reads.
        HashSet<string> readMembers = [];
        List<string> faults = [.. records.SelectMany(record => FindFaults(record, readMembers))];
        var unread = records.SelectMany(record => record.Select(member => member.Key)).Except(readMembers);
        return [.. unread.Select(key => $"calendar.json {key}: is read by no class"), .. faults.Distinct()];
    }

    private IReadOnlyList<string> FindFaults(JsonObject record, HashSet<string> readMembers)
    {
        var type = (string)record["event_type"]!;
        record["minimum_days_played"] = 0;
        Assert.True(MiniJsonDictionary.TryParseJson(record.ToJsonString(), out var parsed));
        Assert.True(MiniJsonDictionary.TryCastObject(new ObservedMembers(parsed.Dictionary, readMembers), out var json));
        if (!LiveOpsEventFactory.TryParseFromJson(json, _dependencies, out _, out _, out var liveOpsEvent))
            return [$"{type} can't be read: {record.ToJsonString()}"];
        var hasLines = json.TryGetList("properties", out IReadOnlyList<string>? lines);
        liveOpsEvent.Release();
        return hasLines ? FindFaults(liveOpsEvent, [$"#file {type}", .. TakeLast(lines!)]) : [];
    }

    private static IReadOnlyList<string> FindFaults(LiveOpsEvent liveOpsEvent, IReadOnlyList<string> lines)
    {
        var parse = liveOpsEvent.GetType().GetMethod("ParseProperties", BindingFlags.Instance | BindingFlags.NonPublic)!;
        return GameDataValidator.FindFaults(
            lines, root => parse.Invoke(liveOpsEvent, BindingFlags.DoNotWrapExceptions, null, [root], null), GameDataValidator.AllClasses);
    }

    // The calendar may set a value again that is in the file of the event.
    private static IEnumerable<string> TakeLast(IEnumerable<string> lines) => lines.GroupBy(line => line.Split('=')[0].Trim()).Select(same => same.Last());

    /// <summary>The members of a JSON object. Adds the keys of those that are read to a set.</summary>
    private sealed class ObservedMembers(IReadOnlyDictionary<string, object?> members, HashSet<string> readKeys) : IReadOnlyDictionary<string, object?>
    {
        public IEnumerable<string> Keys => members.Keys;

        public IEnumerable<object?> Values => members.Values;

        public int Count => members.Count;

        public object? this[string key] => TryGetValue(key, out var value) ? value : throw new KeyNotFoundException(key);

        public bool ContainsKey(string key) => members.ContainsKey(key);

        public bool TryGetValue(string key, [MaybeNullWhen(false)] out object? value)
        {
            readKeys.Add(key);
            return members.TryGetValue(key, out value);
        }

        public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => members.GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
