using System.Numerics;

namespace Harborside.Studio;

/// <summary>Colours of the sand between turf and sea, and of a desert that ends in a beach.</summary>
/// <param name="fringe">The gradual edge of turf that has no banks.</param>
public sealed class Beach(IslandMap map, Earth earth, Coast coast, Topsoil topsoil, Fringe? fringe)
{
    private readonly Surface _soil = map.Soil;
    private readonly bool _isAdrift = map.IsAdrift;

    /// <summary>Returns the colour of sand, which is the same below the water.</summary>
    /// <param name="land">Distance of the position from the waterline, in tiles.</param>
    public Vector3 SandAt(Vector2 p, float land)
    {
        // The game darkens wet sand, because the waterline moves with the waves.
        var sand = Surfaces.Beach(p, land + 0.12f);
        return earth.Shore is { } shore ? Vector3.Lerp(earth.Bank, shore, (sand.Y - 0.3f) / 0.45f) : sand;
    }

    public Vector3 ColourAt(Vector2 p, float land, float turf)
    {
        var sand = SandAt(p, land);
        if (_soil == Surface.Sand) sand = Blown(sand, p, land);
        if (_isAdrift && land > 0.4f) sand = Strewn.Letters(p, sand);
        var bank = fringe is not null || _soil == Surface.Sand ? coast.StepAt(p) : 1;
        var shade = turf > 0 ? 0 : coast.ShadeAt(p) * bank * 0.75f;
        sand = Vector3.Lerp(sand, sand * new Vector3(0.62f, 0.60f, 0.72f), shade);
        return fringe?.Over(p, sand, () => topsoil.ColourAt(p, 1), coast.StepAt(p)) ?? sand;
    }

    /// <summary>Returns the colour of a desert near the coast. Without a step, desert and beach merge gradually.</summary>
    public Vector3 DesertAt(Vector2 p, float land, float turf)
    {
        var step = coast.StepAt(p);
        var slide = 1.6f * (1 - step);
        var firm = Noise.Step(0, 0.02f + slide, turf + 0.5f * slide * (Noise.Cloud(p * 0.35f, 13) - 0.5f));
        var sand = topsoil.ColourAt(p, turf);
        if (firm < 1) sand = Vector3.Lerp(Blown(Surfaces.Beach(p, land), p, land), sand, firm);
        // There is a hollow in front of the step, from which the ground rises.
        var hollow = Noise.Step(0.7f, 1.3f, turf) * Noise.Step(3, 1.5f, turf);
        sand *= Vector3.Lerp(Vector3.One, Vector3.Lerp(new(1.08f, 1.11f, 1.20f), new(0.90f, 0.84f, 0.80f), hollow), step * Noise.Step(3, 1.5f, turf));
        return firm > 0 ? Green(sand, p, land) : sand;
    }

    /// <summary>Adds the wind ripples of the desert and grass down to the waterline.</summary>
    private Vector3 Blown(Vector3 sand, Vector2 p, float land) =>
        Green(sand * (1 + 0.10f * Surfaces.Ripple(p) * Noise.Step(0.5f, 1.3f, land)), p, land);

    private Vector3 Green(Vector3 sand, Vector2 p, float land) => topsoil.Oasis?.Over(sand, p, land) ?? sand;
}
