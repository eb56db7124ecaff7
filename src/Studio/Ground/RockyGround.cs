using System.Numerics;

namespace Harborside.Studio;

/// <summary>Level rock lies in steps and ends with whole slabs, which stand above the soil. Only snow lies on them.</summary>
public sealed class RockyGround(DistanceField field, Surface soil, Earth earth, LavaFlow? lava, Vector3? crater)
{
    private const float Height = 0.085f, Snow = 0.07f;

    // The step of snow, above all slabs.
    private const float Covered = 20;

    // Slabs reach so far beyond the tiles that are theirs.
    private const float Reach = 0.6f;

    private static readonly Vector3 Bank = Colour.Linear(0xAEB2BC), Rime = Colour.Linear(0xE8F4FF), Drift = Colour.Linear(0xC4DCF8);

    /// <summary>None where no rock is near.</summary>
    public Vector3? ColourAt(Vector2 p, Func<Vector2, Vector3> soilAt)
    {
        if (field.At(p) <= -Reach) return null;
        var (step, isInner) = StepAt(p);
        if (step == Covered) return Surfaces.Stepped(soilAt(p), Drift, p, q => StepAt(q).Step == Covered ? 1 : 0, Snow);
        var top = step == 0 ? soilAt(p) : Glow(Surfaces.ColourOf(Surface.Rock, p) * earth.Rock, p);
        if (soil == Surface.Snow) return Surfaces.Stepped(top, Rime, p, q => StepAt(q).Step, Height);
        return isInner ? top : Surfaces.Stepped(top, earth.Rock * Bank, p, q => StepAt(q).Step, Height);
    }

    private (float Step, bool IsInner) StepAt(Vector2 p)
    {
        if (soil == Surface.Snow)
        {
            var dust = Noise.Cloud(p * 0.7f, 27) + 0.06f * Noise.Smooth(p * 3, 28);
            if (field.At(p) + 0.3f * (dust - 0.5f) < 0.05f || dust < earth.Dusting) return (Covered, false);
        }
        var (middle, step, isInner) = Slabs.At(p);
        var isBare = soil == Surface.Snow || (field.At(middle) > 0.05f && Noise.Smooth(middle * 0.9f, 27) > earth.Dusting)
            || lava?.SeepageAt(middle) > 0;
        return (isBare ? 1 + step : 0, isInner);
    }

    /// <summary>Near a volcano the cracks are still hot.</summary>
    private Vector3 Glow(Vector3 rock, Vector2 p)
    {
        if (crater is not { } middle) return rock;
        var heat = 0.62f * Noise.Step(12, 7, Vector2.Distance(p, new(middle.X, middle.Y))) * Noise.Step(0.38f, 0.60f, Noise.Cloud(p * 0.4f, 29));
        heat = MathF.Max(heat, lava?.SeepageAt(p) ?? 0);
        if (heat <= 0) return rock;
        var near = Slabs.Crack(p, 0.02f, 0.30f) * heat;
        var crack = Slabs.Crack(p, 0.085f * heat - 0.03f, 0.03f);
        rock = Vector3.Lerp(rock, Colour.Linear(0xC8381A), 0.62f * near * near);
        var ember = Vector3.Lerp(Colour.Linear(0x9A2C1C), Colour.Linear(0xFF6A1E), Noise.Step(0.4f, 0.7f, heat));
        return Vector3.Lerp(rock, heat * crack > 0.8f ? Colour.Linear(0xFFC84E) : ember, crack);
    }
}
