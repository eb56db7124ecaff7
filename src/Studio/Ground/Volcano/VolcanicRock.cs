using System.Numerics;

namespace Harborside.Studio;

/// <summary>Materials of volcanoes: burnt rock at the top, then ash, and rusty rock at the foot.</summary>
public sealed class VolcanicRock(LavaFlow lava, IReadOnlyList<Cone> cones)
{
    public static readonly Vector3 Scree = Colour.Linear(0x5E4E58);

    private static readonly Vector3 Ash = Colour.Linear(0x8E7E88), Basalt = Colour.Linear(0x665963), Rust = Colour.Linear(0x7A5650),
        Burnt = Colour.Linear(0x382E36), Wall = Colour.Linear(0x3B2A38), Ember = Colour.Linear(0xFF9040);

    /// <summary>Material between the rocks.</summary>
    public Material Slope { get; } = new(Scree)
    {
        Pattern = (p, scree) => Lit(p, scree * Cinders(p), lava, cones),
    };

    /// <summary>
    /// Increases the contrast. The sides of a volcano must differ more than those of buildings to be recognisable from afar.
    /// </summary>
    public static Vector3 Deepen(Vector3 colour)
    {
        if (colour.X > 0.6f) return colour;
        var light = (colour.X + colour.Y + colour.Z) / 3;
        return colour * Vector3.Lerp(new(0.42f, 0.38f, 0.52f), new(1.24f, 1.15f, 1.06f), Noise.Step(0.03f, 0.34f, light));
    }

    /// <summary>Returns the material of a rock, which has a single colour.</summary>
    public Material CragAt(Vector3 foot)
    {
        var p = new Vector2(foot.X, foot.Y);
        var tone = Noise.Hash((int)(p.X * 64), (int)(p.Y * 64), 40);
        var down = Nearest(cones, p).Share + 0.5f * (Noise.Cloud(p * 0.4f, 42) - 0.5f);
        var rock = Vector3.Lerp(Basalt, Ash, Noise.Step(0.2f, 0.6f, down)) * (0.92f + 0.16f * tone);
        rock = Vector3.Lerp(rock, Rust * (0.9f + 0.25f * tone), Noise.Step(0.70f, 1.02f, down + 0.07f * tone));
        return new(Lit(p, rock, lava, cones)) { Pattern = Weathered };
    }

    /// <summary>
    /// Returns the volcano to which a position belongs, and its distance from the middle as a share of the distance to the foot.
    /// </summary>
    public static (Cone Cone, float Share) Nearest(IReadOnlyList<Cone> cones, Vector2 p)
    {
        var (nearest, share) = (cones[0], cones[0].ShareAt(p));
        for (var i = 1; i < cones.Count; i++)
            if (cones[i].ShareAt(p) is var other && other < share) (nearest, share) = (cones[i], other);
        return (nearest, share);
    }

    private static float Cinders(Vector2 p)
    {
        var cinder = Noise.Cell(p * 5.5f, 71);
        return (0.72f + 0.45f * Noise.Hash(cinder.X, cinder.Y, 72) + 0.4f * (cinder.Away.Y - cinder.Away.X)) * (cinder.Edge < 0.09f ? 0.6f : 1);
    }

    /// <summary>Adds layers and a few cracks.</summary>
    private static Vector3 Weathered(Vector2 side, Vector3 rock)
    {
        var layer = side.Y * 3.4f + 0.7f * Noise.Smooth(side * new Vector2(0.8f, 0.5f), 47) + 0.15f * side.X;
        var tone = 0.91f + 0.14f * Noise.Hash((int)MathF.Floor(layer), 3) + 0.12f * (Noise.Cloud(side * 3.5f, 71) - 0.5f);
        if (layer - MathF.Floor(layer) < 0.09f && Noise.Smooth(side * new Vector2(1.5f, 3), 48) > 0.42f) tone *= 0.76f;
        var crack = Noise.Cell(side * new Vector2(1.5f, 1.0f) + new Vector2(0.25f * Noise.Smooth(side * 5, 49)), 50).Edge;
        if (crack < 0.035f && Noise.Smooth(side * 0.9f, 51) > 0.50f) tone *= crack < 0.02f ? 0.66f : 1.14f;
        return rock * tone;
    }

    /// <summary>Darkens rock near lava, and adds the glow of the lava.</summary>
    private static Vector3 Lit(Vector2 p, Vector3 rock, LavaFlow lava, IReadOnlyList<Cone> cones)
    {
        var heat = lava.HeatAt(p);
        // One side of the volcano is sunny, the opposite one dark.
        var flank = Vector2.Normalize(p - Nearest(cones, p).Cone.Place);
        rock *= Vector3.Lerp(new(0.74f, 0.70f, 0.82f), new(1.10f, 1.06f, 1.03f), Noise.Step(-0.95f, 0.35f, flank.Y * 0.86f - flank.X * 0.5f));
        rock = Vector3.Lerp(rock, Burnt, 0.62f * Noise.Step(-3.6f, -1.0f, heat));
        var glow = Noise.Step(-1.4f, 0.4f, heat);
        for (var i = 0; i < cones.Count; i++)
        {
            // The inner wall of the crater is dark at the top and lit by the lava at the bottom.
            var away = cones[i].ShareAt(p) / cones[i].RimShare;
            rock = away < 0.99f ? Wall : Vector3.Lerp(rock, Burnt, 0.65f * Noise.Step(2.1f, 1.1f, away));
            glow += away < 0.99f ? 2.2f * Noise.Step(0.92f, 0.5f, away) : 0.30f * Noise.Step(2, 1, away);
        }
        return rock + Ember * 0.24f * glow;
    }
}
