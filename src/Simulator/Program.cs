using System.Globalization;
using Harborside.Game;
using Harborside.Simulator;

if (SimulatorOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine($"Usage: ./simulate {SimulatorOptions.Usage}");
    return 2;
}
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
Features.Register();
var faults = 0;
Log.Logged += entry =>
{
    // The packs of an event that is over are deleted, which causes a warning but isn't an error.
    if (entry.Type is not LogType.Log && (options.Habit == null || entry.Type is not LogType.Warning))
        ReportFault($"{entry.Type}: {entry.Text}");
};

using var cleanup = options;

if (options.BuildsNeighbours)
{
    const string Folder = "content/neighbours";
    foreach (var (number, plan) in NeighbourPlan.ReadAll(Path.Combine(Folder, "plans.txt")).Index())
        File.WriteAllText(Path.Combine(Folder, $"{plan.Name}.town"), NeighbourTownBuilder.Build(plan, seed: number + 1));
    return faults > 0 ? 1 : 0;
}

if (options.PlaysEvent)
{
    PlayEvent("Three visits a day", 8, 13, 20);
    PlayEvent("Five visits a day", 8, 11, 14, 17.5, 21);
    return faults > 0 ? 1 : 0;
}

if (options.Habit is { } habit)
{
    using var habitual = new SimulatedGame(HabitSimulation.Start, options.Folder, hasServer: true);
    Console.WriteLine(new HabitSimulation(habitual, habit).Run(options.Days));
    return faults > 0 ? 1 : 0;
}

// The last simulated evening is that of yesterday. When the town is opened in the game, a night has passed.
using var game = new SimulatedGame(DateTime.UtcNow.Date.AddDays(-options.Days).AddHours(8), options.Folder);
var simulation = new Simulation(game, options.CreatePlayer);
var (luck, weeks) = (new ChestAndWheelReport(game, simulation.Log), new List<string>());
List<string> incomes = [], films = [];
Console.WriteLine(DayTable.Header);
foreach (var day in simulation.Run(options.Days))
{
    Console.WriteLine(DayTable.Format(day));
    if (day.Day % 7 == 0)
    {
        weeks.Add(luck.Describe());
        films.Add(simulation.Films?.Describe() ?? "none");
        incomes.Add($"{simulation.Income.EndWeek()}");
    }
    if (day.IsDeadEnd)
        ReportFault($"On day {day.Day} there was nothing that the player could do.");
}
Console.WriteLine($"\nQuests of a day that were left undone: {DayTable.Count(simulation.UndoneQuests)}");
Console.WriteLine($"\nLuck, by week:\n{string.Join('\n', weeks)}");
Console.WriteLine($"\nFilms, by week:\n{string.Join('\n', films)}");
Console.WriteLine($"\nWon in chests: {luck.DescribeBuildings()}");
Console.WriteLine($"\nWon and never built: {DayTable.Count(simulation.WonAndWaiting)}");
Console.WriteLine($"\nIncome, by week:\n{string.Join('\n', incomes)}");
Console.WriteLine($"\nThe town's day, by level: {simulation.Income.DescribeLevels()}");
Console.WriteLine($"\nThe first hour, by minute: {DayTable.FormatFirstHour(simulation.Log.Entries, simulation.Start)}");
Console.WriteLine($"\nMinute by minute: {simulation.FirstHour!.Describe()}");
Console.WriteLine($"\nThe shop, by level: {DayTable.FormatShop(simulation.Shop)}");
return faults > 0 ? 1 : 0;

void PlayEvent(string who, params double[] hoursOfVisits)
{
    var folder = Directory.CreateTempSubdirectory("harborside-simulate-");
    using (var passing = new SimulatedGame(DateTime.UtcNow.Date.AddHours(hoursOfVisits[0]), folder.FullName))
    {
        Console.WriteLine($"\n{who}, ten minutes each:\n{VisitReport.Header}");
        foreach (var visit in new EventIslandSimulation(passing, hoursOfVisits).Run())
            Console.WriteLine(visit);
    }
    folder.Delete(recursive: true);
}

void ReportFault(string fault)
{
    faults++;
    Console.WriteLine(fault);
}
