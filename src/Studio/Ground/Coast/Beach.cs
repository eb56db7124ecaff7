using System.Numerics;

namespace Harborside.Studio;

/// <summary>The sand between turf and sea, and how a desert runs out into it.</summary>
/// <param name="fringe">What ends the turf, where it has no banks.</param>
public sealed class Beach(IslandMap map, Earth earth, Coast coast, Topsoil topsoil, Fringe? fringe)
{
    private readonly Surface _soil = map.Soil;
    private readonly bool _isAdrift = map.IsAdrift;

    /// <summary>Sand as it also goes on below the water.</summary>
    /// <param name="land">How far the place is from the waterline.</param>
    public Vector3 SandAt(Vector2 p, float land)
    {
        // What is wet moves with the waves, so the game darkens it.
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

    /// <summary>Where there is no step, desert and beach run into each other.</summary>
    public Vector3 DesertAt(Vector2 p, float land, float turf)
    {
        var step = coast.StepAt(p);
        var slide = 1.6f * (1 - step);
        var firm = Noise.Step(0, 0.02f + slide, turf + 0.5f * slide * (Noise.Cloud(p * 0.35f, 13) - 0.5f));
        var sand = topsoil.ColourAt(p, turf);
        if (firm < 1) sand = Vector3.Lerp(Blown(Surfaces.Beach(p, land), p, land), sand, firm);
        // The ground rises towards the step, out of a hollow.
        var hollow = Noise.Step(0.7f, 1.3f, turf) * Noise.Step(3, 1.5f, turf);
        sand *= Vector3.Lerp(Vector3.One, Vector3.Lerp(new(1.08f, 1.11f, 1.20f), new(0.90f, 0.84f, 0.80f), hollow), step * Noise.Step(3, 1.5f, turf));
        return firm > 0 ? Green(sand, p, land) : sand;
    }

    /// <summary>The wind from the desert goes on to the sea, and grass grows up to the waterline.</summary>
    private Vector3 Blown(Vector3 sand, Vector2 p, float land) =>
        Green(sand * (1 + 0.10f * Surfaces.Ripple(p) * Noise.Step(0.5f, 1.3f, land)), p, land);

    private Vector3 Green(Vector3 sand, Vector2 p, float land) => topsoil.Oasis?.Over(sand, p, land) ?? sand;
}
