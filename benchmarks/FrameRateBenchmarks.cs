using System.Diagnostics;
using System.Numerics;
using Harborside.Engine;
using Harborside.Game.CityLife;

namespace Harborside.Benchmarks;

/// <summary>
/// Whole frames of a full town in the rain, until the card has finished them, while the player drags the island along. What counts is the round that
/// other programs disturbed least. HARBORSIDE_PICTURES names a folder for pictures of what is timed.
/// </summary>
public static class FrameRateBenchmarks
{
    private const int Rounds = 8;
    private const int FramesInRound = 90;

    // Has most to draw.
    private const string Weather = "rainbowRain";

    // In units of the world, to each side.
    private static readonly Vector2 Way = new(700, 350);

    private static readonly string? Folder = Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES");

    /// <summary>Milliseconds of a frame at the zoom with which an island opens.</summary>
    public static double DragNear() => Drag(IslandCameraOperatorView.CenterZoom, Time);

    /// <summary>The same from as far away as possible.</summary>
    public static double DragFar() => Drag(IslandCameraOperatorView.MinZoom, Time);

    /// <summary>Bytes that such a frame allocates.</summary>
    public static double Allocate() => Drag(IslandCameraOperatorView.CenterZoom, AllocateInFrame);

    private static double Drag(float zoom, Func<GrownCity, double> playFrame)
    {
        using var city = FullTown.Create();
        var screen = GameScreen.Show(city);
        while (screen.Islands.IsLoading || screen.Islands.CurrentIslandView!.CameraOperatorView.IsAnimating)
            Time(city);
        var camera = screen.Islands.CurrentIslandView.CameraOperatorView;
        camera.Zoom = zoom;
        WeatherStateView.Create(screen.Islands.CurrentIslandView.WeatherManagerView.Object, Weather, camera.CameraToOperate).Strength = 1;
        var middle = camera.CenterPosition;
        var medians = new List<double>();
        for (var round = 0; round < Rounds; round++)
        {
            var figures = new List<double>();
            for (var frame = 0; frame < FramesInRound; frame++)
            {
                var (sin, cos) = MathF.SinCos(frame * MathF.Tau / FramesInRound);
                camera.CameraPosition = middle + (new Vector2(sin, cos) * Way);
                figures.Add(playFrame(city));
            }
            medians.Add(figures.Order().ElementAt(FramesInRound / 2));
            if (Folder != null)
                File.WriteAllBytes(Path.Combine(Folder, $"dragged-{zoom:0}-{round}.png"), city.Application.ReadScreen().ToPng());
        }
        return medians.Min();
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

    private static void PlayFrame(GrownCity city)
    {
        city.Pass(TimeSpan.FromSeconds(1 / 60.0));
        city.Application.Window!.Card.GL.Finish();
    }
}
