/*
 * Builds a forge with a giant spoon in front of it. Forge sets up the hall and chimney, then
 * passes the shared mesh to Fire, Anvil and Fork, which add their parts in place. Spoon instead
 * returns a new mesh standing at the origin and scaled by its length, so one shape serves for the
 * giant spoon and for the five in the barrel, each placed with its own heading and lean. Polished
 * gives the spoons a painted reflection.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SpoonForge : ICatalogue
{
    private static readonly Vector3 Up = Vector3.UnitZ;

    /// <summary>Polished metal that reflects the sky above, the ground below and a dark horizon. Its uv runs from 0 to 1.</summary>
    private static readonly Material Polished = new(Colour.Linear(0xC8D6E4))
    {
        Gloss = 0.9f,
        Glow = 0.25f,
        Pattern = (uv, c) =>
        {
            // The sine bends the horizon by up to 0.10, so it looks curved. Below 0.42 lies the
            // ground, from 0.42 to 0.50 the dark band and above that the sky. Vector3.Lerp doesn't
            // clamp, so a y slightly below 0 or above 1 just carries the colour ramp on.
            var y = uv.Y + 0.10f * MathF.Sin(uv.X * 6);
            return y < 0.42f ? Vector3.Lerp(c * 0.75f, c * 1.05f, y / 0.42f) : y < 0.50f ? c * 0.45f
                : Vector3.Lerp(new(0.95f, 1.0f, 1.08f), c * new Vector3(0.75f, 0.90f, 1.1f), (y - 0.50f) * 2);
        },
    };

    public IEnumerable<IStudioWork> Works => GridObject.Building("spoonForge", 2, Forge);

    /// <summary>A forge for spoons on 2×2 tiles. A stolen minute hand is used as a poker, and the only fork is behind glass.</summary>
    private static Mesh Forge()
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xA8A0AC, 0.16f), Paint.Plaster(0x7A7486));
        var mesh = plot.Mesh;
        var brick = Paint.Brick(0x9A5044);
        var slate = Paint.RoofTiles(0x5B6C92);
        var hall = plot.Box(0.14f, 0.24f, 1.34f, 0.86f, 0.66f, brick);
        hall.Band(0, 0.08f, Paint.Stone(0x8E8A98), 0.025f);
        hall.Gable(0.44f, slate, brick, trim: Paint.Plaster(0xF4DFC0));
        // The chimney's middle, 0.38 by 0.67, lies on the ridge of the hall, and its base at 0.82
        // is below the roof surface, so no gap shows on the slopes. The pot, glow and smoke below
        // repeat this middle and must move with it.
        var chimney = plot.Box(0.17f, 0.46f, 0.42f, 0.42f, 0.60f, brick, 0.82f);
        chimney.Band(0.50f, 0.06f, Paint.Stone(0xB8AEB8), 0.04f);
        mesh.Lathe(new(0.38f, 0.67f, chimney.Top), [new(0.18f, 0), new(0.15f, 0.10f), new(0.17f, 0.12f), new(0.17f, 0.15f),
            new(0.12f, 0.15f), new(0.11f, 0.06f)], Paint.Plaster(0xD8704A), 24, sharp: true);
        // The glowing disc lies inside the pot, just above the lower end of its inner wall, and so
        // closes the hole.
        mesh.Disc(new(0.38f, 0.67f, chimney.Top + 0.07f), new(0.12f, 0, 0), new(0, 0.12f, 0), Paint.Lamp(0xC8481E), 20);
        mesh.Smoke(new(0.38f, 0.67f, chimney.Top + 0.16f));
        hall.Right.Door(0.50f, Paint.Planks(0x2F8F96), 0.21f, 0.36f);
        hall.Right.Lit(0.14f, 0.20f, 0.22f, 0.22f, Paint.Plaster(0xF4DFC0), snow: false);
        Fire(mesh, hall.Left);
        mesh.Put(Spoon(2.05f), new(1.26f, 1.44f, Plot.Slab), heading: -24, lean: -20);

        Anvil(mesh, new(0.94f, 1.72f, Plot.Slab));
        Fork(mesh, new(1.72f, 1.46f, Plot.Slab));
        mesh.Barrel(new(1.72f, 0.92f, Plot.Slab), Up, 0.11f, 0.22f, isOpen: true);
        for (var i = 0; i < 5; i++)
        {
            // The handles stand in a circle of 0.05 within the barrel's 0.11, and the leans run
            // from -18 to 18 degrees, so the bowls fan out.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            mesh.Put(Spoon(0.38f), new(1.72f + cos * 0.05f, 0.92f + sin * 0.05f, 0.12f), heading: -45 + i * 14, lean: (i - 2) * 9);
        }
        return mesh;
    }

    /// <summary>Adds an arch full of embers, with a hearth in front.</summary>
    private static void Fire(Mesh mesh, Wall wall)
    {
        var (stone, trim) = (Paint.Stone(0x8E8A98), Paint.Plaster(0xB8AEB8));
        // The pattern ignores the base colour and mixes from orange at the bottom to dark red at
        // the top. The noise makes the border ragged, and the clamp keeps the mix between 0 and 1.
        var embers = WarmWindows.Amber with
        {
            Pattern = (uv, _) => Vector3.Lerp(new(1.00f, 0.36f, 0.05f), new(0.45f, 0.05f, 0.03f),
                Math.Clamp(uv.Y * 1.3f + 0.4f * Noise.Smooth(uv * 7) - 0.3f, 0, 1)),
        };
        wall.Arched(0.14f, 0.10f, 0.56f, 0.50f, trim, cross: false, pane: embers);
        // Hearth, ledge and arch are all centred on x 0.42, as is the glow below. The ledge ends
        // at height 0.15, and the coals are scattered from 0.165 upwards to lie on it.
        wall.Panel(0.10f, 0, 0.64f, 0.13f, 0.26f, stone);
        wall.Panel(0.08f, 0.12f, 0.68f, 0.03f, 0.28f, trim);
        for (var i = 0; i < 34; i++)
        {
            // The second argument of Hash differs per axis; with the same one, the three
            // coordinates would rise together and the coals would form a line.
            var coal = wall.Place(0.16f + 0.52f * Noise.Hash(i, 1), 0.165f + 0.05f * Noise.Hash(i, 3), 0.04f + 0.18f * Noise.Hash(i, 2));
            mesh.Ellipsoid(coal, new(0.036f, 0.036f, 0.030f), i % 3 != 0 ? Paint.Plaster(0x4A3A48) : Paint.Lamp(0xFF6A1E), 7);
        }
        mesh.Glow(wall.Place(0.42f, 0.30f, 0.12f), 0xFF9A3C);
        var rest = wall.Place(0.06f, 0, 0.42f);
        mesh.Beam(rest, rest + Up * 0.34f, 0.030f, Paint.Dark);
        // On its way into the fire the hand passes x 0.06 at a height of about 0.35 and 0.42 from
        // the wall, which is the top of the rest.
        mesh.MinuteHand(wall.Place(-0.06f, 0.38f, 0.50f), wall.Place(0.40f, 0.25f, 0.20f), 0.038f);
    }

    /// <summary>Builds a spoon that stands on the end of its handle; its hollow side faces v.</summary>
    private static Mesh Spoon(float length)
    {
        var mesh = new Mesh();
        var handle = Polished with
        {
            Pattern = (uv, c) => uv.X is > 0.58f and < 0.72f ? c * 0.55f : Vector3.Lerp(new(1.02f, 1.06f, 1.1f), c * 0.85f, uv.X),
        };
        // Front and back are separate sheets; face gives the side each one bulges to.
        foreach (var face in new[] { 1, -1 })
        {
            mesh.Sheet((x, t) =>
            {
                var across = x * 2 - 1;
                // Half the width of the handle: 0.048 near the foot, about 0.029 halfway and 0.030
                // at the bowl. The next line narrows the first 5 percent to round off the end.
                var wide = 0.018f + 0.030f * MathF.Pow(1 - t, 2) + 0.012f * t * t;
                wide *= MathF.Min(1, MathF.Sqrt(t * 18 + 0.02f));
                var bend = 0.03f * MathF.Sin(t * MathF.PI);
                // The thickness falls to 0 at across -1 and 1, so both sheets meet in a closed
                // edge. The handle ends at 0.68, above the bowl's lower edge at 0.635, so the two
                // overlap.
                return new Vector3(across * wide, face * 0.012f * (1 - across * across) + bend, t * 0.68f) * length;
            }, handle, 8, 30);
            mesh.Sheet((x, y) =>
            {
                var (across, along) = (x * 2 - 1, y * 2 - 1);
                // Maps the square grid to a disc, with the square's border landing exactly on the
                // unit circle: (1, 1) becomes (0.71, 0.71). The depth is therefore 0 along the rim
                // and 0.075 in the middle.
                var place = new Vector2(across * MathF.Sqrt(1 - along * along / 2), along * MathF.Sqrt(1 - across * across / 2));
                var depth = 0.075f * (1 - place.LengthSquared()) + (face < 0 ? 0.012f : 0);
                return new Vector3(place.X * (0.135f + 0.016f * place.Y), -depth, 0.82f + place.Y * 0.185f) * length;
            }, Polished, 24, 30);
        }
        // The rim repeats the outline formula of the bowl and hides the 0.012 gap between its two
        // sheets; change both together.
        mesh.Tube(t =>
        {
            var (sin, cos) = MathF.SinCos(t * MathF.Tau);
            return new Vector3(cos * (0.135f + 0.016f * sin), -0.004f, 0.82f + sin * 0.185f) * length;
        }, _ => 0.012f * length, Paint.Steel, 48, 8, Vector3.UnitY);
        return mesh;
    }

    private static void Anvil(Mesh mesh, Vector3 foot)
    {
        var iron = Paint.Metal(0x6A7488);
        mesh.Lathe(foot, [new(0.13f, 0), new(0.12f, 0.15f), new(0, 0.15f)], Paint.Trunk, 16, sharp: true);
        // Base, waist and face are stacked from here, each box starting at the height where the
        // one below ends: 0, 0.03 and 0.08.
        var top = foot + Up * 0.15f;
        mesh.Box(top + new Vector3(-0.085f, -0.055f, 0), new(0.17f, 0, 0), new(0, 0.11f, 0), Up * 0.03f, iron);
        mesh.Box(top + new Vector3(-0.045f, -0.035f, 0.03f), new(0.09f, 0, 0), new(0, 0.07f, 0), Up * 0.05f, iron);
        mesh.Box(top + new Vector3(-0.11f, -0.055f, 0.08f), new(0.20f, 0, 0), new(0, 0.11f, 0), Up * 0.06f, iron);
        mesh.Turn(top + new Vector3(0.09f, 0, 0.115f), Vector3.UnitX, [new(0.050f, 0), new(0.034f, 0.07f), new(0, 0.14f)], iron, 14);
        var hot = Paint.Lamp(0xFF8A2E);
        mesh.Beam(top + new Vector3(0.01f, 0, 0.155f), top + new Vector3(-0.20f, 0.06f, 0.165f), 0.020f, hot);
        // The flat blank and the bar before it rest on the anvil's face at 0.14 and together form
        // a spoon in the making.
        mesh.Ellipsoid(top + new Vector3(0.04f, -0.01f, 0.15f), new(0.050f, 0.036f, 0.014f), hot, 10);
        mesh.Beam(foot + new Vector3(0.16f, 0.12f, 0.02f), foot + new Vector3(0.10f, 0.08f, 0.24f), 0.022f, Paint.Wood);
        mesh.Box(foot + new Vector3(0.12f, 0.09f, 0), new(0.09f, 0, 0), new(0, 0.06f, 0), Up * 0.055f, iron);
    }

    /// <summary>Adds the fork in its glass case.</summary>
    private static void Fork(Mesh mesh, Vector3 foot)
    {
        var copper = Paint.Metal(0xE08A50);
        mesh.Lathe(foot, [new(0.20f, 0), new(0.20f, 0.04f), new(0.17f, 0.05f), new(0.17f, 0.15f), new(0.19f, 0.16f), new(0.19f, 0.19f),
            new(0, 0.19f)], Paint.Plaster(0xF4DFC0), 32, sharp: true);
        var stand = foot + Up * 0.19f;
        mesh.GlassTank(stand, 0.165f, 0.46f, Paint.Lacquer(0xC4E6F2) with { Glow = 0.35f });
        mesh.Lathe(stand, [new(0.10f, 0), new(0.10f, 0.03f), new(0, 0.04f)], Paint.Plaster(0xD8343C), 20);
        // The fork is built around the origin as its own mesh, so that one heading turns handle,
        // curve and prongs together.
        var fork = new Mesh();
        fork.Beam(new(0, 0, 0), new(0, 0, 0.20f), 0.026f, Paint.Gold);
        fork.Tube(Shaping.Bow(new(-0.051f, 0, 0.26f), new(-0.05f, 0, 0.18f), new(0.05f, 0, 0.18f), new(0.051f, 0, 0.26f)), 0.014f,
            Paint.Gold, 14, 8);
        // The outer prongs stand at -0.051 and 0.051, where the curved piece ends; the tips reach
        // 0.395 above the stand, below the glass top at 0.46.
        for (var i = 0; i < 4; i++)
            fork.Beam(new(-0.051f + i * 0.034f, 0, 0.215f), new(-0.051f + i * 0.034f, 0, 0.36f), 0.018f, Paint.Gold);
        mesh.Put(fork, stand + Up * 0.035f, heading: -45);
        mesh.Ring(stand + Up * 0.46f, new(0.165f, 0, 0), new(0, 0.165f, 0), 0.016f, copper, 32, 8);
        mesh.Ring(stand + Up * 0.005f, new(0.165f, 0, 0), new(0, 0.165f, 0), 0.016f, copper, 32, 8);
    }
}
