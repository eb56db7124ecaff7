namespace Harborside.Simulator;

/// <summary>Formats reports as lines of text.</summary>
internal static class DayTable
{
    public const string Header =
        """
        quests: completed ones of the three daily quests. free: part of the first island's dry land. wait: the longest construction.
        won: buildings that aren't constructed yet.
        done: built, upgraded, bought or reached; new: for the first time, with the headlines.

         day level      income        cash people  happy   jobs built islands land  free  wait  won quests  done  new
        """;

    public static string Format(DayReport day) =>
        $"{day.Day,4} {day.Level,5} {day.Income,11:n0} {day.Cash,11:n0} {day.City.Population,6} {day.City.Happiness,6} {day.City.Jobs,6} "
        + $"{day.Buildings,5} {day.Islands,7} {day.Land,4} {day.FreeLand,5:p0} {FormatWait(day.LongestWait),5} "
        + $"{day.Won,4} {day.Quests,6} {day.Actions.Count,5} {day.News,4}  "
        + string.Join(", ", day.Headlines);

    /// <summary>Lists what was new in the first hour, with the minute.</summary>
    public static string FormatFirstHour(IReadOnlyList<ActionLog.Entry> actions, DateTime start) => string.Join(
        ", ",
        actions.Where(action => action.IsHeadline && action.Time <= start.AddHours(1))
            .Select(action => $"{(action.Time - start).TotalMinutes:0} {action.What}"));

    /// <summary>Lists how long each of the first levels took, and what could be bought in that time.</summary>
    public static string FormatShop(ShopReport shop) => string.Join(
        ", ",
        shop.Levels.Where(level => level.Key <= 10).Select(level =>
            $"{level.Key}: {level.Value.Played.TotalMinutes:0} min, {level.Value.Affordable.Count} to buy, "
            + $"{level.Value.SoldOut / level.Value.Played:p0} sold out"));

    /// <summary>Counts equal texts, the most frequent first.</summary>
    public static string Count(IEnumerable<string> things) => string.Join(
        ", ", things.CountBy(thing => thing).OrderByDescending(thing => thing.Value).Select(thing => $"{thing.Value} {thing.Key}"));

    private static string FormatWait(TimeSpan wait) => wait.TotalMinutes < 100 ? $"{wait.TotalMinutes:0}min" : $"{wait.TotalHours:0}h";
}
