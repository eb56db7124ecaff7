/*
 * Builds the mesh of a factory whose roof carries a giant snow globe. Factory sets up the snowy
 * yard and the hall, stacks the rim, the town and the glass dome upwards from one point, middle,
 * and then adds the chimney, the conveyor belt, the sledge and the trees. Town builds its houses
 * around the origin on a plot of its own and merges that into the main mesh. Globe returns a small
 * loose mesh, which Factory places on the belt and the sledge.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SnowGlobeWorks : ICatalogue
{
    private static readonly Material Red = Paint.Siding(0xDE4A3C);

    public IEnumerable<IStudioWork> Works => GridObject.Building("snowGlobeWorks", 3, Factory);

    /// <summary>A factory for snow globes on 3×3 tiles, below a glass dome with a tiny town in it.</summary>
    private static Mesh Factory()
    {
        var plot = Snow.Yard(3);
        var mesh = plot.Mesh;
        var hall = plot.Box(0.22f, 0.22f, 2.30f, 2.30f, 0.86f, Red);
        hall.Band(0, 0.08f, Paint.Stone(0xB9B4BC), 0.02f);
        hall.Band(0.84f, 0.09f, Paint.White, 0.05f);
        foreach (var wall in hall.Walls)
            foreach (var x in new[] { -0.02f, 0.74f, 1.48f, 2.24f }) wall.Panel(x, 0.08f, 0.08f, 0.77f, 0.03f, Paint.White);
        // i / 2 is an integer division and shifts the windows by pairs, 0, 0.02 and 0.04, so that
        // they keep clear of the white posts: the second ends at 0.71, a post covers 0.74 to 0.82,
        // and the third starts at 0.89.
        for (var i = 0; i < 6; i++) hall.Right.Lit(0.15f + i * 0.36f + (i / 2) * 0.02f, 0.32f, 0.20f, 0.30f);
        hall.Left.Door(0.96f, Paint.Planks(0x3F6FB0), 0.42f, 0.46f);
        hall.Left.Sign(0.98f, 0.54f, 0.38f, 0.26f, GlobeSign());
        foreach (var x in new[] { 0.16f, 0.44f }) hall.Left.Lit(x, 0.32f, 0.20f, 0.30f);
        hall.Left.Panel(1.66f, 0.24f, 0.48f, 0.38f, 0.03f, Paint.White);
        // Thicker than the white panel by 0.005, so it shows in front and leaves the white as a
        // frame. The conveyor belt below starts at this opening.
        hall.Left.Panel(1.70f, 0.27f, 0.40f, 0.32f, 0.035f, Paint.Dark);

        // The centre of the hall, 0.22 + 2.30 / 2, on top of the snow slab, which fills 0.06 to
        // 0.09 above the hall.
        Vector3 middle = new(1.37f, 1.37f, hall.Top + 0.09f);
        plot.Box(0.22f, 0.22f, 2.30f, 2.30f, 0.03f, Snow.White, hall.Top + 0.06f);
        mesh.Lathe(middle, [new(1.13f, -0.02f), new(1.13f, 0.10f), new(1.08f, 0.14f), new(1.01f, 0.14f)], Paint.Lacquer(0x3F6FB0), 72,
            sharp: true);
        mesh.Lathe(middle, [new(1.145f, 0.045f), new(1.145f, 0.075f), new(1.12f, 0.08f)], Paint.Gold, 72);
        Town(mesh, middle + new Vector3(0, 0, 0.10f));
        mesh.GlassDome(middle + new Vector3(0, 0, 0.13f), 1.03f, new(Colour.Linear(0xA8DCF6))
        {
            Glow = 0.62f,
            Gloss = 0.2f,
            Pattern = (uv, c) => Vector3.Lerp(c, Colour.Linear(0x6FB8EA), uv.Y * 0.9f),
        });

        var chimney = plot.Box(0.30f, 0.30f, 0.30f, 0.30f, 2.30f, Paint.Brick(0xC9604A));
        chimney.Band(2.24f, 0.09f, Paint.White, 0.04f);
        mesh.Smoke(new(0.45f, 0.45f, chimney.Top + 0.06f));

        // Finished globes leave the factory on a conveyor belt, and a sledge takes them away.
        plot.Box(1.94f, 2.52f, 0.36f, 0.40f, 0.20f, Paint.Dark);
        plot.Box(1.96f, 2.50f, 0.32f, 0.43f, 0.02f, Paint.Plaster(0x6A7288), 0.225f);
        mesh.Put(Globe(0xE9508C), new(2.12f, 2.64f, 0.245f));
        mesh.Put(Globe(0x3FA0D8), new(2.12f, 2.82f, 0.245f));
        mesh.Put(WinterThings.Sledge(0x2F86C8), new(1.50f, 2.80f, Plot.Slab), heading: 12, scale: 1.7f);
        mesh.Put(Globe(0xF5A92E), new(1.36f, 2.76f, 0.19f), scale: 1.1f);
        mesh.Put(Globe(0x3FAE7A), new(1.56f, 2.80f, 0.19f), scale: 1.1f);
        foreach (var (u, v, height) in new[] { (0.34f, 2.74f, 0.74f), (2.78f, 0.44f, 0.86f), (2.76f, 0.90f, 0.62f) })
            mesh.Pine(u, v, height, seed: (int)(u * 9));
        foreach (var (u, v, size) in new[] { (0.66f, 2.76f, 0.13f), (2.78f, 1.50f, 0.15f), (2.74f, 2.30f, 0.18f), (2.80f, 2.02f, 0.12f) })
            mesh.SnowHeap(u, v, size, size * 0.7f);
        return mesh;
    }

    private static void Town(Mesh mesh, Vector3 ground)
    {
        mesh.Lathe(ground, [new(1.02f, 0), new(0.80f, 0.06f), new(0.40f, 0.13f), new(0, 0.16f)], Snow.White with { Glow = 0.25f }, 48);
        // walls and roofs are read with the index of houses, so they need at least as many
        // entries, or the loop throws.
        uint[] walls = [0xFFD86A, 0xFF9E84, 0x9ADCC0, 0xFFFFFF, 0xF0A8C8, 0x9AC8F0, 0xFFC28A];
        uint[] roofs = [0xE8503C, 0x3F6FC0, 0xE8503C, 0x2F9A88, 0x7A5AC0, 0xE8503C, 0x3F6FC0];
        (float U, float V, float Size)[] houses = [(-0.58f, 0.14f, 0.24f), (-0.34f, -0.42f, 0.28f), (0.16f, -0.62f, 0.24f),
            (-0.06f, -0.06f, 0.26f), (-0.16f, 0.50f, 0.24f), (0.52f, -0.22f, 0.24f), (-0.62f, -0.22f, 0.22f)];
        var plot = new Plot(1, 1);
        for (var i = 0; i < houses.Length; i++)
        {
            var (u, v, size) = houses[i];
            // Follows the hill roughly, higher in the middle. The house at (-0.58, 0.14) gets 0.13
            // - 0.12 * 0.356 = 0.087 and starts 0.04 lower, so that its base is sunk into the
            // slope.
            var rise = 0.13f - 0.12f * (u * u + v * v);
            var house = plot.Box(u - size / 2, v - size / 2, size, size * 0.86f, size * (i % 3 == 0 ? 1.25f : 0.85f),
                Paint.Plaster(walls[i]) with { Glow = 0.2f }, rise - 0.04f);
            house.Gable(size * 0.62f, Paint.Lacquer(roofs[i]), Paint.Plaster(walls[i]), alongV: i % 2 == 0, overhang: 0.03f);
            // Height, direction and overhang repeat those of the gable; change them together, or
            // the snow leaves the roof.
            house.SnowOnGable(size * 0.62f, i % 2 == 0, 0.03f, 0.62f, 0.035f, i);
            foreach (var wall in house.Walls)
                for (var k = 0; k < 2; k++) wall.Panel(wall.Width * (0.18f + k * 0.40f), size * 0.34f, size * 0.22f, size * 0.28f, 0.008f,
                    WarmWindows.Amber);
        }

        var works = plot.Box(0.22f, 0.26f, 0.34f, 0.30f, 0.17f, Red, 0.04f);
        works.Band(0.15f, 0.03f, Paint.White, 0.015f);
        for (var i = 0; i < 3; i++) works.Left.Panel(0.04f + i * 0.10f, 0.05f, 0.06f, 0.07f, 0.008f, WarmWindows.Amber);
        plot.Mesh.Ellipsoid(new(0.39f, 0.41f, works.Top), new(0.13f), Paint.Lamp(0xFFE27A), 16);
        plot.Mesh.Glow(new(0.39f, 0.41f, works.Top + 0.08f));
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + 0.6f);
            var reach = 0.46f + 0.36f * Noise.Hash(i, 4);
            plot.Mesh.Lathe(new(cos * reach, sin * reach, 0.02f), [new(0.08f, 0.06f), new(0.035f, 0.16f), new(0.062f, 0.16f), new(0.025f,
                0.25f),
                new(0.045f, 0.25f), new(0, 0.36f)], Paint.Plaster(0x3F9F64) with { Glow = 0.15f }, 10);
        }
        for (var i = 0; i < 46; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            // The square root spreads the flakes evenly over the disc, where a plain factor would
            // crowd the middle. With hashes from 0 to 1, reach is at most 0.86, so 1 - reach *
            // reach stays positive, and the highest flakes end 0.04 below a sphere of radius 1,
            // inside the glass.
            var (reach, z) = (0.86f * MathF.Sqrt(Noise.Hash(i, 7)), Noise.Hash(i, 8));
            plot.Mesh.Ellipsoid(new(cos * reach, sin * reach, 0.26f + z * (MathF.Sqrt(1 - reach * reach) - 0.30f)), new(0.021f),
                new(Vector3.One) { Glow = 0.8f }, 5);
        }
        mesh.Merge(plot.Mesh, ground);
    }

    /// <summary>Builds a small snow globe, 0.17 high.</summary>
    private static Mesh Globe(uint foot)
    {
        var mesh = new Mesh();
        mesh.Lathe(Vector3.Zero, [new(0.070f, 0), new(0.055f, 0.045f), new(0, 0.045f)], Paint.Lacquer(foot), 18, sharp: true);
        mesh.Ellipsoid(new(0, 0, 0.105f), new(0.072f), new(Colour.Linear(0xB4E2FA))
        {
            Gloss = 0.9f,
            Glow = 0.4f,
            Pattern = (uv, c) => uv.Y > 1.75f + 0.12f * MathF.Sin(uv.X * 4) ? Vector3.One : c,
        }, 16);
        // The tree stands off the middle so that it breaks through the ball: its axis is 0.064
        // away and the cone's radius is 0.025, which takes it to 0.089, past the ball's 0.072.
        mesh.Lathe(new(0.045f, 0.045f, 0.08f), [new(0.025f, 0), new(0, 0.055f)], Paint.Plaster(0x3F9F64), 8);
        return mesh;
    }

    private static SkiaSharp.SKBitmap GlobeSign() => Signs.Draw(1.5f, 0x3F6FB0, (canvas, width, height) =>
    {
        using var paint = new SkiaSharp.SKPaint { Color = Tint.Of(0xD8F2FF), IsAntialias = true };
        canvas.DrawCircle(width / 2, height * 0.42f, height * 0.34f, paint);
        paint.Color = Tint.Of(0xFFC83C);
        // The foot starts at 0.72 and is drawn after the ball, so it covers the ball's lower edge
        // at 0.76.
        canvas.DrawRect(width / 2 - height * 0.26f, height * 0.72f, height * 0.52f, height * 0.14f, paint);
        paint.Color = Tint.Of(0x2F9A60);
        canvas.DrawRect(width / 2 - height * 0.12f, height * 0.40f, height * 0.24f, height * 0.20f, paint);
        canvas.DrawRect(width / 2 - height * 0.06f, height * 0.22f, height * 0.12f, height * 0.20f, paint);
    });
}
