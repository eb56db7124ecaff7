/*
 * Builds a round block of flats shaped like a boiler in two colourings, which Works hands to the
 * catalogue. Boiler stacks plinth, cylinder, dome, bands and windows on Foot; Gauge, Stairs and
 * Yard then add their parts to the same mesh. The constants tie these parts together, and Front,
 * the direction at 45°, lines up the front door, the gauge and the door of the top flat. Weather
 * draws the picture on the gauge with Skia.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class BoilerFlats : ICatalogue
{
    /// <summary>
    /// Top is where the cylinder ends, 0.10 + 0.36 × 7 = 2.62 above Foot. The 0.10 is the plinth,
    /// and each storey's base is 0.10 + floor × Storey, in the stairs as well.
    /// </summary>
    private const float Radius = 0.56f, Storey = 0.36f, Floors = 7, Top = 0.10f + Storey * Floors;
    private static readonly Vector3 Foot = new(0.80f, 0.80f, Plot.Slab), Front = Vector3.Normalize(new(1, 1, 0));

    public IEnumerable<IStudioWork> Works => GridObject.Building("boilerFlats", 2,
        () => Boiler(0xE08A50, 0x3F5F86, 0xE8503C),
        () => Boiler(0x74BFA4, 0xB4563A, 0xF5A92E));

    /// <summary>Flats in a boiler on 2×2 tiles. A stolen minute hand shows the weather on its gauge: snow, sun or soup.</summary>
    private static Mesh Boiler(uint metal, uint iron, uint accent)
    {
        var plot = Copperware.Yard(2);
        var mesh = plot.Mesh;
        var copper = Riveting.Sheets(metal);
        var rails = Paint.Lacquer(iron);
        mesh.Lathe(Foot, [new(Radius + 0.06f, 0), new(Radius + 0.06f, 0.10f), new(Radius, 0.12f)], Paint.Brick(0xB85A3E), 56, sharp: true);
        mesh.Lathe(Foot, [new(Radius, 0.10f), new(Radius, Top)], copper, 64);
        mesh.Lathe(Foot, Smooth.Profile(14, new(Radius, Top), new(0.52f, Top + 0.12f), new(0.36f, Top + 0.22f), new(0.12f, Top + 0.27f),
            new(0, Top + 0.275f)), copper, 56);
        // The loop includes Floors, so there is a band below each storey and one more under the
        // dome.
        for (var floor = 0; floor <= Floors; floor++)
            mesh.RivetedBand(Foot + new Vector3(0, 0, 0.10f + floor * Storey - 0.03f), Radius, 0.055f, Paint.Metal(metal), 30);

        for (var floor = 0; floor < Floors; floor++)
            for (var i = -2; i <= 2; i++)
            {
                // The front column stays empty on the lowest three storeys, because the front door
                // and the gauge take that space.
                if (i == 0 && floor < 3) continue;
                var wall = Wall.Facing(mesh, Foot + new Vector3(0, 0, 0.10f + floor * Storey), Radius, 45 + i * 33, 0.2f);
                // The top flat gets a door where the stairs arrive. Elsewhere the remainder picks
                // the lit window: i × 2 takes all five remainders over a storey, so exactly one is
                // lit on each, such as i = 1 on floor 0 (0 + 2 + 8 = 10). The 8 keeps the sum
                // positive.
                if (i == 0 && floor == Floors - 1) wall.ArchedDoor(0.02f, Paint.Planks(accent), 0.16f, 0.30f);
                else if ((floor * 3 + i * 2 + 8) % 5 == 0) wall.LitPorthole(0.1f, 0.20f, 0.070f);
                else wall.Porthole(0.1f, 0.20f, 0.070f);
            }
        Wall.Facing(mesh, Foot + new Vector3(0, 0, 0.07f), Radius + 0.01f, 45, 0.2f).ArchedDoor(0, Paint.Planks(accent), 0.20f, 0.36f);
        Gauge(mesh, Foot + Front * (Radius + 0.01f) + new Vector3(0, 0, 0.745f));
        Stairs(mesh, rails);

        // The chimney feet lie inside the dome, which ends at Top + 0.275, so no gap shows on its
        // slope. The last two points of the profile turn inwards and down to make the flue hollow.
        foreach (var (u, v, height) in new[] { (-0.20f, 0.14f, 0.92f), (0.12f, -0.22f, 0.74f) })
        {
            var foot = Foot + new Vector3(u, v, Top + 0.16f);
            mesh.Lathe(foot, [new(0.085f, 0), new(0.060f, 0.07f), new(0.052f, height - 0.10f), new(0.082f, height - 0.04f),
                new(0.082f, height), new(0.045f, height), new(0.04f, height - 0.1f)], rails, 20);
            mesh.RivetedBand(foot + new Vector3(0, 0, height * 0.5f), 0.055f, 0.05f, Paint.Gold, 0);
            mesh.Smoke(foot + new Vector3(0, 0, height + 0.02f));
        }
        mesh.Lathe(Foot + new Vector3(0.16f, 0.16f, Top + 0.20f), [new(0.07f, 0), new(0.05f, 0.05f), new(0.05f, 0.10f), new(0.09f, 0.12f),
            new(0.06f, 0.17f), new(0, 0.19f)], Paint.Gold, 18);
        Yard(plot, accent);
        return mesh;
    }

    private static void Gauge(Mesh mesh, Vector3 middle)
    {
        const float radius = 0.255f;
        Vector3 right = Iso.ScreenRight, up = Vector3.UnitZ;
        mesh.Turn(middle - Front * 0.10f, Front, [new(radius * 1.10f, 0), new(radius * 1.10f, 0.13f), new(radius * 0.98f, 0.155f),
            new(radius * 0.96f, 0.12f)], Paint.Gold, 40);
        // The face is mirrored together with its hand, which would point to the snowflake otherwise.
        mesh.Disc(middle + Front * 0.022f, right * radius, up * radius, Paint.Picture(Weather()) with { Readable = false });
        // The hub sits 0.125 below the middle, about three quarters down the face, so the pictures
        // lie around it in an arc above.
        var hub = middle + Front * 0.045f - up * 0.125f;
        mesh.MinuteHand(hub, hub + right * 0.080f + up * 0.070f, 0.021f);
        mesh.Turn(hub - Front * 0.023f, Front, [new(0.034f, 0), new(0.034f, 0.022f), new(0, 0.034f)], Paint.Gold, 16);
    }

    /// <summary>Draws the face of the gauge with a snowflake, a sun and a bowl of soup, from the left.</summary>
    private static SKBitmap Weather() => Signs.Draw(1, 0x27436E, (canvas, size, _) =>
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeWidth = size * 0.055f };
        // Draws each ray straight down from the centre and turns the canvas for the next one. Save
        // and Restore undo the move, so later shapes use plain coordinates again. From 0 the rays
        // meet as a snowflake; from 0.125 they leave room for the sun's disc.
        void Rays(float x, float y, int count, float from, float to, uint colour)
        {
            paint.Color = Tint.Of(colour);
            canvas.Save();
            canvas.Translate(size * x, size * y);
            for (var i = 0; i < count; i++)
            {
                canvas.DrawLine(0, size * from, 0, size * to, paint);
                canvas.RotateDegrees(360f / count);
            }
            canvas.Restore();
        }
        Rays(0.21f, 0.44f, 6, 0, 0.145f, 0xD8F4FF);
        Rays(0.50f, 0.22f, 8, 0.125f, 0.150f, 0xFFD23C);
        // The disc uses the colour that the last call of Rays left in the paint, so it must follow
        // directly.
        canvas.DrawCircle(size * 0.5f, size * 0.22f, size * 0.085f, paint);
        paint.Color = Tint.Of(0xFF6A4A);
        // Angles run clockwise with y downwards, so 0 to 180 gives the lower half, the bowl.
        canvas.DrawArc(new(size * 0.62f, size * 0.24f, size * 0.95f, size * 0.58f), 0, 180, true, paint);
        paint.Color = SKColors.White;
        canvas.DrawLine(size * 0.63f, size * 0.40f, size * 0.94f, size * 0.40f, paint);
        foreach (var x in new[] { 0.72f, 0.84f }) canvas.DrawLine(size * x, size * 0.24f, size * x, size * 0.31f, paint);
    });

    /// <summary>Adds the stairs, which wind nearly twice around the boiler from the front door to the top flat.</summary>
    private static void Stairs(Mesh mesh, Material rails)
    {
        // The angle falls from 27° by 709°, 1.97 turns, to 38°, beside the door of the top flat;
        // high is that flat's floor, 2.26. On its way the flight crosses the front at about 1.09,
        // and its side, 0.05 lower, just clears the gauge, whose rim ends at 1.03. Check this when
        // changing the angles or the gauge.
        const float wide = 0.145f, high = 0.10f + Storey * (Floors - 1), start = 27, end = 38 - 720;
        Vector3 On(float t, float reach)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(float.Lerp(start, end, t)));
            return Foot + new Vector3(cos * reach, sin * reach, high * t);
        }
        var (wall, edge) = (On(1, Radius), On(1, Radius + wide));
        mesh.Box(wall - new Vector3(0, 0, 0.05f), edge - wall, Iso.ScreenRight * 0.018f, new(0, 0, 0.15f), rails);
        const int steps = 52;
        for (var i = 0; i < steps; i++)
        {
            Vector3 inner = On((i + 0.5f) / steps, Radius), outer = On((i + 0.5f) / steps, Radius + wide - 0.01f);
            // The next point takes this step's height, which keeps the tread level. A tread
            // reaches 1.2 steps ahead and so overlaps the next by 0.2; Min stops the last one at
            // the end of the flight.
            var next = On(MathF.Min(1, (i + 1.7f) / steps), Radius + wide * 0.5f) with { Z = inner.Z };
            mesh.Box(inner, outer - inner, next - (inner + outer) / 2, new(0, 0, 0.022f), Paint.White);
        }
        mesh.Sheet((t, up) => On(t, Radius + wide) + new Vector3(0, 0, -0.05f + up * 0.145f), rails, 150, 1);
        mesh.Tube(t => On(t, Radius + wide) + new Vector3(0, 0, 0.098f), 0.015f, Paint.Gold, 150, 6);
    }

    private static void Yard(Plot plot, uint accent)
    {
        var (mesh, door) = (plot.Mesh, Foot + Front * (Radius + 0.06f));
        // The upper step is 0.07 high, the level at which Boiler sets the front door.
        foreach (var (reach, high) in new[] { (0.30f, 0.035f), (0.20f, 0.07f) })
            mesh.Lathe(door, [new(reach, 0), new(reach, high), new(0, high)], Paint.Plaster(0xF0E4CC), 36, sharp: true);
        var shed = plot.Box(0.13f, 1.46f, 0.46f, 0.38f, 0.34f, Paint.Brick(0xC8603E));
        shed.Gable(0.20f, Paint.RoofTiles(0x5B6C92), Paint.Brick(0xC8603E), overhang: 0.05f);
        shed.Left.Door(0.13f, Paint.Planks(accent), 0.18f, 0.28f);
        shed.Right.Porthole(0.19f, 0.20f, 0.07f);
        // The pipe leaves the shed's roof and ends 0.48 from the boiler's axis, inside the wall at
        // 0.56, so its end is hidden.
        mesh.Pipe(0.034f, 0.08f, new(0.30f, 1.62f, 0.46f), new(0.30f, 1.62f, 0.80f), new(0.46f, 1.14f, 0.80f));
        mesh.Put(Post.Letterbox(accent), new(1.78f, 1.16f, Plot.Slab), heading: -45);
        mesh.Bench(1.46f, 0.36f);
        foreach (var (u, v) in new[] { (1.84f, 0.20f), (1.86f, 0.66f), (0.94f, 1.86f), (0.74f, 1.84f), (1.86f, 1.60f) })
            mesh.Bush(u, v, 0.10f, seed: (int)(u * 9), flowers: true);
        mesh.Lamp(1.12f, 1.66f, 0.46f);
    }
}
