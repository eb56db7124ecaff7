using System.Diagnostics;
using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>
/// Measures whole frames of a full town, until the GPU has finished them, while the player drags the island. Of several rounds, the one that
/// other programs disturbed least counts. If HARBORSIDE_PICTURES names a folder, pictures of the measured frames are saved there.
/// </summary>
public static class FrameRateBenchmarks
{
    private const int Rounds = 8;
    private const int FramesInRound = 90;
    private const int FramesToSettle = 300;
    private const int QuietFrames = 300;

    // The weather that takes longest to draw.
    private const string Weather = "sandyBreeze";

    private const string UsualWeather = "sun";

    // How far the island is dragged to each side, in world units.
    private static readonly Vector2 DragDistance = new(700, 350);

    private static readonly string? Folder = Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES");

    /// <summary>Milliseconds of a frame at the zoom with which an island opens.</summary>
    public static double DragNear() => Drag(IslandCameraOperatorView.CenterZoom, Time);

    /// <summary>Milliseconds of a frame from as far away as possible.</summary>
    public static double DragFar() => Drag(IslandCameraOperatorView.MinZoom, Time);

    /// <summary>Bytes allocated in a frame at the zoom with which an island opens.</summary>
    public static double Allocate() => Drag(IslandCameraOperatorView.CenterZoom, AllocateInFrame);

    /// <summary>
    /// How many cores are busy while the player does nothing and the sun shines, as it usually does. The game then runs at its own, lower
    /// frame rate. Also prints the busy threads: a software renderer draws the pixels on threads of its own.
    /// </summary>
    public static double Rest()
    {
        using var city = FullTown.Create();
        var screen = GameScreen.Show(city);
        Settle(city, screen);
        ShowOnly(UsualWeather, screen.Islands.CurrentIslandView!);
        var before = ProcessFiles.ReadThreadTimes();
        using var process = Process.GetCurrentProcess();
        var start = process.TotalProcessorTime;
        var pace = city.Application.TargetFrameRate;
        for (var frame = 0; frame < QuietFrames; frame++)
        {
            PlayFrame(city, pace);
            city.Application.Window!.Present(pace);
        }
        process.Refresh();
        if (Folder != null)
            File.WriteAllBytes(Path.Combine(Folder, "quiet.png"), city.Application.ReadScreen().ToPng());
        var milliseconds = (process.TotalProcessorTime - start).TotalMilliseconds / QuietFrames;
        var threads = ProcessFiles.ReadThreadTimes()
            .Select(thread => (Name: thread.Key, Time: (thread.Value - before.GetValueOrDefault(thread.Key)).TotalMilliseconds / QuietFrames))
            .Where(thread => thread.Time >= 0.1).OrderByDescending(thread => thread.Time).Select(thread => $"{thread.Name} {thread.Time:0.0}");
        Console.WriteLine($"  a quiet frame, {pace} a second: {milliseconds:0.0} ms of processor time; {string.Join(", ", threads)}");
        return milliseconds * pace / 1000;
    }

    private static double Drag(float zoom, Func<GrownCity, double> playFrame)
    {
        using var city = FullTown.Create();
        var screen = GameScreen.Show(city);
        Settle(city, screen);
        var camera = screen.Islands.CurrentIslandView!.CameraOperatorView;
        camera.Zoom = zoom;
        ShowOnly(Weather, screen.Islands.CurrentIslandView);
        var middle = camera.CenterPosition;
        var medians = new List<double>();
        for (var round = 0; round < Rounds; round++)
        {
            var values = new List<double>();
            for (var frame = 0; frame < FramesInRound; frame++)
            {
                var (sin, cos) = MathF.SinCos(frame * MathF.Tau / FramesInRound);
                camera.CameraPosition = middle + (new Vector2(sin, cos) * DragDistance);
                values.Add(playFrame(city));
            }
            medians.Add(values.Order().ElementAt(FramesInRound / 2));
            if (Folder != null)
                File.WriteAllBytes(Path.Combine(Folder, $"dragged-{zoom:0}-{round}.png"), city.Application.ReadScreen().ToPng());
        }
        return medians.Min();
    }

    // The weather of an island is random.
    private static void ShowOnly(string weather, BaseIslandView island)
    {
        var sky = island.WeatherManagerView;
        sky.IsEnabled = false;
        foreach (var state in sky.Object.Children.ToList())
            state.Destroy();
        _ = new WeatherStateView(sky.Object, weather, island.CameraOperatorView.CameraToOperate) { Strength = 1 };
    }

    private static void Settle(GrownCity city, GameScreen screen)
    {
        while (screen.Islands.IsLoading || screen.Islands.CurrentIslandView!.CameraOperatorView.IsAnimating)
            PlayFrame(city);
        for (var frame = 0; frame < FramesToSettle; frame++)
            PlayFrame(city);
    }

    private static double Time(GrownCity city)
    {
        var start = Stopwatch.GetTimestamp();
        PlayFrame(city);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static double AllocateInFrame(GrownCity city)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        PlayFrame(city);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static void PlayFrame(GrownCity city, int pace = 60)
    {
        city.ClosePopupsAndTutorials();
        city.Advance(TimeSpan.FromSeconds(1.0 / pace));
        city.Application.Window!.GraphicsDevice.GL.Finish();
    }
}
