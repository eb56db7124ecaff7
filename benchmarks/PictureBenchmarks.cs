using System.Diagnostics;
using System.Numerics;
using Harborside.Engine;

namespace Harborside.Benchmarks;

/// <summary>Measures how fast the pictures of a scene are loaded from the disk.</summary>
public static class PictureBenchmarks
{
    /// <summary>Milliseconds until 150 different pictures are visible, on a GPU that has shown pictures before.</summary>
    public static double ShowCity()
    {
        using var application = new Application();
        application.OpenWindow(new WindowOptions("Benchmark", IsOffscreen: true));
        var camera = application.Scenes.Persistent.Add(new SceneObject("Camera")).Add(new Camera { HalfHeight = 360 });
        camera.Transform.Position = new Vector3(0, 0, -10);
        Show(application, ["icon-cash"]);
        for (var frame = 0; frame < 100; frame++)
            RunFrame(application);
        return Show(application, Resources.Pictures.Names.Where(name => name.EndsWith("-mirrored", StringComparison.Ordinal)).Take(150));
    }

    private static double Show(Application application, IEnumerable<string> names)
    {
        var start = Stopwatch.GetTimestamp();
        List<Sprite> sprites = [.. names.Select(name => Resources.Pictures[name])];
        foreach (var (index, sprite) in sprites.Index())
        {
            var node = application.Scenes.Persistent.Add(new SceneObject("Picture"));
            node.Transform.Position = new Vector3((index % 15 * 80) - 600, (index / 15 * 60) - 300, 0);
            node.Add(new SpriteRenderer { Sprite = sprite });
        }
        while (sprites.Exists(sprite => sprite.Texture.Layer < 0))
            RunFrame(application);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    // Waits for the GPU after each frame, because frames would otherwise queue up.
    private static void RunFrame(Application application)
    {
        application.RunFrame();
        application.Window!.GraphicsDevice.GL.Finish();
    }
}
