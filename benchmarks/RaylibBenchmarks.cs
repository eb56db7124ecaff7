using System.Numerics;
using System.Runtime.InteropServices;
using Harborside.Engine;

namespace Harborside.Benchmarks;

/// <summary>How the engine stands beside Raylib, which only has to draw and knows no scene.</summary>
public static class RaylibBenchmarks
{
    private const int Sprites = 20_000;
    private const int Rounds = 12;
    private const int FramesInRound = 20;

    /// <summary>
    /// How many times the processor time of Raylib a frame with moving sprites takes, on all cores, until the same picture is there.
    /// Neither blends between pixels, and Raylib has all sprites in one texture and in order already.
    /// </summary>
    public static double MoveSprites()
    {
        using var application = DrawingBenchmarks.Open(Sprites, out var transforms, isSmooth: false);
        var card = application.Window!.Card;
        var size = application.Screen.Size;
        var renderers = transforms.Select(transform => transform.Object.Get<SpriteRenderer>()!).OrderBy(renderer => renderer.SortingOrder).ToList();
        var picture = Paint(card, renderers[0].Sprite!.Texture.Home);
        using var raylib = new RaylibSprites(card.GL, size, picture);
        var parts = renderers.Select(renderer => FindPart(renderer.Sprite!)).ToArray();
        var places = renderers.Select(renderer => renderer.Bounds).Select(bounds => new Vector2(bounds.X, size.Y - bounds.Top)).ToArray();

        var (ours, theirs) = (new List<double>(), new List<double>());
        for (var round = 0; round < Rounds; round++)
        {
            // In turns, so that both meet the same machine.
            ours.Add(TimeOnAllCores(frame =>
            {
                DrawingBenchmarks.Move(transforms, frame);
                application.RunFrame();
                card.GL.Finish();
            }));
            theirs.Add(TimeOnAllCores(frame =>
            {
                foreach (ref var place in places.AsSpan())
                    place.X += frame % 2 == 0 ? 1 : -1;
                raylib.Draw(parts, places);
            }));
        }
        return application.ReadScreen().Pixels.SequenceEqual(raylib.Read())
            ? ours.Min() / theirs.Min()
            : throw new InvalidOperationException("The two pictures differ, so their times can't be compared.");
    }

    /// <summary>Gives all layers of a texture pixels that are either seen or not, and returns them one below another.</summary>
    private static Texture Paint(GraphicsCard card, Texture texture)
    {
        var picture = new Texture(texture.Width, texture.Height * texture.Layers);
        new Random(2).NextBytes(MemoryMarshal.AsBytes(picture.Pixels));
        foreach (ref var pixel in picture.Pixels)
            pixel = pixel >> 31 == 0 ? 0 : pixel | 0xFF000000;
        var area = new PixelArea(0, 0, texture.Width, texture.Height);
        for (var layer = 0; layer < texture.Layers; layer++)
            card.Prepare(texture).Write(picture.Pixels[(layer * texture.Width * texture.Height)..], texture.Width, area, layer, level: 0);
        return picture;
    }

    private static Rect FindPart(Sprite sprite)
    {
        var (part, home) = (sprite.Rectangle, sprite.Texture.Home);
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
