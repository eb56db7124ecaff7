using System.Diagnostics;
using Harborside.Engine;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>Measures a grown island while the player looks at all of it.</summary>
public static class IslandBenchmarks
{
    private const int WarmUpFrames = 1200;
    private const int Frames = 400;

    /// <summary>Milliseconds of processor time, outside of OpenGL, for a frame.</summary>
    public static double ShowIsland()
    {
        using var city = Open();
        var device = city.Application.Window!.GraphicsDevice;
        return Measure(() =>
        {
            var (start, busy) = (Stopwatch.GetTimestamp(), device.TimeInOpenGL);
            PlayFrame(city);
            return (Stopwatch.GetElapsedTime(start) - (device.TimeInOpenGL - busy)).TotalMilliseconds;
        });
    }

    /// <summary>Bytes allocated in a frame in which no timer ends.</summary>
    public static double AllocateInIsland()
    {
        using var city = Open();
        return Measure(() =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            PlayFrame(city);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });
    }

    private static GrownCity Open()
    {
        var city = new GrownCity();
        city.Application.OpenWindow(new WindowOptions("Benchmark", IsOffscreen: true));
        var world = city.Application.Scenes.Persistent.Add(new SceneObject("World"));
        world.Add(new MultiTouchInputModule());
        var screen = ScreenCanvas.Create(city.Application.Scenes.Persistent, sortingOrder: 10);
        var view = new IslandView(world, city.Island, new IslandViewDependencies(
            city.Game.Timing, new InputFilters(), new GridTileViewDependencies(city.Game), world.Add(new InputDisableRequestHandler()),
            world.Add(new IslandInputLayerMask()), world.Add(new HUDRegionUpdater()),
            new PopupManagerView(screen), new CinematicHUD(screen)));
        view.CameraOperatorView.Zoom = 1000;
        return city;
    }

    private static void PlayFrame(GrownCity city) => city.Advance(TimeSpan.FromSeconds(1 / 60.0));

    // Nothing happens in at least a quarter of all frames, so the first quartile is a quiet frame.
    private static double Measure(Func<double> playFrame)
    {
        for (var frame = 0; frame < WarmUpFrames; frame++)
            playFrame();
        return Enumerable.Range(0, Frames).Select(_ => playFrame()).Order().ElementAt(Frames / 4);
    }
}
