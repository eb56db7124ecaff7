using System.Numerics;

namespace Harborside.Engine.Tests;

/// <summary>An application with a small offscreen window, and a camera that shows one unit as one pixel.</summary>
public sealed class Offscreen : IDisposable
{
    private readonly ManualTime _time = new();

    public Offscreen(int width = 100, int height = 60)
    {
        Application = new Application(_time);
        Application.OpenWindow(new WindowOptions("Test", width, height, IsOffscreen: true));
        Root = Application.Scenes.Persistent.Add(new SceneObject("Root"));
        Camera = new SceneObject("Camera", Root).Add(new Camera { HalfHeight = height / 2f });
        Camera.Transform.Position = new Vector3(width / 2f, height / 2f, -10);
    }

    public Application Application { get; }

    public SceneObject Root { get; }

    public Camera Camera { get; }

    /// <summary>Runs frames and returns what the window shows after the last one.</summary>
    public Texture Show(int frames = 1, double seconds = 1 / 60.0)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            _time.Advance(TimeSpan.FromSeconds(seconds));
            Application.RunFrame();
        }
        return Application.ReadScreen();
    }

    public SpriteRenderer AddSprite(Sprite sprite, float x, float y, float depth = 0)
    {
        var renderer = new SceneObject("Sprite", Root).Add(new SpriteRenderer { Sprite = sprite });
        renderer.Transform.Position = new Vector3(x, y, depth);
        return renderer;
    }

    public void Dispose() => Application.Dispose();
}

/// <summary>Tests that open a window don't run in parallel, because all windows of a process share SDL's video system.</summary>
[CollectionDefinition("Window")]
public sealed class WindowCollection;

public static class PictureExtensions
{
    /// <summary>The colour at a point counted from the lower left corner, as 0xRRGGBB.</summary>
    public static uint At(this Texture picture, int x, int y)
    {
        var pixel = picture.Pixels[((picture.Height - 1 - y) * picture.Width) + x];
        return ((pixel & 0xFF) << 16) | (pixel & 0xFF00) | ((pixel >> 16) & 0xFF);
    }
}
