/*
 * Models a bar under half a coconut, in two colourings. Bar builds the counter, posts, glasses and
 * stools straight into one mesh around middle, then places the result of Coconut on the posts.
 * Coconut models the nut upright, with its filling, straw and cherry, and tilts the whole only at
 * the end. Stool adds to the mesh it is given, while Coconut returns a new one.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class CoconutBar : ICatalogue
{
    /// <summary>
    /// The noise runs twelve times as fast along uv.X as along uv.Y, which draws it out into
    /// fibres.
    /// </summary>
    private static readonly Material Husk = Paint.Plaster(0x8A5630) with
    {
        Pattern = (uv, c) => c * (0.62f + 0.65f * Noise.Smooth(new Vector2(uv.X * 60, uv.Y * 5))),
    };

    public IEnumerable<IStudioWork> Works => GridObject.Building("coconutBar", 1,
        () => Bar(0xFF5CA0, 0x2FB0A8),
        () => Bar(0x2FA8E0, 0xF5A92E));

    /// <summary>A bar on 1×1 tile in half a coconut, with stools of different heights. A stolen minute hand holds the cherry.</summary>
    private static Mesh Bar(uint straw, uint cushions)
    {
        var mesh = new Mesh();
        var middle = new Vector3(0.40f, 0.40f, 0);
        var bamboo = Paint.Plaster(0xE6C060) with
        {
            Pattern = (uv, c) =>
            {
                // Canes are 0.062 wide, and place runs from 0 to 1 across one. At uv.X = 0.093,
                // cane is 1.5 and place 0.5, so the shade is at its brightest, 1.12; at the edges
                // it is 0.70. The hash shifts the knots of a cane, so that they don't line up with
                // its neighbours.
                var cane = uv.X / 0.062f;
                var place = cane - MathF.Floor(cane);
                var knot = uv.Y * 9 + Noise.Hash((int)MathF.Floor(cane), 1) * 3;
                return c * (knot - MathF.Floor(knot) < 0.14f ? 0.66f : 0.70f + 0.42f * MathF.Sin(place * MathF.PI));
            },
        };
        mesh.Lathe(middle, [new(0.27f, 0), new(0.27f, 0.27f)], bamboo, 40);
        mesh.Lathe(middle, [new(0.27f, 0.26f), new(0.335f, 0.26f), new(0.335f, 0.30f), new(0, 0.30f)], Paint.Wood, 40, sharp: true);
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + 0.15f);
            // The posts start inside the counter top and end inside the shell, which at this
            // radius is roughly 0.1 lower than their tips, so neither end shows.
            mesh.Beam(middle + new Vector3(cos * 0.25f, sin * 0.25f, 0.28f), middle + new Vector3(cos * 0.22f, sin * 0.22f, 0.72f), 0.036f,
                bamboo);
        }
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(0.2f + i * 0.42f);
            mesh.Lathe(middle + new Vector3(cos * 0.285f, sin * 0.285f, 0.30f), [new(0.018f, 0), new(0.030f, 0.07f), new(0, 0.06f)],
                Paint.Lamp(i % 2 == 0 ? 0xFF9A3Cu : 0x6ADCA0u), 10);
        }
        mesh.Put(Coconut(straw), middle + new Vector3(0, 0, 0.96f), heading: 45);
        Stool(mesh, new(0.86f, 0.46f, 0), 0.34f, cushions, 0.062f);
        Stool(mesh, new(0.72f, 0.76f, 0), 0.13f, cushions, 0.085f);
        Stool(mesh, new(0.40f, 0.88f, 0), 0.44f, cushions, 0.040f);
        mesh.Beam(new(0.33f, 0.88f, 0.30f), new(0.47f, 0.88f, 0.30f), 0.024f, Paint.Wood);
        return mesh;
    }

    /// <summary>Builds half a coconut, tilted towards u so that its milk is visible.</summary>
    private static Mesh Coconut(uint straw)
    {
        var (nut, mesh) = (new Mesh(), new Mesh());
        const float radius = 0.40f;
        // Gives a profile point for an angle measured from the bottom of the shell: 0 is the
        // lowest point, and a quarter turn is the widest, at height 0.
        Vector2 Shell(float angle, float scale) => new(MathF.Sin(angle) * radius * scale, -MathF.Cos(angle) * radius * 1.05f * scale);
        // The last angle, 1.62, is just past a quarter turn, so the rim ends at about 0.02, where
        // the white flesh begins.
        nut.Lathe(Vector3.Zero, [.. Enumerable.Range(0, 13).Select(i => Shell(i / 12f * 1.62f, 1))], Husk, 40);
        nut.Lathe(new(0, 0, 0.02f), [new(radius, 0), new(radius * 0.96f, 0.012f), new(radius * 0.80f, 0.012f),
            new(radius * 0.76f, -0.03f)], Paint.Lamp(0xFFFFFF), 40);
        // The milk is slightly wider than the opening in the flesh (0.312 against 0.304), so no
        // gap shows at its edge.
        nut.Lathe(new(0, 0, -0.01f), [new(radius * 0.78f, 0), new(0, 0)], Paint.Lacquer(0xE4F4F0) with { Glow = 0.35f }, 40);
        for (var i = 0; i < 190; i++)
        {
            // Turning by the golden angle and taking the square root of i spreads the hairs evenly
            // without visible rows. A tip lies 0.20 radians nearer the bottom than its root and
            // 10% further out, so the hairs hang down.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var (from, to) = (Shell(1.60f * MathF.Sqrt((i + 0.5f) / 190), 1), Shell(1.60f * MathF.Sqrt((i + 0.5f) / 190) - 0.20f, 1.10f));
            nut.Beam(new(cos * from.X, sin * from.X, from.Y), new(cos * to.X, sin * to.X, to.Y - 0.015f), 0.018f,
                Paint.Plaster(i % 3 == 0 ? 0xB07A48u : 0x6E4224u));
        }
        var tube = Paint.Lacquer(straw) with { Pattern = (uv, c) => (int)(uv.Y * 14) % 2 == 0 ? c : Vector3.One };
        // Both branches meet at t = 0.7, at height 0.442. Change one and the other must follow, or
        // the straw breaks at the bend.
        nut.Tube(t => t < 0.7f ? new(-0.10f, -0.16f, -0.02f + t * 0.66f) : new(-0.10f + (t - 0.7f) * 0.30f, -0.16f - (t - 0.7f) * 0.62f,
            0.442f + (t - 0.7f) * 0.22f),
            0.030f, tube, 30, 10);
        nut.Ellipsoid(new(0.02f, 0.14f, 0.05f), new(0.078f), Paint.Lacquer(0xE8283C), 14);
        nut.MinuteHand(new(0.02f, 0.14f, 0.02f), new(-0.05f, 0.20f, 0.40f), 0.026f);
        // Only what is in nut by now is tilted and copied, so new parts must be added above.
        mesh.Triangles.AddRange(nut.Tilted(Vector3.Zero, Vector3.UnitY, 0.10f).Triangles);
        return mesh;
    }

    private static void Stool(Mesh mesh, Vector3 foot, float height, uint cushion, float radius)
    {
        // The three legs draw in from 1.05 to 0.5 of the seat's radius, and end where the seat
        // begins.
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.5f);
            mesh.Beam(foot + new Vector3(cos, sin, 0) * radius * 1.05f, foot + new Vector3(cos * radius * 0.5f, sin * radius * 0.5f,
                height), 0.024f, Paint.Wood);
        }
        mesh.Lathe(foot + new Vector3(0, 0, height), [new(radius, 0), new(radius * 1.1f, 0.02f), new(radius, 0.045f), new(0, 0.055f)],
            Paint.Lacquer(cushion), 20);
    }
}
