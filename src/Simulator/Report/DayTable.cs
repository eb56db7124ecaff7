namespace Harborside.Simulator;

/// <summary>Reports as the lines of a table.</summary>
internal static class DayTable
{
    public const string Header =
        " day level       cash     income  people  happy   jobs  built  land  free   wait  done  new";

    public static string Format(DayReport day) =>
        $"{day.Day,4} {day.Level,5} {day.Cash,10:n0} {day.Income,10:n0} {day.City.Population,7} {day.City.Happiness,6} {day.City.Jobs,6} "
        + $"{day.Buildings,6} {day.Land,5} {day.FreeLand,5:p0} {day.LongestWait.TotalHours,5:0.0}h {day.Actions.Count,5}  {string.Join(", ", day.News)}";
}
