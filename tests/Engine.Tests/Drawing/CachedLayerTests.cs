/*
 * Builds a crowded scene, applies one change after another, and draws the result twice: first with
 * HasGpu off, where only changed parts are redrawn, then with it on, where everything is. Both
 * pictures must agree. The scene mixes layers, depths, translucent dots and walls with opaque
 * parts, because mistakes show where such things overlap. The changes add up, so a step can depend
 * on the ones before it.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine.Tests;

/// <summary>Checks that redrawing only what has changed gives the same picture as drawing everything.</summary>
[Collection("Window")]
public sealed class CachedLayerTests
{
    private const int Width = 400;
    private const int Height = 300;

    [Fact]
    public void Partly_redrawn_picture_equals_a_complete_one()
    {
        using var screen = new Offscreen(Width, Height);
        var device = screen.Application.Window!.GraphicsDevice;
        device.HasGpu = false;
        // The fixed seed gives the same positions in each run, so that a failing step can be
        // repeated.
        var random = new Random(5);
        screen.Camera.Background = new Colour(0.1f, 0.3f, 0.5f);
        // Most sprites share one texture, while the page belongs to a single sprite, so that
        // changing its pixels affects only a small part of the picture.
        var (texture, page) = (PaintDots(40), PaintDots(64));
        // The colour comes from a uniform, so the picture can change although no sprite does.
        var material = new Material(new Shader("Tinted", "uniform vec4 _Light; vec4 paint() { return texture(picture, texel) * tint * _Light; }"));
        material.Set("_Light", Colour.White);
        // With 600 pixels it is larger than the view, and still covers it after the camera has
        // moved.
        var ground = screen.AddSprite(new Sprite(PaintDots(600)), Width / 2f, Height / 2f, depth: 5);
        var walls = new List<SpriteRenderer>();
        var sprites = Enumerable.Range(0, 40).Select(_ => screen.AddSprite(new Sprite(texture), random.Next(Width), random.Next(Height))).ToList();
        sprites[0].Material = material;
        var cloud = screen.AddSprite(new Sprite(PaintDots(150)), 200, 150);
        cloud.SortingLayer = SortingLayer.Weather;
        // It lies over the cloud, so moving the cloud means that this sprite has to be drawn again
        // as well.
        screen.AddSprite(new Sprite(texture), 220, 160).SortingLayer = SortingLayer.Icons;
        sprites[1].Sprite = new Sprite(page);
        var road = screen.AddSprite(new Sprite(PaintDots(50)), 20, 20);
        road.SortingLayer = SortingLayer.Roads;
        // The opaque parts of a wall hide what is behind them.
        var wall = PaintWall(120);
        // A larger depth is further back, as with the ground at 5. The second wall isn't at whole
        // pixels, which makes the edges of its opaque parts harder to get right.
        foreach (var (x, y, depth) in (ReadOnlySpan<(float, float, float)>)[(90, 80, -1), (170.5f, 90.3f, 0), (300, 200, 2)])
            walls.Add(screen.AddSprite(new Sprite(wall), x, y, depth));
        // Mirrored and stretched, so that the opaque parts must be transformed with the picture.
        walls[1].Transform.Scale = new Vector2(-1.3f, 1.1f);
        // Everything but the cloud and the icon, for the step that leaves only those two visible.
        SpriteRenderer[] world = [ground, road, .. walls, .. sprites];
        // The sprite 7 first goes behind the wall at (90, 80), then behind the second one. When
        // that wall becomes translucent, it no longer hides the sprite, which must appear and then
        // move visibly. The steps without a change check that an untouched picture stays as it is.
        Action[] changes =
        [
            () => { },
            () => sprites[7].Transform.Position = new Vector3(90, 80, 0),
            () => sprites[7].Transform.Position = new Vector3(165, 90, 1),
            () => walls[1].Colour = new Colour(1, 1, 1, 0.7f),
            () => sprites[7].Transform.Position = new Vector3(175, 95, 1),
            () => walls[0].Transform.Position += new Vector3(31, 17, 0),
            () => road.Transform.Position = new Vector3(300, 200, 0),
            () => road.Colour = new Colour(1, 0.2f, 0),
            () => walls[2].IsEnabled = false,
            () => sprites[2].Transform.Position += new Vector3(55, -20, 0),
            () => cloud.Transform.Position += new Vector3(8, 3, 0),
            () => sprites[3].Colour = new Colour(1, 0.5f, 0, 0.5f),
            () => sprites[4].IsEnabled = false,
            () => sprites[5].SortingOrder = 3,
            () => sprites[6].Transform.Rotation = 30,
            () => material.Set("_Light", new Colour(0.2f, 0.4f, 1)),
            () =>
            {
                // 2000 pixels are 31 rows of 64 and 16 more, so they lie within the 32 rows
                // reported below.
                page.Pixels[..2000].Fill(0xFF00FFFF);
                // Writing to the pixels can't be noticed by itself, so the changed area has to be
                // reported.
                page.Change(0, 0, 64, 32);
            },
            () => sprites[4].IsEnabled = true,
            () => screen.Camera.Transform.Position += new Vector3(3, 0, 0),
            () => { },
            () =>
            {
                // For a while, only clouds are visible, so the lower layers aren't needed.
                Array.ForEach(world, static sprite => sprite.IsEnabled = false);
                // Long enough for the pictures of the unused layers to be given up.
                screen.Show(frames: 100);
                // The lower layers are needed again, and must be correct when the cloud then moves
                // over them.
                sprites[8].IsEnabled = true;
                screen.Show();
                cloud.Transform.Position += new Vector3(8, 3, 0);
            },
        ];

        foreach (var (step, change) in changes.Index())
        {
            change();
            // This must come first, while the cached layers still show the state before the
            // change.
            var redrawnPartly = screen.Show();
            device.HasGpu = true;
            var redrawnCompletely = screen.Show();
            // Switched back before the next change, so that it is again drawn in parts.
            device.HasGpu = false;
            Assert.True(IsSame(redrawnPartly, redrawnCompletely), $"step {step}");
            // For a while after that, everything is drawn.
            screen.Show(frames: 100);
        }
    }

    // Rotated sprites may be rounded differently if only a part of them is drawn.
    private static bool IsSame(Texture one, Texture other) =>
        MemoryMarshal.AsBytes(one.Pixels).ToArray().Zip(MemoryMarshal.AsBytes(other.Pixels).ToArray()).All(pair => Math.Abs(pair.First - pair.Second) <= 2);

    // An opaque picture with a translucent edge and a translucent hole.
    private static Texture PaintWall(int size)
    {
        var picture = new Texture(size, size);
        for (var pixel = 0; pixel < picture.Pixels.Length; pixel++)
        {
            var (x, y) = (pixel % size, pixel / size);
            // The edge is 3 pixels wide, and the hole covers x from 81 to 89 and y from 21 to 39.
            var isOpen = Math.Min(Math.Min(x, y), size - 1 - Math.Max(x, y)) < 3 || (x is > 80 and < 90 && y is > 20 and < 40);
            // The opaque pixels differ in colour, so that a shifted part would be noticed. Their
            // alpha is set last with an or, whatever the product contains.
            picture.Pixels[pixel] = isOpen ? 0x60302010 : 0xFF000000 | (uint)(pixel * 40503);
        }
        // Has to follow the painting, as it looks at the finished pixels.
        picture.Opaque = OpaqueParts.Find(picture.Pixels, size, new PixelArea(0, 0, size, size));
        // Without opaque parts, nothing would be hidden, and the test would pass without checking
        // that.
        Assert.NotNull(picture.Opaque);
        return picture;
    }

    // Half transparent, so that it would be visible if something were drawn twice.
    private static Texture PaintDots(int size)
    {
        var picture = new Texture(size, size);
        // Stripes of 7 pixels repeat after 35: two translucent ones, an opaque one and two empty
        // ones.
        for (var pixel = 0; pixel < picture.Pixels.Length; pixel++)
            picture.Pixels[pixel] = (pixel / 7 % 5) switch { 0 => 0x80408020, 1 => 0x40102030, 2 => 0xFF20A0F0, _ => 0 };
        return picture;
    }
}
