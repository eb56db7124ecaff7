using Harborside.Simulator;

namespace Harborside.Game.Tests.Economy;

/// <summary>The save of a simulated player after some days. Tests can continue with copies of it.</summary>
public sealed class SimulatedSave : IDisposable
{
    private const int Days = 5;

    private static readonly DateTime Start = new(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc);

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("harborside-test-");

    public SimulatedSave()
    {
        using var log = new LogCapture();
        using var game = new SimulatedGame(Start, _folder.FullName);
        foreach (var day in new Simulation(game, (played, log) => new SensiblePlayer(played, log)).Run(Days))
            game.Save();
    }

    /// <summary>When the simulation has ended: on the morning after its last day.</summary>
    public static DateTime End => Start.AddDays(Days);

    public void CopyTo(string folder)
    {
        foreach (var file in _folder.GetFiles("*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(_folder.FullName, file.FullName));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            file.CopyTo(copy, overwrite: true);
        }
    }

    public void Dispose() => _folder.Delete(recursive: true);
}
