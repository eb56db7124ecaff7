/*
 * Builds a one-tile cart of melons in two paint colours, with loose melons and two halves on the
 * ground. Cart assembles the vehicle in a mesh of its own, so that the load leans with it, and
 * adds the other fruit upright to the outer mesh. Half combines a striped shell with a flat disc,
 * whose picture Cut draws once, when the static field Flesh is set up.
 */
using SkiaSharp;

namespace Harborside.Studio;

public sealed class MelonCart : ICatalogue
{
    /// <summary>
    /// Stripes are light where the sine is near zero, which is about 28% of the width. The inner
    /// sine on uv.Y makes them wavy.
    /// </summary>
    private static readonly Material Melon = Paint.Lacquer(0x3F9A3A) with
    {
        Pattern = (uv, c) => MathF.Abs(MathF.Sin(uv.X * 5 + 0.5f * MathF.Sin(uv.Y * 9))) < 0.42f ? Colour.Linear(0xA8DC6A) : c,
    };

    public IEnumerable<IStudioWork> Works => GridObject.Building("melonCart", 1, () => Cart(0x2F86D8), () => Cart(0xE8603C));

    /// <summary>A cart with melons on 1×1 tile. One of them supports the axle in place of a wheel.</summary>
    private static Mesh Cart(uint paint)
    {
        var mesh = new Mesh();
        var cart = new Mesh();
        var wood = Paint.Planks(paint);
        cart.Box(new(-0.27f, -0.18f, 0.20f), new(0.54f, 0, 0), new(0, 0.36f, 0), new(0, 0, 0.04f), Paint.Wood);
        foreach (var v in new[] { -0.19f, 0.16f }) cart.Box(new(-0.28f, v, 0.22f), new(0.56f, 0, 0), new(0, 0.035f, 0), new(0, 0, 0.11f),
            wood);
        foreach (var u in new[] { -0.29f, 0.25f }) cart.Box(new(u, -0.19f, 0.22f), new(0.035f, 0, 0), new(0, 0.385f, 0), new(0, 0, 0.11f),
            wood);
        foreach (var v in new[] { -0.13f, 0.13f }) cart.Beam(new(-0.26f, v, 0.21f), new(-0.52f, v * 0.7f, 0.33f), 0.034f, Paint.Wood);
        cart.Wheel(new(0.02f, -0.22f, 0.15f), new(0.135f, 0, 0), new(0, 0, 0.135f), 0.020f, Paint.Wood);
        // The load is a pyramid of six, two and one. The lowest layer starts at 0.33 - 0.082 =
        // 0.248, just above the floor of the cart at 0.24.
        foreach (var (u, v, z) in new[] { (-0.16f, -0.08f, 0.33f), (0.02f, -0.08f, 0.33f), (0.18f, -0.08f, 0.33f), (-0.16f, 0.08f, 0.33f),
            (0.02f, 0.08f, 0.33f),
            (0.18f, 0.09f, 0.33f), (-0.07f, 0, 0.45f), (0.10f, 0, 0.45f), (0.02f, 0, 0.57f) })
            cart.Ellipsoid(new(u, v, z), new(0.092f, 0.085f, 0.082f), Melon, 14);
        mesh.Put(cart, new(0.44f, 0.34f, 0.03f), heading: 8, lean: 9);
        // This melon supports the side without a wheel. It isn't part of the cart's mesh, so a
        // change to the cart's place or lean has to be matched here.
        mesh.Ellipsoid(new(0.46f, 0.55f, 0.095f), new(0.105f, 0.085f, 0.10f), Melon, 14);
        // The size is also the height of the centre, so the melons touch the ground.
        foreach (var (u, v, size) in new[] { (0.72f, 0.62f, 0.088f), (0.88f, 0.74f, 0.085f), (0.84f, 0.92f, 0.080f) }) mesh.Ellipsoid(new(u,
            v, size), new(size), Melon, 14);
        mesh.Put(Half(), new(0.50f, 0.84f, 0.09f), heading: 20, lean: -35);
        mesh.Put(Half(), new(0.27f, 0.80f, 0.09f), heading: -30, lean: -50);
        return mesh;
    }

    /// <summary>Builds half a melon, whose cut side faces v.</summary>
    private static Mesh Half()
    {
        var mesh = new Mesh();
        mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // The shell starts at the cut with a radius of 0.098 and closes to 0.002 at t = 1, as
            // 1.55 is just short of a quarter turn. The disc below has the same radius and lies
            // 0.001 before the rim to close it.
            var reach = 0.098f * MathF.Cos(t * 1.55f);
            return new(cos * reach, -0.09f * MathF.Sin(t * 1.55f), sin * reach);
        }, Melon with { Pattern = (uv, c) => (int)(uv.X * 16) % 2 == 0 ? c : Colour.Linear(0xA8DC6A) }, 32, 8);
        mesh.Disc(new(0, 0.001f, 0), new(0.098f, 0, 0), new(0, 0, 0.098f), Flesh);
        return mesh;
    }

    private static readonly Material Flesh = Paint.Picture(Cut());

    /// <summary>
    /// Paints from the outside in: rind, pale ring, red flesh, seeds. One paint object changes its
    /// colour between the circles, so the order matters. The bitmap is left undisposed for the
    /// caller, unlike canvas and paint.
    /// </summary>
    private static SKBitmap Cut()
    {
        var face = new SKBitmap(100, 100, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(face);
        using var paint = new SKPaint { Color = Tint.Of(0xFFF6DC), IsAntialias = true };
        canvas.Clear(Tint.Of(0x4FAE3A));
        canvas.DrawCircle(50, 50, 44, paint);
        paint.Color = Tint.Of(0xFF3E4A);
        canvas.DrawCircle(50, 50, 38, paint);
        paint.Color = Tint.Of(0x4A2020);
        // Seven steps of 0.9 radians make 6.3, almost a full turn, so the seeds are evenly spaced.
        for (var i = 0; i < 7; i++) canvas.DrawCircle(50 + 22 * MathF.Cos(i * 0.9f), 50 + 22 * MathF.Sin(i * 0.9f), 4, paint);
        return face;
    }
}
