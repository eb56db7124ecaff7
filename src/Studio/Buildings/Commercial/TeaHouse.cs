/*
 * Builds one mesh of a round pavilion: a saucer as ground, posts with rails, an urn in the middle
 * and a cup as roof, with seats outside the posts. Pavilion chains the heights from foot to floor
 * to the rim of the cup, and Cup, Urn and Seat add their parts relative to the point they are
 * given. The entrance lies in the direction of 45 degrees, which the gap in the rails, the steps,
 * the tap and the clock share.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class TeaHouse : ICatalogue
{
    private static readonly Material China = Paint.Lacquer(0xFFFBF4), Mint = Paint.Lacquer(0x8FE0C0), Rim = Paint.Gold;
    private static readonly Material Sugar = Paint.Plaster(0xFFFFFF) with
    {
        Pattern = (uv, c) => c * (0.88f + 0.16f * Noise.Hash((int)(uv.X * 90), (int)(uv.Y * 90))),
    };

    public IEnumerable<IStudioWork> Works => GridObject.Building("teaHouse", 2, Pavilion);

    /// <summary>A tea house on 2×2 tiles in an upside-down cup. All chairs face the volcano.</summary>
    private static Mesh Pavilion()
    {
        var mesh = Copperware.Yard(2).Mesh;
        var foot = new Vector3(0.98f, 0.98f, Plot.Slab);
        // The profile climbs the outside, turns over the edge at 0.945 and runs back in to the
        // axis at 0.13, the same height that floor adds below. The limits in the pattern are tied
        // to these heights: gold above 0.172 covers the edge, which peaks at 0.20.
        mesh.Lathe(foot, [new(0.52f, 0), new(0.50f, 0.05f), new(0.70f, 0.08f), new(0.90f, 0.15f), new(0.945f, 0.19f), new(0.92f, 0.20f),
            new(0.80f, 0.155f), new(0.66f, 0.13f), new(0, 0.13f)], China with
            {
                Pattern = (uv, c) => uv.Y > 0.172f ? Rim.Colour : uv.Y > 0.140f && uv.Y < 0.160f ? Mint.Colour : c,
            }, 72);

        var floor = foot + new Vector3(0, 0, 0.13f);
        mesh.Lathe(floor, [new(0.50f, 0), new(0.50f, 0.045f), new(0, 0.045f)], Paint.Tiles(0xD8F4E4, 0.125f), 48, sharp: true);
        const int posts = 8;
        const float reach = 0.44f, height = 0.80f;
        for (var i = 0; i < posts; i++)
        {
            // Half a step puts the posts at 22.5, 67.5 degrees and so on, so that a gap and not a
            // post faces the steps at 45.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / posts);
            var post = floor + new Vector3(cos * reach, sin * reach, 0);
            mesh.Lathe(post, [new(0.036f, 0), new(0.036f, 0.08f), new(0.024f, 0.10f), new(0.024f, height - 0.06f), new(0.04f, height)],
                Mint, 14);
        }
        const float opening = 0.125f;   // as a share of the circumference: the opening at the steps
        foreach (var (z, thick) in new[] { (0.21f, 0.020f), (0.13f, 0.013f) })
            mesh.Tube(t =>
            {
                // The rail starts at 0.125 + 0.0625 = 0.1875 of a turn, or 67.5 degrees, and ends
                // at 1.0625, or 22.5 degrees. Both are posts, because the opening is one eighth
                // and there are eight of them; another number of posts needs another opening.
                var (sin, cos) = MathF.SinCos((0.125f + opening / 2 + t * (1 - opening)) * MathF.Tau);
                return floor + new Vector3(cos * reach, sin * reach, z);
            }, thick, Mint, 48, 8);
        Urn(mesh, floor + new Vector3(0, 0, 0.045f));
        Cup(mesh, floor + new Vector3(0, 0, height));

        foreach (var degrees in new[] { -28f, 4f, 86f, 118f, 150f })
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            Seat(mesh, floor + new Vector3(cos * 0.68f, sin * 0.68f, 0.01f));
        }

        // Two lumps of sugar serve as steps.
        foreach (var (place, high, heading) in new[] { (1.64f, 0.18f, 8f), (1.79f, 0.09f, 32f) })
        {
            // The lump is built round its own origin, so that the heading turns it on the spot.
            // The one value place serves as both u and v, which keeps the steps on the diagonal.
            var lump = new Mesh();
            lump.Box(new(-0.08f, -0.08f, 0), new(0.16f, 0, 0), new(0, 0.16f, 0), new(0, 0, high), Sugar);
            mesh.Put(lump, new(place, place, Plot.Slab), heading);
        }
        foreach (var (u, v) in new[] { (0.18f, 1.82f), (1.82f, 0.18f) })
        {
            mesh.Lathe(new(u, v, Plot.Slab), [new(0.07f, 0), new(0.10f, 0.13f), new(0.085f, 0.14f), new(0, 0.12f)], Copperware.Copper, 20);
            mesh.Crown(new(u, v, 0.25f), new(0.115f), 0x43993F, 4);
            mesh.Crown(new(u, v, 0.39f), new(0.075f), 0x5CA832, 5);
        }
        return mesh;
    }

    /// <summary>Adds the upside-down cup, which stands on its rim.</summary>
    private static void Cup(Mesh mesh, Vector3 rim)
    {
        var glaze = China with
        {
            Pattern = (uv, c) =>
            {
                // Turns uv.X into a share of the circumference at radius 0.60, times 14. The
                // absolute sine makes one bow per unit, so a whole number here lets the pattern
                // close round the cup.
                var x = uv.X / (MathF.Tau * 0.60f) * 14;
                var scallop = 0.115f + 0.045f * MathF.Abs(MathF.Sin(x * MathF.PI));
                // The first match wins, so the order runs from the rim upwards: gold to 0.035,
                // mint to the bows, which swing between 0.115 and 0.16, a gold line of 0.018, then
                // the plain glaze.
                return uv.Y < 0.035f ? Rim.Colour : uv.Y < scallop ? Mint.Colour : uv.Y < scallop + 0.018f ? Rim.Colour : c;
            },
        };
        mesh.Lathe(rim, [new(0.54f, 0.01f), new(0.60f, 0), new(0.595f, 0.03f), new(0.565f, 0.14f), new(0.53f, 0.28f), new(0.45f, 0.42f),
            new(0.32f, 0.51f), new(0.24f, 0.535f)], glaze, 64);
        mesh.Lathe(rim, [new(0.25f, 0.52f), new(0.26f, 0.60f), new(0.235f, 0.61f), new(0.22f, 0.55f), new(0, 0.55f)], China, 48);
        var (right, up) = (Iso.ScreenRight, Vector3.UnitZ);
        mesh.Tube(Shaping.Bow(rim + right * 0.55f + up * 0.12f, rim + right * 0.98f + up * 0.02f, rim + right * 0.92f + up * 0.58f,
            rim + right * 0.44f + up * 0.41f), 0.045f, China, 30, 12);
        mesh.Turn(rim + up * 0.54f, up, [new(0.055f, 0), new(0.055f, 0.20f), new(0.085f, 0.25f), new(0.06f, 0.25f), new(0.04f, 0.2f)],
            Copperware.Copper, 20);
        mesh.Smoke(rim + up * 0.82f);
        for (var i = 0; i < 18; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 18);
            mesh.Ellipsoid(rim + new Vector3(cos * 0.57f, sin * 0.57f, -0.015f), new(0.026f), Paint.Lamp(0xFFE08A), 8);
        }
        Wall.Facing(mesh, rim + up * 0.20f, 0.545f, 45, 0.3f).ClockThatStoppedAt(4, 0.15f, 0.07f, 0.135f, Rim);
    }

    /// <summary>Adds the urn. It glows, because it would be dark below the roof otherwise.</summary>
    private static void Urn(Mesh mesh, Vector3 foot)
    {
        var copper = Copperware.Copper with { Glow = 0.42f };
        // The pipe on top ends 0.8 above the foot, which itself lies 0.045 above the floor. The
        // rim of the cup is 0.80 above the floor, so the pipe ends 0.045 higher, inside the cup.
        mesh.Lathe(foot, [new(0.13f, 0), new(0.13f, 0.03f), new(0.07f, 0.06f), new(0.20f, 0.13f), new(0.225f, 0.24f), new(0.20f, 0.34f),
            new(0.10f, 0.41f), new(0.045f, 0.43f), new(0.045f, 0.8f)], copper, 36);
        foreach (var (z, radius) in new[] { (0.33f, 0.212f), (0.15f, 0.215f) }) mesh.Ring(foot + new Vector3(0, 0, z), new(radius, 0, 0),
            new(0, radius, 0), 0.014f, Rim with { Glow = 0.4f }, 36, 8);
        var tap = foot + new Vector3(0.14f, 0.14f, 0.20f);
        mesh.Beam(tap, tap + new Vector3(0.07f, 0.07f, 0), 0.034f, Rim);
        mesh.Beam(tap + new Vector3(0.07f, 0.07f, 0.05f), tap + new Vector3(0.07f, 0.07f, -0.06f), 0.030f, Rim);
        mesh.Glow(foot + new Vector3(0.16f, 0.16f, 0.30f), 0xFFC070);
    }

    /// <summary>Adds a chair with its back to the viewer, and a small table.</summary>
    private static void Seat(Mesh mesh, Vector3 place)
    {
        var chair = new Mesh();
        var red = Paint.Lacquer(0xF0604C);
        foreach (var u in new[] { -0.05f, 0.05f })
            foreach (var v in new[] { -0.05f, 0.05f }) chair.Beam(new(u, v, 0), new(u, v, 0.10f), 0.020f, red);
        chair.Box(new(-0.065f, -0.065f, 0.10f), new(0.13f, 0, 0), new(0, 0.13f, 0), new(0, 0, 0.025f), red);
        chair.Plate(new(-0.06f, 0, 0.20f), new(0, 0.068f, 0), new(0, 0, 0.085f), new(-0.022f, 0, 0),
            [new(-1, -1), new(1, -1), new(1, 0.2f), new(0.6f, 0.8f), new(0, 1), new(-0.6f, 0.8f), new(-1, 0.2f)], red);
        // The back is at negative u, so the chair faces u until it is turned here. The fixed
        // heading gives the chairs one common view, wherever they stand round the saucer. The
        // table goes straight into the main mesh, so its offset is not turned with the chair.
        mesh.Put(chair, place, heading: 225);
        var table = place - new Vector3(0.14f, 0.02f, 0);
        mesh.Lathe(table, [new(0.05f, 0), new(0.014f, 0.02f), new(0.014f, 0.12f), new(0.085f, 0.125f), new(0.085f, 0.145f),
            new(0, 0.145f)], Paint.White, 18, sharp: true);
        mesh.Lathe(table + new Vector3(0, 0, 0.145f), [new(0.020f, 0), new(0.034f, 0.035f), new(0.026f, 0.035f), new(0, 0.02f)], Mint, 12);
    }
}
