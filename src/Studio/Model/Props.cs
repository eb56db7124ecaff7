/*
 * Adds small furnishings straight to an existing mesh or plot, so they share its coordinates.
 * Path, Pool and Parasol take a Plot and use its slab height, while the others take a Mesh and
 * positions in it. Flag draws its first cloth through Cloth, which can also be called with another
 * phase to get a different moment of the waving.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Small things that stand on a plot.</summary>
public static class Props
{
    public static void Path(this Plot plot, float u, float v, float sizeU, float sizeV) =>
        plot.Box(u, v, sizeU, sizeV, 0.012f, Paint.Paving);

    public static void Pool(this Plot plot, float u, float v, float sizeU, float sizeV)
    {
        plot.Box(u, v, sizeU, sizeV, 0.035f, Paint.White);
        // The water lies 0.002 above the white box, because faces at the same height would
        // flicker. The inset leaves a rim of 0.05, so both sizes must exceed 0.10.
        plot.Mesh.Quad(new(u + 0.05f, v + 0.05f, Plot.Slab + 0.037f), new(sizeU - 0.10f, 0, 0), new(0, sizeV - 0.10f, 0), Paint.Water);
    }

    public static void Parasol(this Plot plot, float u, float v, uint colour)
    {
        plot.Mesh.Lathe(new(u, v, 0), [new(0.012f, 0), new(0.012f, 0.36f)], Paint.White, 8);
        var (cloth, other) = (Paint.Plaster(colour), Paint.White);
        plot.Mesh.Lathe(new(u, v, 0.28f), [new(0.20f, 0), new(0.12f, 0.07f), new(0, 0.11f)],
            cloth with { Pattern = Segments(other.Colour) }, 24);
        plot.Mesh.Lathe(new(u + 0.22f, v, Plot.Slab), [new(0.07f, 0.10f), new(0.07f, 0.12f), new(0, 0.12f)], Paint.White, 12);
    }

    public static void Lamp(this Mesh mesh, float u, float v, float height = 0.56f, float ground = 0)
    {
        // Height is measured from z = 0, not from the ground, so the pole is shortened by the
        // ground: 0.56 on ground at 0.025 gives 0.535. The bulb and cap then meet its end.
        mesh.Lathe(new(u, v, ground), [new(0.032f, 0), new(0.028f, 0.05f), new(0.012f, 0.07f), new(0.012f, height - ground)], Paint.Dark, 8);
        mesh.Ellipsoid(new(u, v, height + 0.03f), new(0.042f), Paint.Lamp(0xFFF0B0), 8);
        mesh.Lathe(new(u, v, height + 0.055f), [new(0.038f, 0), new(0, 0.035f)], Paint.Dark, 8);
        mesh.Glow(new(u, v, height + 0.03f));
    }

    public static void Bench(this Mesh mesh, float u, float v)
    {
        mesh.Box(new(u, v, 0.07f), new(0.30f, 0, 0), new(0, 0.10f, 0), new(0, 0, 0.02f), Paint.Wood);
        mesh.Box(new(u, v - 0.01f, 0.10f), new(0.30f, 0, 0), new(0, 0.015f, 0), new(0, 0, 0.08f), Paint.Wood);
        foreach (var x in new[] { 0.03f, 0.25f }) mesh.Box(new(u + x, v, 0), new(0.02f, 0, 0), new(0, 0.09f, 0), new(0, 0, 0.07f),
            Paint.Dark);
    }

    public static void Fence(this Mesh mesh, Vector3 from, Vector3 to, Material material, float height = 0.13f)
    {
        // This counts the gaps; the loop sets one more post. A length of 0.50 gives 5 gaps of 0.10
        // and 6 posts. At least one gap prevents a division by zero when both ends are close or
        // equal.
        var posts = Math.Max(1, (int)((to - from).Length() / 0.09f));
        for (var i = 0; i <= posts; i++)
        {
            var foot = Vector3.Lerp(from, to, i / (float)posts);
            mesh.Beam(foot, foot + new Vector3(0, 0, height), 0.026f, material);
        }
        foreach (var z in new[] { 0.35f, 0.78f })
            mesh.Beam(from + new Vector3(0, 0, height * z), to + new Vector3(0, 0, height * z), 0.016f, material);
    }

    /// <summary>Adds a flag on a pole, and a mark from which the game knows where to let it wave.</summary>
    public static void Flag(this Mesh mesh, Vector3 foot, float height, uint colour)
    {
        mesh.Lathe(foot, [new(0.012f, 0), new(0.010f, height), new(0, height + 0.015f)], Paint.White, 8);
        mesh.Cloth(foot + new Vector3(0, 0, height), colour);
        // The mark repeats the position and colour given to Cloth, so that a waving cloth can take
        // the place of the still one; keep them equal.
        mesh.Marks.Add(new("flag", foot + new Vector3(0, 0, height), colour));
    }

    /// <summary>Adds the cloth of a flag.</summary>
    /// <param name="wave">The phase of the waves, from 0 to 1.</param>
    public static void Cloth(this Mesh mesh, Vector3 top, uint colour, float wave = 0)
    {
        for (var i = 0; i < 6; i++)
            mesh.Quad(Edge(i), Edge(i + 1) - Edge(i), new(0, 0, 0.14f), Paint.Plaster(colour));

        // Neighbouring strips share an edge, so the cloth has no gaps. A wave of 1 shifts the sine
        // by a full turn and matches 0, which lets an animation loop.
        Vector3 Edge(int k) => top + new Vector3(k * 0.035f, -k * 0.014f + MathF.Sin(k * 1.3f - wave * MathF.Tau) * 0.018f, -0.15f);
    }

    /// <summary>
    /// Dividing by the cloth's radius of 0.2 turns the length along the rim into an angle, and then
    /// into one of eight segments. An even number keeps the colours alternating where the circle
    /// closes.
    /// </summary>
    private static Pattern Segments(Vector3 other) => (uv, colour) => MathF.Floor(uv.X / 0.2f / (MathF.Tau / 8)) % 2 == 0 ? colour : other;
}
