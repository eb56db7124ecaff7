/*
 * Builds stones, basalt, mud, snowdrifts and firs for the cold and rocky ground. Works lists the
 * variants as builders, and their seeds and flags choose the shape and the extras, such as a frog
 * or a spoon. SnowyFir is the shared part: it makes one tree at the centre (0.5, 0.5), and
 * SnowyRocks, FirWood and LonelyFir merge it with offsets from there. It is public, so a change to
 * its centre or size also reaches callers outside this class.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Things that lie on rock, mud and snow.</summary>
public sealed class Northland : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("boulders",
            () => Boulders(0), () => Boulders(1), () => Boulders(2), () => Boulders(3, areAsleep: true)),
        .. GridObject.Scenery("snowyBoulders",
            () => Boulders(0, hasBushes: false).InSnow(), () => Boulders(1, hasBushes: false).InSnow(),
            () => Boulders(2, hasBushes: false).InSnow(), () => Boulders(3, hasBushes: false).InSnow()),
        .. GridObject.Scenery("basaltSteps",
            () => BasaltSteps(0, 1, 1), () => BasaltSteps(5, 1, 0.2f), () => BasaltSteps(9, 0.1f, 1, hasSpoon: true)),
        .. GridObject.Scenery("mudPuddle", () => MudPuddle(0), () => MudPuddle(2), () => MudPuddle(4, hasFrog: true)),
        .. GridObject.Scenery("snowdrift", () => SnowyRocks(0), () => SnowyRocks(3), () => Snowdrift(0xE0453A)),
        .. GridObject.Scenery("snowyFir", () => FirWood(0), () => FirWood(1), () => FirWood(2, isEdge: true), () => FirWood(3, hasTracks: true),
            LonelyFir),
    ];

    /// <summary>Builds three large stones that lean on each other. They can have closed eyes.</summary>
    private static Mesh Boulders(int seed, bool areAsleep = false, bool hasBushes = true)
    {
        var mesh = new Mesh();
        (float U, float V, float Size)[] stones = seed switch
        {
            0 => [(0.38f, 0.40f, 0.30f), (0.70f, 0.46f, 0.20f), (0.46f, 0.76f, 0.16f)],
            1 => [(0.56f, 0.34f, 0.26f), (0.34f, 0.60f, 0.22f), (0.68f, 0.72f, 0.15f)],
            2 => [(0.40f, 0.56f, 0.28f), (0.66f, 0.36f, 0.22f), (0.74f, 0.70f, 0.14f)],
            _ => [(0.46f, 0.40f, 0.32f), (0.30f, 0.74f, 0.17f), (0.78f, 0.58f, 0.18f)],
        };
        for (var i = 0; i < stones.Length; i++)
        {
            var (u, v, size) = stones[i];
            // Three numbers are set aside for each variant, so stones of different variants don't
            // share a rock seed.
            mesh.Rock(new(u, v, 0), size, i + (seed * 3), i == 1 ? 0xA8B4C8u : 0x97A4BAu);
            if (!areAsleep)
                continue;
            // The eyelid's centre is pushed 1.02 sizes towards the camera, just beyond the stone's
            // surface, so that the stone doesn't hide it.
            var lid = new Vector3(u, v, size * 0.42f) + (Iso.ToCamera * size * 1.02f);
            var paint = Paint.Plaster(0x46506A);
            mesh.Tube(Lid, 0.013f, paint, 12, 6);
            foreach (var lash in new[] { 0.18f, 0.5f, 0.82f })
                mesh.Beam(Lid(lash), Lid(lash) - (Iso.ScreenUp * 0.032f) + (Iso.ScreenRight * 0.04f * (lash - 0.5f)), 0.013f, paint);

            // Runs from left to right over t = 0 to 1 and sags in the middle, which reads as a
            // closed eye. For size 0.32 it spans 0.096 to either side and sags by 0.048. The
            // lashes use the same curve, so they stay attached.
            Vector3 Lid(float t) =>
                lid + (Iso.ScreenRight * size * 0.30f * ((t * 2) - 1)) - (Iso.ScreenUp * size * 0.15f * MathF.Sin(t * MathF.PI));
        }
        // Bushes go between stones 0 and 1, 1 and 2, and 2 and 0, three times over. Starting the
        // blend at 0.35 keeps them away from the first stone's centre.
        for (var i = 0; hasBushes && i < 9; i++)
        {
            var (from, to) = (stones[i % 3], stones[(i + 1) % 3]);
            var place = Vector2.Lerp(new(from.U, from.V), new(to.U, to.V), 0.35f + (0.3f * Noise.Hash(i, seed)));
            mesh.Ellipsoid(new(place, 0.03f), new(0.07f, 0.07f, 0.05f), Paint.Hedge, 8);
        }
        return mesh.AboveGround();
    }

    /// <summary>Builds basalt columns like stairs, with a glowing crack. A teaspoon can lie on top.</summary>
    private static Mesh BasaltSteps(int seed, float fallU, float fallV, bool hasSpoon = false)
    {
        const float Width = 0.115f;
        var mesh = new Mesh();
        var top = Vector3.Zero;
        // The open cell is the neighbour of the middle on the side where the stairs fall more
        // steeply. Equal falls choose row 1.
        var crack = fallU > fallV ? (Column: 1, Row: 0) : (Column: 0, Row: 1);
        // This is the foot formula from the loop below, worked out for the open cell: 1.53 is 0.87
        // * 1.76. If the spacing changes there, the glow must move too.
        var glow = new Vector3(0.48f + ((crack.Column + (crack.Row * 0.5f)) * 1.76f * Width), 0.48f + (crack.Row * 1.53f * Width), 0.08f);
        mesh.Ellipsoid(glow, new(0.14f, 0.14f, 0.04f), Paint.Lamp(0xFF8A1E), 10);
        for (var row = -2; row <= 2; row++)
        {
            for (var column = -2; column <= 2; column++)
            {
                // Odd rows shift by half a column and rows are 0.87 apart, which makes a
                // honeycomb. For row -1 the remainder is -1, so it shifts by -0.5, which fits the
                // same pattern.
                var (u, v) = (column + (row % 2 * 0.5f), row * 0.87f);
                // The distance limit rounds off the block: row 2 keeps column 1, at 2.01, and
                // drops column 2, at 2.65.
                if (new Vector2(u, v).Length() > 2.1f || (column, row) == crack)
                    continue;
                // Columns get lower towards positive u and v, and the larger of the two decides.
                // With both falls at 1, the middle gets 0.34 and column 2 of row 0 gets 0.12,
                // before the noise is added.
                var height = 0.12f + (0.11f * (2 - Math.Max(u * fallU, v * fallV))) + (0.12f * Noise.Hash(column, row, seed));
                var foot = new Vector3(0.48f + (u * 1.76f * Width), 0.48f + (v * 1.76f * Width), 0);
                // Six sides make the column a hexagon. Swapping row and column in the hash gives
                // the colour a different draw from the height, except where both are equal.
                mesh.Lathe(foot, [new(Width, 0), new(Width, height - 0.02f), new(Width * 0.86f, height), new(0, height)],
                    Paint.Plaster(Noise.Hash(row, column, seed) > 0.5f ? 0x5E6474u : 0x727A8E), 6);
                // Remembers the highest column built so far, because the spoon must lie on it and
                // the noise decides which one that is.
                if (height > top.Z)
                    top = foot with { Z = height };
            }
        }
        if (!hasSpoon)
            return mesh;
        mesh.Ellipsoid(top + new Vector3(-0.03f, 0.03f, 0.02f), new(0.055f, 0.040f, 0.018f), Paint.Metal(0xE8EEF4), 8);
        mesh.Beam(top + new Vector3(0, 0, 0.02f), top + new Vector3(0.14f, -0.10f, 0.03f), 0.020f, Paint.Metal(0xE8EEF4));
        return mesh;
    }

    /// <summary>Builds a bubbling mud puddle. One of its bubbles can be a frog.</summary>
    private static Mesh MudPuddle(int turn, bool hasFrog = false)
    {
        var mesh = new Mesh();
        // The three layers have the same outline at different sizes. Each smaller one lies higher,
        // so the larger one shows as a rim around it.
        Sheet(1.16f, 0.004f, 0.004f, Paint.Plaster(0x9A6844));
        Sheet(1, 0.010f, 0.030f, Paint.Plaster(0x8A5A3A));
        Sheet(0.86f, 0.032f, 0.034f, Paint.Lacquer(0x6E4428));

        void Sheet(float size, float edge, float middle, Material paint) => mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // The noise is read on a circle, through cos and sin, so the outline meets itself
            // after a full turn. The turn argument moves that circle and so changes the shape.
            var reach = size * 0.40f * t * (0.82f + (0.36f * Noise.Smooth(new Vector2(cos + turn + 3, sin + 3) * 1.3f)));
            // Here t is 0 in the middle and 1 at the edge, and the square keeps the middle flat:
            // layer 1 drops from 0.030 to 0.010.
            return new(0.5f + (cos * reach), 0.5f + (sin * reach), middle + ((edge - middle) * t * t));
        }, paint, 40, 6);
        // A large and a small bubble, and the ring that a burst one has left.
        (float Right, float Down, float Size)[] bubbles = [(-0.07f, -0.02f, 0.13f), (0.13f, 0.05f, 0.055f)];
        foreach (var (i, (right, down, size)) in bubbles.Index())
        {
            var place = new Vector3(0.5f + down + right, 0.5f + down - right, 0.02f);
            mesh.Ellipsoid(place, new(size, size, size * 0.62f), Paint.Lacquer(hasFrog && i == 0 ? 0x7DB538u : 0x7C4E2Eu), 18);
            mesh.Tube(t => place + new Vector3(MathF.Cos(t * MathF.Tau), MathF.Sin(t * MathF.Tau), 0) * (size + 0.035f) + new Vector3(0, 0, 0.012f),
                0.007f, Paint.Lacquer(0x94623C), 24, 5);
            // The eyes belong to the first, large bubble, which is also the one painted green.
            if (!hasFrog || i > 0)
                continue;
            foreach (var side in new[] { -1, 1 })
            {
                // Adding 0.055 to both u and v brings the eyes to the front, while the side term,
                // with opposite signs, spreads them across the screen.
                var eye = place + new Vector3(0.055f + (side * 0.045f), 0.055f - (side * 0.045f), size * 0.62f);
                mesh.Ellipsoid(eye, new(0.036f), Paint.White, 10);
                mesh.Ellipsoid(eye + new Vector3(0.020f, 0.020f, 0.010f), new(0.018f), Paint.Dark, 8);
            }
        }
        // The stones are 1.9 radians apart, so the fifth, at 7.6, has passed a full turn and lands
        // between the first and the second.
        for (var i = 0; i < 5; i++)
            mesh.Rock(new(0.5f + (0.40f * MathF.Cos(turn + (i * 1.9f))), 0.5f + (0.40f * MathF.Sin(turn + (i * 1.9f))), 0), 0.035f + (0.008f * i),
                i + turn, 0x7E6E72);
        mesh.Smoke(new(0.5f, 0.5f, 0.16f));
        return mesh;
    }

    /// <summary>Builds a snowdrift over a sledge and a ski, with a waving left mitten.</summary>
    private static Mesh Snowdrift(uint wool)
    {
        var mesh = new Mesh();
        // The wool colour also seeds the drift: 0xE0453A gives 5. Another colour can therefore
        // change the shape of the snow.
        mesh.Dune(0.46f, 0.48f, 0.46f, 0.30f, (int)(wool % 7), 0xF4FAFF);
        mesh.Dune(0.70f, 0.66f, 0.28f, 0.16f, 3, 0xF4FAFF);
        foreach (var v in new[] { 0.24f, 0.40f })
            mesh.Tube(Shaping.Bow(new(0.62f, v, 0.10f), new(0.80f, v, 0.12f), new(1.00f, v, 0.12f), new(0.90f, v, 0.26f)), 0.024f,
                Paint.Lacquer(0xE0453A), 14, 8);
        // The seat spans v from 0.22 to 0.42, so it rests across both runners at 0.24 and 0.40.
        mesh.Box(new(0.70f, 0.22f, 0.17f), new(0.09f, 0, 0), new(0, 0.20f, 0), new(0, 0, 0.03f), Paint.Wood);
        mesh.Tube(Shaping.Bow(new(0.26f, 0.42f, 0.08f), new(0.22f, 0.36f, 0.3f), new(0.20f, 0.34f, 0.44f), new(0.28f, 0.42f, 0.54f)),
            0.030f,
            Paint.Lacquer(0xFFC83C), 14, 8);
        // Rounds off the tip, so it must stay at the last point of the curve above.
        mesh.Ellipsoid(new(0.28f, 0.42f, 0.54f), new(0.030f), Paint.Lacquer(0xFFC83C), 8);
        var wrist = new Vector3(0.56f, 0.58f, 0.16f);
        mesh.Lathe(wrist, [new(0.060f, 0), new(0.066f, 0.09f), new(0.050f, 0.10f)], Paint.White, 14);
        // The hand reaches down to 0.075 above the wrist and the cuff up to 0.10, so they overlap
        // without a gap.
        mesh.Ellipsoid(wrist + new Vector3(0, 0, 0.19f), new(0.078f, 0.078f, 0.115f), Paint.Plaster(wool), 14);
        // The thumb is moved along the screen's right, so that it shows beside the hand and not in
        // front of it.
        mesh.Ellipsoid(wrist + (Iso.ScreenRight * 0.085f) + new Vector3(0, 0, 0.15f), new(0.034f, 0.034f, 0.058f), Paint.Plaster(wool), 10);
        return mesh.AboveGround();
    }

    /// <summary>Builds stones under thick snow between small firs.</summary>
    private static Mesh SnowyRocks(int seed)
    {
        var mesh = new Mesh();
        foreach (var (u, v, size) in new[] { (0.42f, 0.44f, 0.24f), (0.70f, 0.62f, 0.15f) })
        {
            mesh.Rock(new(u, v, -0.02f), size, seed + (int)(u * 9), 0x93A5C2);
            // The snow cap is centred at 0.66 of the size and is 0.34 high, so its top is at
            // exactly one size above the ground.
            mesh.Ellipsoid(new(u, v, size * 0.66f), new(size * 0.80f, size * 0.80f, size * 0.34f), Snow.White, 16);
        }
        // Offsets count from the fir's own centre: this one stands at (0.80, 0.24), beside the
        // stones.
        mesh.Merge(SnowyFir(0.82f, seed, hasTracks: false), new(0.30f, -0.26f, 0));
        mesh.Merge(SnowyFir(0.66f, seed + 1, hasTracks: false), new(-0.28f, 0.18f, 0));
        mesh.Merge(SnowyFir(0.44f, seed + 2, hasTracks: false), new(-0.04f, 0.36f, 0));
        return mesh.AboveGround();
    }

    /// <summary>
    /// Places firs from Woodland and ignores the sizes given there, drawing heights from the hash
    /// instead. With tracks, at most four trees are built and the fourth carries them; with fewer
    /// places there are no tracks.
    /// </summary>
    private static Mesh FirWood(int seed, bool hasTracks = false, bool isEdge = false)
    {
        var mesh = new Mesh();
        foreach (var (i, (u, v, _)) in (isEdge ? Woodland.Edge(seed) : Woodland.Crowd(seed)).Index())
        {
            // Positions vary, because regular rows of thin trees would be visible.
            var aside = 0.26f * (Noise.Hash(i, seed, 4) - 0.5f);
            var isClimbed = hasTracks && i == 3;
            if (!hasTracks || i < 4)
            {
                // The fixed 1.31 is just above 1.30, which a hash of 1 would give, so the climbed
                // fir stands out.
                var height = isClimbed ? 1.31f : 0.78f + (0.52f * Noise.Hash(i, seed, 5));
                // Half a unit is taken off because SnowyFir already stands at 0.5.
                mesh.Merge(SnowyFir(height, seed + i, isClimbed), new(u + aside - 0.5f, v - aside - 0.5f, 0));
            }
        }
        return mesh;
    }

    /// <summary>Builds a tall fir with two small ones.</summary>
    private static Mesh LonelyFir()
    {
        var mesh = new Mesh();
        mesh.Merge(SnowyFir(1.28f, 7, hasTracks: false), new(-0.06f, -0.06f, 0));
        mesh.Merge(SnowyFir(0.56f, 8, hasTracks: false), new(0.40f, 0.02f, 0));
        mesh.Merge(SnowyFir(0.40f, 9, hasTracks: false), new(0.10f, 0.38f, 0));
        return mesh;
    }

    /// <summary>Builds a fir with snow on its branches. Tracks can lead around it three times and then up.</summary>
    public static Mesh SnowyFir(float height, int seed, bool hasTracks = true)
    {
        const int skirts = 5;
        var mesh = new Mesh();
        mesh.Pine(0.5f, 0.5f, height, 0x2B7256, seed);
        for (var skirt = 0; skirt < skirts; skirt++)
        {
            // Skirts go from bottom to top, getting higher and narrower. At height 1 the first
            // starts at 0.46 with a reach of 0.33, the last at 0.956 with a reach of 0.102.
            var share = skirt / (float)skirts;
            var (top, reach) = (height * (0.46f + (0.62f * share)), ((1 - share) * height * 0.285f) + 0.045f);
            var lobes = 8 - skirt;
            // The lambda reads the loop variable skirt, so it gives the right shape only if it is
            // called before the loop moves on.
            mesh.Sheet((around, t) =>
            {
                var angle = (around * MathF.Tau) + seed + skirt;
                var (sin, cos) = MathF.SinCos(angle);
                // Round lobes of different lengths.
                var lobe = MathF.Abs(MathF.Sin(lobes * angle / 2));
                // The noise is sampled on a circle, so the edge closes after a full turn. The
                // absolute value in the lobe does the same for odd lobe counts, where the sine
                // changes sign.
                var uneven = Noise.Smooth(new Vector2(cos + 3, sin + 3) * 2.2f, seed + skirt) - 0.5f;
                var edge = reach * (0.60f + (0.24f * MathF.Sqrt(lobe)) + (0.22f * uneven));
                // Thickens the snow by 0.030 in the middle and thins it to nothing at the edge.
                // The maximum keeps rounding from putting a negative number under the root.
                var pillow = 0.030f * MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(t, 6)));
                // Longer lobes also hang lower, because the fall grows with edge / reach; the
                // slope stays the same all round.
                var fall = height * 0.215f * t * edge / reach;
                // The outermost row drops another 0.012, which folds the rim down.
                return new(0.5f + (cos * edge * t), 0.5f + (sin * edge * t), top - fall + pillow - (t >= 1 ? 0.012f : 0));
            }, Snow.White, 48, 8);
        }
        mesh.Ellipsoid(new(0.5f, 0.5f, height * 0.965f), new(0.034f, 0.034f, 0.050f), Snow.White, 10);
        // The prints lie on the ground and spiral inwards: 21 steps of 0.57 radians make about 1.9
        // turns, while the distance shrinks from 0.44 to 0.314.
        for (var step = 0; hasTracks && step < 22; step++)
        {
            var (sin, cos) = MathF.SinCos(step * 0.57f);
            var reach = 0.44f - (0.006f * step);
            mesh.Ellipsoid(new(0.5f + (cos * reach), 0.5f + (sin * reach), 0), new(0.026f, 0.026f, 0.006f), Paint.Plaster(0xA9C6E6), 8);
        }
        return mesh;
    }
}
