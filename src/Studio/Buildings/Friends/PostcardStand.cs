/*
 * Builds a postcard stand in two colour schemes, each with an umbrella on top and a winged
 * letterbox beside it. Rack assembles the whole and takes the pictures from the static materials
 * Views and Cat, which are painted with SkiaSharp through Card once, when the class is
 * initialised, and are shared by both variants. WingedBox and Feather return meshes of their own,
 * which the caller then places.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class PostcardStand : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("postcardStand", 1,
        () => Rack(0x2499B0, 0xE23B3B),
        () => Rack(0xE9508C, 0x2F86D8));

    /// <summary>A stand for postcards on 1×1 tile. One of the cards shows a cat.</summary>
    private static Mesh Rack(uint canopy, uint box)
    {
        var mesh = new Mesh();
        var foot = new Vector3(0.38f, 0.40f, 0);
        mesh.Lathe(foot, [new(0.20f, 0), new(0.20f, 0.03f), new(0.05f, 0.06f), new(0.024f, 0.08f), new(0.024f, 0.92f)], Paint.Steel, 20);
        foreach (var z in new[] { 0.13f, 0.38f, 0.63f })
        {
            mesh.Lathe(foot + new Vector3(0, 0, z), [new(0.03f, 0), new(0.235f, 0), new(0.235f, 0.022f), new(0.03f, 0.022f)], Paint.Wood,
                24, sharp: true);
            const int cards = 8;
            for (var i = 0; i < cards; i++)
            {
                // Adding z turns each tier against the one below: 0.25 more height gives a quarter
                // of the 45 degree step, or 11.25 degrees, so the cards don't stand in columns.
                var (sin, cos) = MathF.SinCos((i + 0.5f + z) * MathF.Tau / cards);
                var (outward, along) = (new Vector3(cos, sin, 0), new Vector3(sin, -cos, 0));
                var corner = foot + outward * 0.215f - along * 0.075f + new Vector3(0, 0, z + 0.03f);
                mesh.Box(corner, along * 0.15f, outward * 0.012f, new Vector3(0, 0, 0.19f) - outward * 0.03f, Paint.White);
                // The picture starts 0.014 out, just clear of the card's 0.012 thickness, and
                // leaves a white border of 0.012 at the sides and 0.014 above and below. The
                // pattern compares z exactly, so 0.38f must match the tier's literal above, or the
                // cat disappears.
                mesh.Quad(corner + outward * 0.014f + along * 0.012f + new Vector3(0, 0, 0.014f), along * 0.126f,
                    new Vector3(0, 0, 0.162f) - outward * 0.026f,
                    (i, z) is (1, 0.38f) ? Cat : Views[i % Views.Length], Vector2.One);
            }
        }
        mesh.Put(Umbrellas.Umbrella(canopy, 0xFFFFFF, 0.38f, 0.26f, ribs: 10), foot + new Vector3(0, 0, 0.86f));
        mesh.Put(WingedBox(box), new(0.88f, 0.50f, 0), heading: -25, scale: 0.92f);
        return mesh;
    }

    /// <summary>Builds a letterbox with wings that faces v.</summary>
    private static Mesh WingedBox(uint colour)
    {
        var (mesh, paint) = (new Mesh(), Paint.Lacquer(colour));
        mesh.Lathe(Vector3.Zero, [new(0.115f, 0), new(0.115f, 0.05f), new(0.10f, 0.06f), new(0.10f, 0.36f), new(0.125f, 0.38f),
            new(0.115f, 0.43f), new(0.06f, 0.47f),
            new(0, 0.48f)], paint, 24);
        mesh.Box(new(-0.05f, 0.09f, 0.30f), new(0.10f, 0, 0), new(0, 0.018f, 0), new(0, 0, 0.026f), Paint.Dark);
        mesh.Box(new(-0.045f, 0.09f, 0.16f), new(0.09f, 0, 0), new(0, 0.014f, 0), new(0, 0, 0.09f), Paint.White);
        // The feathers shorten from 0.17 to 0.104 as they go down. A feather is built along +x and
        // is symmetric about that axis, so a half turn serves as the mirror image for the other
        // side.
        foreach (var side in new[] { -1, 1 })
            for (var feather = 0; feather < 4; feather++)
                mesh.Put(Feather(0.17f - feather * 0.022f), new(side * 0.10f, -0.02f, 0.32f - feather * 0.035f),
                    heading: side < 0 ? 180 : 0, lean: 0, scale: 1);
        return mesh;
    }

    private static Mesh Feather(float length)
    {
        var mesh = new Mesh();
        // The radius shrinks from 0.03 to 0.009, and the ball of 0.012 below covers the open tip.
        mesh.Tube(t => new(t * length, 0, t * length * 0.55f), t => 0.03f * (1 - 0.7f * t * t), Paint.White, 8);
        mesh.Ellipsoid(new(length, 0, length * 0.55f), new(0.012f), Paint.White, 6);
        return mesh;
    }

    private static readonly Material[] Views = [.. new (uint, uint)[] { (0x7CC8F0, 0x8CCB3A), (0xFFB46A, 0x2F8FC0), (0x9AD8F4, 0xF2D292),
        (0xF09AC0, 0x4FA338) }
        .Select(c => Paint.Picture(Card(canvas => View(canvas, c.Item1, c.Item2))))];

    private static readonly Material Cat = Paint.Picture(Card(canvas =>
    {
        using var paint = new SKPaint { Color = Tint.Of(0xFF8A2C), IsAntialias = true };
        canvas.Clear(Tint.Of(0xFFF0C0));
        canvas.DrawCircle(30, 46, 20, paint);
        foreach (var x in new[] { 18, 42 }) canvas.DrawCircle(x, 27, 8, paint);
        paint.Color = Tint.Of(0x2A2230);
        foreach (var x in new[] { 23, 37 }) canvas.DrawCircle(x, 43, 4, paint);
    }));

    /// <summary>
    /// Paints sky, sun, land and house in that order, as later shapes cover earlier ones. The oval
    /// reaches beyond the card and is clipped, which leaves a hill whose top is at y = 46.
    /// </summary>
    private static void View(SKCanvas canvas, uint sky, uint land)
    {
        using var paint = new SKPaint { Color = Tint.Of(0xFFF3A0), IsAntialias = true };
        canvas.Clear(Tint.Of(sky));
        canvas.DrawCircle(42, 20, 10, paint);
        paint.Color = Tint.Of(land);
        canvas.DrawOval(20, 76, 50, 30, paint);
        paint.Color = Tint.Of(0xE8503C);
        canvas.DrawRect(14, 36, 12, 18, paint);
    }

    /// <summary>
    /// Coordinates in draw are pixels on a card of 60×80, with y pointing down. Only the canvas is
    /// disposed here; the bitmap goes to the caller.
    /// </summary>
    private static SKBitmap Card(Action<SKCanvas> draw)
    {
        var card = new SKBitmap(60, 80, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(card);
        draw(canvas);
        return card;
    }
}
