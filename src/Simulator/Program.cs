using System.Globalization;
using Harborside.Simulator;

if (SimulatorOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine($"Usage: ./simulate {SimulatorOptions.Usage}");
    return 2;
}
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var errors = 0;
Log.Logged += entry =>
{
    if (entry.Type is LogType.Log)
        return;
    errors++;
    Console.WriteLine($"{entry.Type}: {entry.Text}");
};

// The last evening is yesterday's, so whoever opens the town in the game finds it a night later.
using var game = new SimulatedGame(DateTime.UtcNow.Date.AddDays(-options.Days).AddHours(8), options.Folder);
var simulation = new Simulation(game, (played, diary) => new SensiblePlayer(played, diary));
Console.WriteLine(DayTable.Header);
foreach (var day in simulation.Run(options.Days))
    Console.WriteLine(DayTable.Format(day));
return errors > 0 ? 1 : 0;
