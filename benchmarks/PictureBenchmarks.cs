using System.Diagnostics;
using System.Numerics;
using Harborside.Engine;

namespace Harborside.Benchmarks;

/// <summary>How fast the pictures of a scene come from the disk.</summary>
public static class PictureBenchmarks
{
    /// <summary>Milliseconds until 150 different pictures are on the screen, on a card that has shown pictures before.</summary>
    public static double ShowCity()
    {
        using var application = new Application();
        application.OpenWindow(new WindowOptions("Benchmark", IsOffscreen: true));
        var camera = application.Scenes.Lasting.Add(new SceneObject("Camera")).Add(new Camera { HalfHeight = 360 });
        camera.Transform.Position = new Vector3(0, 0, -10);
        Show(application, ["icon-cash"]);
        for (var frame = 0; frame < 100; frame++)
            application.RunFrame();
        return Show(application, Resources.Pictures.Names.Where(name => name.EndsWith("-mirrored", StringComparison.Ordinal)).Take(150));
    }

    private static double Show(Application application, IEnumerable<string> names)
    {
        var start = Stopwatch.GetTimestamp();
        List<Sprite> sprites = [.. names.Select(name => Resources.Pictures[name])];
        foreach (var sprite in sprites)
            application.Scenes.Lasting.Add(new SceneObject("Picture")).Add(new SpriteRenderer { Sprite = sprite });
        while (sprites.Exists(sprite => sprite.Texture.Layer < 0))
            application.RunFrame();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
