using System.Numerics;
using System.Runtime.InteropServices;
using Harborside.Engine;

namespace Harborside.Benchmarks;

/// <summary>Compares the engine with Raylib, which only has to draw and manages no scene.</summary>
public static class RaylibBenchmarks
{
    private const int Sprites = 20_000;
    private const int Rounds = 12;
    private const int FramesInRound = 20;

    /// <summary>
    /// How many times the processor time of Raylib the engine takes for a frame with moving sprites, on all cores, until both show the same
    /// picture. Neither interpolates between pixels. Raylib gets all sprites in one texture and in the right order.
    /// </summary>
    public static double MoveSprites()
    {
        using var application = DrawingBenchmarks.Open(Sprites, out var transforms, isSmooth: false);
        var device = application.Window!.GraphicsDevice;
        var size = application.Screen.Size;
        var renderers = transforms.Select(transform => transform.Object.Get<SpriteRenderer>()!).OrderBy(renderer => renderer.SortingOrder).ToList();
        var picture = Paint(device, renderers[0].Sprite!.Texture.BackingTexture);
        using var raylib = new RaylibSprites(device.GL, size, picture);
        var parts = renderers.Select(renderer => FindPart(renderer.Sprite!)).ToArray();
        var positions = renderers.Select(renderer => new Vector2(renderer.Bounds.X, size.Y - renderer.Bounds.Top)).ToArray();

        var (ours, theirs) = (new List<double>(), new List<double>());
        for (var round = 0; round < Rounds; round++)
        {
            // Both are measured in turns, so that they run under the same conditions.
            ours.Add(TimeOnAllCores(frame =>
            {
                DrawingBenchmarks.Move(transforms, frame);
                application.RunFrame();
                device.GL.Finish();
            }));
            theirs.Add(TimeOnAllCores(frame =>
            {
                foreach (ref var position in positions.AsSpan())
                    position.X += frame % 2 == 0 ? 1 : -1;
                raylib.Draw(parts, positions);
            }));
        }
        return application.ReadScreen().Pixels.SequenceEqual(raylib.Read())
            ? ours.Min() / theirs.Min()
            : throw new InvalidOperationException("The two pictures differ, so their times can't be compared.");
    }

    /// <summary>
    /// Fills all layers of a texture with pixels that are either opaque or invisible, and returns a picture with all layers one below
    /// another.
    /// </summary>
    private static Texture Paint(GraphicsDevice device, Texture texture)
    {
        var picture = new Texture(texture.Width, texture.Height * texture.Layers);
        new Random(2).NextBytes(MemoryMarshal.AsBytes(picture.Pixels));
        foreach (ref var pixel in picture.Pixels)
            pixel = pixel >> 31 == 0 ? 0 : pixel | 0xFF000000;
        var area = new PixelArea(0, 0, texture.Width, texture.Height);
        for (var layer = 0; layer < texture.Layers; layer++)
            device.Prepare(texture).Write(picture.Pixels[(layer * texture.Width * texture.Height)..], texture.Width, area, layer, level: 0);
        return picture;
    }

    private static Rect FindPart(Sprite sprite)
    {
        var (part, home) = (sprite.Rectangle, sprite.Texture.BackingTexture);
        return new Rect(part.X, ((sprite.Texture.Layer + 1) * home.Height) - part.Top, part.Width, part.Height);
    }

    private static double TimeOnAllCores(Action<int> playFrame)
    {
        var start = Environment.CpuUsage.TotalTime;
        for (var frame = 0; frame < FramesInRound; frame++)
            playFrame(frame);
        return (Environment.CpuUsage.TotalTime - start).TotalMilliseconds / FramesInRound;
    }
}
