/*
 * Offers a broken statue foot on 2×2 tiles, with stairs to its big toe and a pot of varnish. Foot
 * builds the plinth first, mirrors it if asked, and only then adds the foot, stairs and pot at
 * positions chosen for that case. Stone models the foot in clay and plants it with grass and
 * flowers; the Toes table drives its toes, nails and the tufts between them. Stairs and Pot add to
 * the mesh they are given, and the nail and the varnish share the colour Pink.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class StoneFoot : ICatalogue
{
    private const float Size = 0.92f, Plinth = 0.12f;
    private const uint Pink = 0xFF5FA0;
    /// <summary>
    /// Ordered from the big toe outwards. Stone takes neighbouring entries to find the gaps, and
    /// tells the big toe by X &gt; 0.3, so both the order and that limit matter when a toe is
    /// changed.
    /// </summary>
    private static readonly (float X, float Reach, float Thick)[] Toes =
        [(0.36f, 0.90f, 0.185f), (0.09f, 0.90f, 0.128f), (-0.125f, 0.80f, 0.120f), (-0.32f, 0.66f, 0.112f), (-0.49f, 0.47f, 0.105f)];

    public IEnumerable<IStudioWork> Works => GridObject.Building("stoneFoot", 2, Foot);

    /// <summary>The foot of a huge statue on 2×2 tiles. One toenail is painted; a pot of nail varnish stands beside it.</summary>
    private static Mesh Foot(bool isMirrored)
    {
        var mesh = new Mesh();
        var marble = Paint.Tiles(0xC9AE8C, 0.30f);
        Vector2[] slab = [new(-0.90f, -0.90f), new(0.90f, -0.90f), new(0.90f, 0.34f), new(0.76f, 0.52f), new(0.80f, 0.66f),
            new(0.58f, 0.90f), new(-0.66f, 0.90f), new(-0.74f, 0.78f), new(-0.90f, 0.74f)];
        mesh.Plate(new(1, 1, 0), Vector3.UnitX, Vector3.UnitY, new(0, 0, Plinth), slab, marble);
        // The same outline, 3.5% larger and 0.45 of the height, makes a low step of 0.054 round
        // the plinth.
        mesh.Plate(new(1, 1, 0), Vector3.UnitX * 1.035f, Vector3.UnitY * 1.035f, new(0, 0, Plinth * 0.45f), slab, Paint.Plaster(0xA88E74));
        mesh.Rock(new(1.78f, 1.80f, 0), 0.10f, 4, 0xC9AE8C);
        mesh.Rock(new(1.62f, 1.92f, 0), 0.055f, 7, 0xC9AE8C);

        var weeds = new Mesh();
        // Only the first bush, of size 0.11, passes the limit for flowers.
        foreach (var (u, v, size) in new[] { (0.24f, 1.62f, 0.11f), (0.40f, 1.74f, 0.07f), (0.22f, 1.40f, 0.06f), (1.76f, 0.30f, 0.09f),
            (1.80f, 0.46f, 0.06f) })
            weeds.Bush(u, v, size, 0x6DA838, (int)(u * 20), flowers: size > 0.1f);
        // The bushes are modelled at height 0 and raised together. The 0.01 sinks them into the
        // plinth so that no gap shows.
        mesh.Merge(weeds, new(0, 0, Plinth - 0.01f));

        // Mirroring would make it a right foot, so it is rotated instead.
        var (heading, foot, stairs, pot) = isMirrored
            ? (72, new Vector2(1.27f, 0.87f), new Vector2(0.36f, 1.30f), new Vector2(0.62f, 1.70f))
            : (12, new Vector2(0.88f, 0.80f), new Vector2(0.84f, 1.50f), new Vector2(1.24f, 1.80f));
        // Only the plinth, rocks and weeds are in the mesh at this point. Anything added above
        // this line is mirrored as well; anything below needs its own position in both cases.
        if (isMirrored) mesh = mesh.Mirrored();
        mesh.Put(Stone(), new(foot, Plinth - 0.01f), heading);
        Stairs(mesh, new(stairs, Plinth));
        Pot(mesh, new(pot, Plinth));
        return mesh;
    }

    /// <summary>Builds the left foot; its big toe is on the side of v.</summary>
    private static Mesh Stone()
    {
        // In the clay, x runs across the foot, y up and z towards the toes. In the finished mesh
        // these become y, z and x, multiplied by Size, which is why the plants below are given in
        // another order.
        var mesh = Clay.Model(Size, figure =>
        {
            var foot = Shape.Melt(0.22f,
                Shape.Ball(new(0, 0.24f, -0.64f), new Vector3(0.32f, 0.27f, 0.32f)),
                Shape.Limb(new(0, 0.42f, -0.48f), new(0.02f, 1.40f, -0.54f), 0.29f, 0.28f),
                Shape.Limb(new(0.06f, 0.44f, -0.34f), new(0.15f, 0.22f, 0.42f), 0.27f, 0.21f),
                Shape.Limb(new(-0.10f, 0.20f, -0.56f), new(-0.29f, 0.14f, 0.28f), 0.22f, 0.18f),
                Shape.Ball(new(0.32f, 0.17f, 0.40f), 0.21f),
                Shape.Ball(new(0.27f, 0.56f, -0.50f), 0.10f));
            // Each toe starts at 0.86 of its X and ends at the full X, so the toes spread. The big
            // toe goes from 0.31 to 0.36.
            foreach (var (x, reach, thick) in Toes)
                foot = foot.With(Shape.Melt(0.06f, Shape.Limb(new(x * 0.86f, 0.15f, 0.28f), new(x, thick * 1.1f, reach - 0.06f),
                    thick * 0.92f, thick * 0.86f), Shape.Ball(new(x, thick * 1.02f, reach), thick * 1.04f)), 0.03f);
            // The surface where it has broken off, and a crack below.
            var air = new Shape(p => MathF.Max(MathF.Max(1.00f + p.X * 0.7f, 0.96f - p.X * 0.5f + (p.Z + 0.5f) * 0.4f),
                1.02f - (p.Z + 0.5f) * 0.8f) - p.Y, new(0, 9, 0), 9);
            // The shape air holds the points above the highest of three slanted planes, so taking
            // it away leaves a break with three facets. Over the ankle, at x = 0 and z = −0.5, the
            // planes give 1.00, 0.96 and 1.02, so the leg ends at 1.02 although its limb goes up
            // to 1.40.
            figure.Add(foot.Carved(p => 0.05f * Crack(p), 0.06f).Without(air, 0.005f), new(0xF4EADA)
            {
                Pattern = (p, c) => c * (0.90f + 0.10f * Noise.Cloud(new Vector2(p.X, p.Y) * 4) + 0.08f * Noise.Smooth(new Vector2(p.X,
                    p.Y) * 40)),
            });
            // Nails are placed and sized in multiples of the toe's thickness, so they follow
            // changes in the table. Only the first toe, with X = 0.36, gets the glossy pink.
            foreach (var (x, reach, thick) in Toes)
                figure.Add(Shape.Ball(new(x, thick * 1.55f, reach + thick * 0.52f), new Vector3(0.70f, 0.38f, 0.60f) * thick),
                    new(x > 0.3f ? Pink : 0xFFF8E8) { Gloss = x > 0.3f ? 0.8f : 0.2f });
        }, 0.024f);

        // Five toes have four gaps, so the loop stops one entry early.
        for (var i = 0; i + 1 < Toes.Length; i++)
        {
            // The tuft lies midway between two toes and 0.17 behind their mean reach. For the
            // first gap that is (0.73, 0.235, 0.20) before the scaling by Size.
            var gap = new Vector3((Toes[i].Reach + Toes[i + 1].Reach) * 0.5f - 0.17f, (Toes[i].X + Toes[i + 1].X) * 0.5f + 0.01f,
                0.20f - 0.015f * i) * Size;
            mesh.Crown(gap, new(0.11f, 0.050f, 0.055f), 0x6DA838, i);
            mesh.Crown(gap + new Vector3(0.10f, 0, -0.08f), new(0.07f, 0.045f, 0.05f), 0x5C9A34, i + 9);
        }
        // The grass sits at height 1.00, just under the broken surface at about 1.02, so it seems
        // to grow out of the break.
        mesh.Crown(new Vector3(-0.50f, 0.02f, 1.00f) * Size, new(0.20f, 0.19f, 0.09f), 0x7DB538, 3);
        for (var i = 0; i < 7; i++)
        {
            // A turn of 2.4 radians, about 137.5°, spreads the seven flowers round the ring
            // without two of them meeting.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            mesh.Ellipsoid(new Vector3(-0.48f + cos * 0.12f, 0.03f + sin * 0.12f, 1.11f) * Size, new(0.026f), Plants.Blossom(i), 6);
        }
        return mesh;
    }

    /// <summary>
    /// Returns how deep the crack is at a point, from 0 to 1; the caller multiplies it by 0.05. It
    /// is limited to one side of the foot and to heights over 0.44.
    /// </summary>
    private static float Crack(Vector3 p)
    {
        // This wave runs between 0 and 0.5 and repeats every 0.2 of height. At y = 0.5 it is 0 and
        // the crack's centre is at z = −0.46; at y = 0.6 it is 0.5 and the centre moves to −0.515.
        // The depth falls to 0 at 0.032 from the centre.
        var zigzag = MathF.Abs(p.Y * 5 - MathF.Floor(p.Y * 5) - 0.5f);
        var line = p.Z + 0.46f + 0.16f * zigzag - (p.Y - 0.5f) * 0.25f;
        return p.X > 0 && p.Y > 0.44f ? MathF.Max(0, 1 - MathF.Abs(line) / 0.032f) : 0;
    }

    /// <summary>Adds stairs up to the big toe.</summary>
    private static void Stairs(Mesh mesh, Vector3 foot)
    {
        const int steps = 5;
        for (var i = 0; i < steps; i++)
        {
            var step = foot + new Vector3(i * 0.115f, 0, 0);
            // Steps rise by 0.070 up to 0.35. Treads are 0.125 deep but only 0.115 apart, so they
            // overlap; the last is 0.26 deep and serves as a platform.
            var (high, deep) = ((i + 1) * 0.070f, i + 1 == steps ? 0.26f : 0.125f);
            mesh.Box(step + new Vector3(0, 0, high - 0.028f), new(deep, 0, 0), new(0, 0.22f, 0), new(0, 0, 0.028f), Paint.Wood);
            foreach (var v in new[] { 0.015f, 0.185f })
                mesh.Box(step + new Vector3(0.02f, v, 0), new(0.028f, 0, 0), new(0, 0.028f, 0), new(0, 0, high - 0.02f), Paint.Trunk);
        }
        // The 0.35 is the height of the top step, 5 × 0.070, and must change with the number or
        // height of the steps.
        Vector3 low = foot + new Vector3(0.03f, 0.215f, 0), top = foot + new Vector3(0.68f, 0.215f, 0.35f);
        mesh.Beam(low, low + new Vector3(0, 0, 0.25f), 0.026f, Paint.Trunk);
        mesh.Beam(top - new Vector3(0, 0, 0.35f), top + new Vector3(0, 0, 0.18f), 0.026f, Paint.Trunk);
        // The handrail climbs to 0.53 at 0.46, where the platform begins (4 × 0.115), and the next
        // beam goes on level to the upper post.
        mesh.Beam(low + new Vector3(0, 0, 0.24f), foot + new Vector3(0.46f, 0.215f, 0.53f), 0.024f, Paint.Wood);
        mesh.Beam(foot + new Vector3(0.46f, 0.215f, 0.53f), top + new Vector3(0, 0, 0.18f), 0.024f, Paint.Wood);
    }

    /// <summary>Adds a pot of nail varnish with a large paintbrush.</summary>
    private static void Pot(Mesh mesh, Vector3 foot)
    {
        var paint = Paint.Lacquer(Pink);
        mesh.Lathe(foot, [new(0.080f, 0), new(0.080f, 0.14f), new(0.088f, 0.145f), new(0.074f, 0.15f)], Paint.Steel, 24, sharp: true);
        // The varnish is a disc at 0.135, a little below the rim at 0.15, so the edge of the pot
        // stays visible.
        mesh.Lathe(foot, [new(0.078f, 0.135f), new(0, 0.135f)], paint, 24);
        for (var i = 0; i < 5; i++)
        {
            // Angles run from 0.1 to 1.62 radians, so the drips hang from just a quarter of the
            // rim.
            var (sin, cos) = MathF.SinCos(0.1f + i * 0.38f);
            var rim = foot + new Vector3(cos * 0.085f, sin * 0.085f, 0.145f);
            mesh.Tube(t => rim - new Vector3(0, 0, t * (0.04f + 0.05f * Noise.Hash(i, 3))), 0.014f, paint, 6, 8);
        }
        var brush = new Mesh();
        brush.Box(new(-0.018f, -0.075f, 0), new(0.036f, 0, 0), new(0, 0.15f, 0), new(0, 0, 0.09f), Paint.Plaster(0xFFF0D0));
        // The paint is 0.004 wider than the bristles on each side, so it covers their lower part
        // instead of lying in the same plane.
        brush.Box(new(-0.022f, -0.079f, -0.005f), new(0.044f, 0, 0), new(0, 0.158f, 0), new(0, 0, 0.045f), paint);
        brush.Box(new(-0.024f, -0.082f, 0.085f), new(0.048f, 0, 0), new(0, 0.164f, 0), new(0, 0, 0.05f), Paint.Steel);
        brush.Beam(new(0, 0, 0.13f), new(0, 0, 0.34f), 0.042f, Paint.Lacquer(0x2F9AB8));
        // The brush is modelled upright with its bristles at the origin, then tilted about that
        // point by 1.35 radians, about 77°, so it lies almost flat.
        mesh.Put(brush.Tilted(Vector3.Zero, Vector3.UnitY, 1.35f), foot + new Vector3(0.12f, 0.02f, 0.03f), heading: -20);
    }
}
