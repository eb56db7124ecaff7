using System.Globalization;
using Harborside.Simulator;

if (SimulatorOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine($"Usage: ./simulate {SimulatorOptions.Usage}");
    return 2;
}
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var faults = 0;
Log.Logged += entry =>
{
    if (entry.Type is not LogType.Log)
        Complain($"{entry.Type}: {entry.Text}");
};

using var throwaway = options;

// The last evening is yesterday's, so whoever opens the town in the game finds it a night later.
using var game = new SimulatedGame(DateTime.UtcNow.Date.AddDays(-options.Days).AddHours(8), options.Folder);
var simulation = new Simulation(game, options.CreatePlayer);
Console.WriteLine(DayTable.Header);
foreach (var day in simulation.Run(options.Days))
{
    Console.WriteLine(DayTable.Format(day));
    if (day.IsDeadEnd)
        Complain($"On day {day.Day} there was nothing that the player could do.");
}
Console.WriteLine($"\nThe first hour, by minute: {DayTable.FormatFirstHour(simulation.Diary.Entries, simulation.Start)}");
return faults > 0 ? 1 : 0;

void Complain(string fault)
{
    faults++;
    Console.WriteLine(fault);
}
