using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Harborside.Server;

/// <summary>Calculates the events of any year. <c>content/events/calendar.json</c> defines them, and explains its format.</summary>
public static class EventCalendar
{
    // How long before its start the game receives an event: longer than any announcement, with some days to download the pack.
    private static readonly TimeSpan LeadTime = TimeSpan.FromDays(30);

    private static readonly Lane[] Lanes = [.. JsonNode.Parse(
        EventFiles.ReadText("calendar.json"), documentOptions: new() { CommentHandling = JsonCommentHandling.Skip })!["lanes"]!
        .AsArray().Select(lane => new Lane(lane!.AsObject()))];

    /// <summary>The events that run now or begin soon, in the order in which they start.</summary>
    public static JsonArray GetEvents(DateTime now) => [.. Lanes
        .SelectMany(lane => lane.GetEvents(now.AddDays(-14), now + LeadTime))
        .Where(found => found.End > now)
        .OrderBy(found => found.Start)
        .Select(found => found.Record)];

    /// <summary>A series of events that never overlap: one each week, or one each year.</summary>
    private sealed class Lane(JsonObject data)
    {
        private readonly int _number = (int)data["lane"]!;
        private readonly JsonObject _event = data["event"]!.AsObject();
        private readonly string[]? _yearlyDates = GetTexts("between", data);
        private readonly string[]? _pauseDates = GetTexts("notBetween", data);

        public IEnumerable<(DateTime Start, DateTime End, JsonObject Record)> GetEvents(DateTime from, DateTime to)
        {
            if (_yearlyDates != null)
            {
                for (var year = from.Year - 1; year <= to.Year; year++)
                {
                    if (GetDates(_yearlyDates, year) is var span && span.Start < to)
                        yield return Create(span.Start, span.End, _event.DeepClone().AsObject());
                }
                yield break;
            }
            var (weekday, variant) = ((string)data["from"]!).Split(' ') is [var day, var time]
                ? (Enum.Parse<DayOfWeek>(day), TimeSpan.Parse(time, CultureInfo.InvariantCulture))
                : throw new InvalidDataException("from");
            for (var start = from.Date.AddDays(((int)weekday - (int)from.DayOfWeek + 7) % 7) + variant; start < to; start = start.AddDays(7))
            {
                if (GetRecord(ISOWeek.GetWeekOfYear(start)) is not { } record || !HasData(record))
                    continue;
                var end = start.AddDays((double)(Take(record, "days") ?? data["days"])!);
                if (_pauseDates == null || !OverlapsPause(start, end))
                    yield return Create(start, end, record);
            }
        }

        private static string[]? GetTexts(string name, JsonObject data) => data[name]?.AsArray().Select(text => (string)text!).ToArray();

        private static (DateTime Start, DateTime End) GetDates(string[] days, int year)
        {
            var (start, end) = (Parse(days[0], year), Parse(days[1], year));
            return (start, end < start ? Parse(days[1], year + 1) : end);
        }

        private static DateTime Parse(string day, int year) => DateTime.ParseExact(
            $"{year}-{day}", "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);

        // Events whose file of properties doesn't exist yet are left out.
        private static bool HasData(JsonObject record) => record["data"] is not { } file || EventFiles.Exists($"{file}.properties");

        private static JsonNode? Take(JsonObject record, string name)
        {
            record.Remove(name, out var value);
            return value;
        }

        // Replaces fields of the record, but appends lists of properties.
        private static void Add(JsonObject record, JsonNode? more)
        {
            foreach (var (name, value) in more?.AsObject() ?? [])
            {
                if (name == "properties" && record[name] is JsonArray lines)
                {
                    foreach (var line in value!.AsArray())
                        lines.Add(line!.DeepClone());
                }
                else
                {
                    record[name] = value!.DeepClone();
                }
            }
        }

        // Returns null if the lane has no event in this week.
        private JsonObject? GetRecord(int week)
        {
            var variants = data["everyTwelveWeeks"];
            var variant = variants?[$"{(week % 12 == 0 ? 12 : week % 12)}"];
            if (variants != null && variant == null)
                return null;
            var record = _event.DeepClone().AsObject();
            Add(record, variant);
            Add(record, data["weeks"]?[$"{week}"]);
            return record;
        }

        private bool OverlapsPause(DateTime start, DateTime end) => Enumerable.Range(start.Year - 1, 3)
            .Select(year => GetDates(_pauseDates!, year))
            .Any(pause => start < pause.End && end > pause.Start);

        private (DateTime Start, DateTime End, JsonObject Record) Create(DateTime start, DateTime end, JsonObject record)
        {
            if (Take(record, "data") is { } file)
            {
                var lines = new JsonArray([.. EventFiles.ReadLines($"{file}.properties").Select(line => JsonValue.Create(line))]);
                foreach (var line in record["properties"]?.AsArray() ?? [])
                    lines.Add(line!.DeepClone());
                record["properties"] = lines;
            }
            record["id"] = long.Parse($"{start:yyyyMMdd}{_number}", CultureInfo.InvariantCulture);
            record["start_timestamp"] = new DateTimeOffset(start, TimeSpan.Zero).ToUnixTimeSeconds();
            record["end_timestamp"] = new DateTimeOffset(end, TimeSpan.Zero).ToUnixTimeSeconds();
            return (start, end, record);
        }
    }
}
