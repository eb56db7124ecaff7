using System.Numerics;

namespace Harborside.Studio;

/// <summary>Level rock. It consists of whole slabs on several levels, which are higher than the soil around them.</summary>
public sealed class RockyGround(DistanceField field, Earth earth, Terrain terrain)
{
    private const float Height = 0.085f;

    // In tiles: how far slabs can extend beyond the tiles of rock. Around a volcano there are single slabs on burnt soil, up to the second
    // distance.
    private const float Reach = 0.6f, Scorched = 2.2f;

    private static readonly Vector3 Ash = new(0.36f, 0.33f, 0.38f);

    // Tint of weathered rock, far from a volcano.
    private static readonly Vector3 Warm = new(0.86f, 0.46f, 0.28f);

    private static readonly Vector3 Bank = Colour.Linear(0xAEB2BC);

    /// <summary>Returns the colour of the rock, or null if there is none.</summary>
    public Vector3? ColourAt(Vector2 p, Func<Vector2, Vector3> soilAt)
    {
        var far = terrain.Volcano?.FarFrom(p) ?? 1;
        if (field.At(p) <= (far < 1 ? -Scorched : -Reach)) return null;
        var (step, isInner) = StepAt(p);
        var tint = terrain.Volcano is not null ? Vector3.Lerp(earth.Rock, Warm, far) : earth.Rock;
        var top = step == 0 ? soilAt(p) * Vector3.Lerp(Vector3.One, Ash, ScorchAt(p, far))
            : Glow(Colour.Saturate(Surfaces.ColourOf(Surface.Rock, p), terrain.Volcano is null ? 1 : 0.35f) * tint, p);
        return isInner ? top : Surfaces.Stepped(top, tint * Bank, p, q => StepAt(q).Step, Height);
    }

    private float ScorchAt(Vector2 p, float far) => far < 1
        ? 0.9f * MathF.Min(1, 1.7f * (1 - far)) * Noise.Step(-Scorched, 0, field.At(p) + 1.6f * (Noise.Cloud(p * 0.9f, 30) - 0.5f)) : 0;

    private (float Step, bool IsInner) StepAt(Vector2 p)
    {
        var (middle, step, isInner) = Slabs.At(p);
        // There is soil on the rock only away from mountains.
        var isSwept = terrain.Volcano?.FarFrom(middle) < 0.95f || (terrain.Volcano is null && terrain.InsideAt(middle) > -0.9f);
        var isBare = (field.At(middle) > 0.05f && (isSwept || Noise.Smooth(middle * 0.9f, 27) > earth.Dusting))
            || (field.At(middle) > 0 && terrain.Volcano?.Lava.SeepageAt(middle) > 0)
            || (isSwept && terrain.Volcano is not null && field.At(middle) > -1.5f
                && Noise.Hash((int)(9 * middle.X), (int)(9 * middle.Y), 33) < 0.2f);
        return (isBare ? 1 + step : 0, isInner);
    }

    /// <summary>Adds the glow of hot cracks near a volcano.</summary>
    private Vector3 Glow(Vector3 rock, Vector2 p)
    {
        if (terrain.Volcano?.Craters.First() is not { } middle) return rock;
        var heat = 0.62f * Noise.Step(12, 7, Vector2.Distance(p, new(middle.X, middle.Y))) * Noise.Step(0.38f, 0.60f, Noise.Cloud(p * 0.4f, 29));
        heat = MathF.Max(heat, terrain.Volcano?.Lava.SeepageAt(p) ?? 0) * Noise.Step(-0.1f, 1.3f, field.At(p));
        if (heat <= 0) return rock;
        var near = Slabs.Crack(p, 0.02f, 0.30f) * heat;
        var crack = Slabs.Crack(p, 0.085f * heat - 0.03f, 0.03f);
        rock = Vector3.Lerp(rock, Colour.Linear(0xC8381A), 0.62f * near * near);
        var ember = Vector3.Lerp(Colour.Linear(0x9A2C1C), Colour.Linear(0xFF6A1E), Noise.Step(0.4f, 0.7f, heat));
        return Vector3.Lerp(rock, heat * crack > 0.8f ? Colour.Linear(0xFFC84E) : ember, crack);
    }
}
