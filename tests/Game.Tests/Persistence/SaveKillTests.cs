using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

/// <summary>Starts a process that saves again and again and kills it at random moments: nothing that it had finished may be lost.</summary>
public sealed class SaveKillTests
{
    private const string FolderVariable = "HARBORSIDE_SAVE_UNTIL_KILLED";

    [Fact]
    public void Twenty_kills_lose_no_finished_save() => Parallel.For(0, 4, seed => Kill(times: 5, seed));

    [Fact(Explicit = true)]
    public void Two_hundred_kills_lose_no_finished_save() => Parallel.For(0, 4, seed => Kill(times: 50, seed));

    // Runs before any test. In a process that was started to be killed, it saves until then, and no test runs.
    [ModuleInitializer]
    internal static void SaveUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            return;
        var time = new ManualTime();
        var storage = new Storage(folder, time);
        while (true)
        {
            var number = GetNumber(storage) + 1;
            storage.Root["number"] = number;
            storage.Root["content"] = new List<object?>(Enumerable.Repeat<object?>(number, 50_000));
            if (!storage.Save())
                Environment.Exit(1);
            Console.WriteLine(number);
            time.Advance(TimeSpan.FromHours(7));
        }
    }

    private static void Kill(int times, int seed)
    {
        var random = new Random(seed);
        var folder = Directory.CreateTempSubdirectory();
        var start = new ProcessStartInfo(Environment.ProcessPath!)
        {
            RedirectStandardOutput = true,
            Environment = { [FolderVariable] = folder.FullName },
        };
        for (var kill = 0; kill < times; kill++)
        {
            using var process = Process.Start(start)!;
            var finished = process.StandardOutput.ReadLine();
            Thread.Sleep(random.Next(30));
            process.Kill();
            while (process.StandardOutput.ReadLine() is { } line)
                finished = line;

            var storage = new Storage(folder.FullName);
            Assert.InRange(GetNumber(storage), long.Parse(finished!, CultureInfo.InvariantCulture), long.MaxValue);
            Assert.All(Assert.IsType<List<object?>>(storage.Root["content"]), number => Assert.Equal(GetNumber(storage), number));
        }
        Assert.DoesNotContain(folder.GetFiles(), file => file.Name.StartsWith("damaged", StringComparison.Ordinal));
        folder.Delete(recursive: true);
    }

    private static long GetNumber(Storage storage) => storage.Root.GetValueOrDefault("number") is long number ? number : 0;
}
