/*
 * Runs as the child process that PlayerBenchmarks starts with the folder of a saved game. Play
 * goes through the steps, and each wait ends up in PlayWhile, which runs frames for as long as a
 * condition holds. PrintMemory writes a line for each moment to the standard output, where the
 * parent reads the name of the moment and the first number. The prefix, the names of the moments
 * and the form of the line must therefore fit the code in PlayerBenchmarks.
 */
using System.Diagnostics;
using Harborside.Engine;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>
/// Plays the whole game in real time: the title screen, a town, then three rounds over all islands. Prints how much memory that takes.
/// </summary>
internal sealed class PlayerSession : IDisposable
{
    /// <summary>The argument with which the program runs this session instead of the benchmarks.</summary>
    public const string Argument = "--session";

    /// <summary>The beginning of all lines with a measurement.</summary>
    public const string LinePrefix = "  ";

    /// <summary>
    /// PlayerBenchmarks looks up the moments of round 1 and round 3 by name, so its lookup would
    /// fail with fewer rounds.
    /// </summary>
    private const int Rounds = 3;
    private const double SecondsAtPlace = 2;

    private readonly Application _application;

    private PlayerSession(string folder)
    {
        _application = new Application { DataFolder = folder };
        _application.OpenWindow(new WindowOptions("Benchmark", IsOffscreen: true));
        ServerAddresses.Current.UseEmbeddedServer();
        GameScenes.Start(_application);
    }

    public static void Play(string folder)
    {
        using var session = new PlayerSession(folder);
        // While no scene is active, the name is null and differs from Welcome, so this waits
        // through the start as well.
        session.PlayWhile(() => Loader.IsLoading || session._application.Scenes.Active?.Name != SceneNames.Welcome);
        session.PlayWhile(() => session._application.Scenes.Find<ShaderWarmup>() != null);
        session.PlayFor(SecondsAtPlace);
        session.PrintMemory("title");

        session._application.Scenes.Find<WelcomeView>()!.Play.Click();
        session.PlayWhile(() => session._application.Scenes.Find<IslandsManagerView>() == null);
        var islands = session._application.Scenes.Find<IslandsManagerView>()!;
        session.PlayFor(SecondsAtPlace);
        session.Travel(islands, IslandId.IslandA);
        session.PrintMemory("town");
        for (var round = 1; round <= Rounds; round++)
        {
            session.Travel(islands, null);
            foreach (var island in islands.IslandsManager.Islands)
                session.Travel(islands, island.IslandId);
            session.PrintMemory($"round {round}");
            // Garbage that .NET hasn't collected yet varies. Only what remains without it is really in use.
            session._application.TrimMemory();
            session.PrintMemory($"held after round {round}");
        }
    }

    public void Dispose() => _application.Dispose();

    /// <summary>
    /// Null closes the current island, which leads to the map. The stay of two seconds begins only
    /// after loading has ended, so slow loading doesn't shorten it.
    /// </summary>
    private void Travel(IslandsManagerView islands, IslandId? island)
    {
        if (island == null)
            islands.IslandsManager.CloseCurrentIsland();
        else
            islands.IslandsManager.OpenIsland(island.Value);
        PlayWhile(() => islands.IsLoading);
        PlayFor(SecondsAtPlace);
    }

    private void PrintMemory(string moment)
    {
        const double Megabyte = 1 << 20;
        using var process = Process.GetCurrentProcess();
        // The size of the heap dates from the last garbage collection, not from this moment.
        var (whole, heap) = (process.WorkingSet64 / Megabyte, GC.GetGCMemoryInfo().TotalCommittedBytes / Megabyte);
        var (textures, files) = (_application.Window!.GraphicsDevice.TextureBytes / Megabyte, ProcessFiles.ReadMappedBytes() / Megabyte);
        // The parent cuts off the prefix, splits the line at a colon with a space and reads the
        // first word after it: "round 3: 512 MB; textures 90" is stored as 512 under "round 3". A
        // moment must not contain a colon with a space, and the whole size must stay the first
        // number.
        Console.WriteLine(
            $"{LinePrefix}{moment}: {whole:0} MB; textures {textures:0}, managed heap {heap:0}, programs and libraries {files:0}, "
            + $"all else {whole - textures - heap - files:0}");
    }

    private void PlayFor(double seconds)
    {
        var start = Stopwatch.GetTimestamp();
        PlayWhile(() => Stopwatch.GetElapsedTime(start).TotalSeconds < seconds);
    }

    /// <summary>
    /// Checks the condition before each frame, so it may run no frame at all, and returns only once
    /// the condition is false. After each frame it closes at most one popup, the top one, so three
    /// popups on top of each other take three frames.
    /// </summary>
    private void PlayWhile(Func<bool> condition)
    {
        while (condition())
        {
            _application.RunFrame();
            _application.Window!.Present(_application.TargetFrameRate);
            if (_application.Scenes.Find<PopupManagerView>() is { IsShowingPopup: true } popups)
                popups.TopPopup!.ClosePopup(instant: true);
        }
    }
}
